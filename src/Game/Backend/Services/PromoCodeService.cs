/*
 * Posts a code together with the number of a platform and returns the attachments that the backend
 * grants for it.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;

namespace MAVRO.Backend.Services;

/// <summary>Exchanges codes for gifts.</summary>
public sealed class PromoCodeService() : AppServiceBase("promo_codes")
{
    public Task<PromoCodeRedeemResponse> RedeemPromoCode(string code) => CallAsync("promocode/redeem", url => Post<PromoCodeRedeemResponse>(url, new PromoCodeRedeemRequest { Code = code }));
}

public sealed class PromoCodeRedeemRequest
{
    [SerializedAs("code")] public string? Code;
    /// <summary>
    /// Sent as a number: Google is 1, by its place after Unknown in PromoCodePlatform, so
    /// reordering that enum changes what the backend receives.
    /// </summary>
    [SerializedAs("platform")] public int Platform = GetPromoCodePlatform();

    public static int GetPromoCodePlatform() => (int)PromoCodePlatform.Google;
}

public enum PromoCodePlatform { Unknown, Google, IOS }

public sealed class PromoCodeRedeemResponse : RestResponse
{
    [SerializedAs("attachments")] public List<RewardItemData>? Attachments;
}
