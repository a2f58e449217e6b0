/*
 * Names status codes as long constants, so an HttpStatusCode needs a cast before it is compared
 * with them.
 */
namespace MAVRO.Backend.Services;

/// <summary>What the answers of the backend mean.</summary>
public static class InternalHttpStatusCode
{
    public const long OK = 200, CREATED = 201, ACCEPTED = 202;
    /// <summary>
    /// Here 403 means an unsupported version, not HTTP's usual "forbidden".
    /// </summary>
    public const long BAD_REQUEST = 400, UNAUTHORIZED = 401, UNSUPPORTED_VERSION = 403, NOT_FOUND = 404, CONFLICT = 409, TOO_MANY_REQUESTS = 429;
    public const long INTERNAL_SERVER_ERROR = 500, SERVER_UNAVAILABLE = 503;

    /// <summary>
    /// 299 still passes, 300 does not.
    /// </summary>
    public static bool IsSuccess(long status) => status is >= 200 and < 300;
}
