/*
 * Fetches the player's mails, marks a mail as read and claims what is attached to it. GetMail runs
 * Process on the mails before it hands them out, so callers need not do so. ReadMail and ClaimMail
 * take a MailRequest, into which a Mail turns by itself.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.MailBox;

namespace MAVRO.Backend.Services;

/// <summary>Holds the mails to the player.</summary>
public sealed class MailBoxService() : AppServiceBase("mailbox")
{
    /// <param name="cancellation">Whoever asks may lose interest; the request is sent all the same.</param>
    public async Task<MailResponse> GetMail(CancellationToken cancellation = default)
    {
        var response = await CallAsync("mail", url => Get<MailResponse>(url));
        // A failed answer is returned unprocessed. A missing list counts as empty, and null mails
        // are skipped.
        if (response.IsSuccess)
            foreach (var mail in response.Mailbox ?? []) mail?.Process();
        return response;
    }

    public Task<BaseResponse> ReadMail(MailRequest request) => CallAsync("mail/read", url => Post<BaseResponse>(url, request));
    public Task<MailClaimResponse> ClaimMail(MailRequest request) => CallAsync("mail/claim", url => Post<MailClaimResponse>(url, request));
}

public sealed class MailRequest
{
    [SerializedAs("id")] public string? ID;

    /// <summary>
    /// Carries over the id alone; a null mail throws here.
    /// </summary>
    public static implicit operator MailRequest(Mail mail) => new() { ID = mail.ID };
}

public sealed class MailResponse : RestResponse
{
    [SerializedAs("mail")] public Mail[]? Mailbox;
}

public sealed class MailClaimResponse : RestResponse
{
    [SerializedAs("attachments")] public List<RewardItemData>? Attachments;
}
