namespace MAVRO.Platform.Ads;

/// <summary>The number by which advertisers know a device.</summary>
public interface IAdvertisingId
{
    /// <param name="answer">Always called: with the id, whether it may be used for tracking, and an error or nothing.</param>
    void Request(Action<string, bool, string> answer);
}

/// <summary>A desktop has no such number.</summary>
public sealed class NoAdvertisingId : IAdvertisingId
{
    public void Request(Action<string, bool, string> answer) => answer(Guid.Empty.ToString(), false, "");
}
