using MAVRO.Base.Ads.Requests;

namespace MAVRO.Base.Ads;

/// <summary><see cref="ResponseStatus.Success"/>: an advert can be made and played now.</summary>
public sealed class AdResponse : BaseServiceResponse;
