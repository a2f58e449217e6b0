/*
 * Holds the outcome of exchanging a code, and translates the HTTP status of a refusal into a
 * reason the player can be told.
 */
using System.Net;
using MAVRO.Economy.Rewards;

namespace MAVRO.Economy.PromoCodes;

/// <summary>
/// The reasons count up from 0 to 6; Unknown stands apart at 100, which leaves room to append
/// others.
/// </summary>
public enum PromoCodeResultCode { Success, AlreadyRedeemed, BadRequest, NonSupported, Expired, NotFound, ServerUnavailable, Unknown = 100 }

/// <summary>What a code was good for.</summary>
public sealed record PromoCodeRedeemResult(PromoCodeResultCode Result, List<RewardItemData>? Attachments = null, string Code = "")
{
    public static PromoCodeRedeemResult AsFailure(HttpStatusCode status) => new(ToCode(status));

    /// <summary>
    /// Meant for failed answers: a status without a line of its own ends as Unknown, and so would
    /// 200.
    /// </summary>
    public static PromoCodeResultCode ToCode(HttpStatusCode status) => status switch
    {
        HttpStatusCode.BadRequest => PromoCodeResultCode.BadRequest,
        HttpStatusCode.Forbidden => PromoCodeResultCode.NonSupported,
        HttpStatusCode.NotFound => PromoCodeResultCode.NotFound,
        HttpStatusCode.Conflict => PromoCodeResultCode.AlreadyRedeemed,
        HttpStatusCode.TooManyRequests => PromoCodeResultCode.Expired,
        HttpStatusCode.ServiceUnavailable => PromoCodeResultCode.ServerUnavailable,
        _ => PromoCodeResultCode.Unknown
    };
}
