/*
 * Adds the time on screen to an impression reported by the service. The copying constructor takes
 * over the reported values, and AdDisplayTimeMS stays 0 unless an initializer sets it. ToString
 * formats with the invariant culture, so numbers look alike under any regional setting.
 */
using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads;

/// <summary>An advert that was shown, and for how long when the service told of it.</summary>
public sealed record ImpressionData : AdImpression
{
    public ImpressionData() { }
    public ImpressionData(AdImpression shown) : base(shown) { }

    public long AdDisplayTimeMS { get; init; }

    public override string ToString() => FormattableString.Invariant(
        $"ImpressionData{{auctionId='{AuctionId}', adUnit='{AdUnit}', country='{Country}', ab='{Ab}', segmentName='{SegmentName}', placement='{Placement}', adNetwork='{AdNetwork}', instanceName='{InstanceName}', instanceId='{InstanceId}', revenue={Revenue}, precision='{Precision}', lifetimeRevenue={LifetimeRevenue}, encryptedCPM='{EncryptedCPM}', conversionValue={ConversionValue}, adDisplayTimeMS={AdDisplayTimeMS}}}");
}
