using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests.UI;

/// <summary>A stage for the screens as they are shipped, with a player, but without a window.</summary>
public sealed class ShippedScreens : IDisposable
{
    private readonly Household _household = new();

    public ShippedScreens()
    {
        Household.Profile.Missions.HasVisitedMissionsScreen = true; // or an explanation opens over them
        Stage.Part<Screen>().Resize(1080, 1920);
        Stage.Join(FrameStep.Clock, () => VantorTime.Read(Stage.Clock));
        Stage.Join(FrameStep.Posted, AssetManager.Instance.Update);
        Stage.Failed = (owner, e) => Failures.Add($"{owner}: {e}");
        GameContent.AddFonts(Stage);
    }

    public Stage Stage { get; } = new();
    public List<string> Failures { get; } = [];

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++) Stage.RunFrame(1 / 60f);
    }

    /// <summary>Frames pass until then.</summary>
    public void Until(Func<bool> reached) => Patience.Until(reached, () => Run(1));

    /// <summary>What is loading comes. A test that ended before would wait for it without frames, for ever.</summary>
    public void Settle() => Until(() =>
        !AssetManager.Instance.AssetRequests.Values.Any(request => request.Status is RequestStatus.WaitingForLoadingSlot or RequestStatus.Loading));

    public void Dispose()
    {
        Stage.Dispose();
        _household.Dispose();
    }
}
