using System.Globalization;
using System.Runtime.CompilerServices;
using MAVRO.App.Clocks;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;
using MAVRO.Game.Tests.Economy;
using MAVRO.Menus.Settings;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.UI;

/// <summary>The screens as they are shipped.</summary>
public sealed class ScreensTests : IDisposable
{
    private readonly Household _household = new();
    private readonly Stage _stage = new();
    private readonly List<string> _failures = [];

    public ScreensTests()
    {
        Household.Profile.Missions.HasVisitedMissionsScreen = true; // or an explanation opens over them
        _stage.Part<Screen>().Resize(1080, 1920);
        _stage.Join(FrameStep.Clock, () => VantorTime.Read(_stage.Clock));
        _stage.Join(FrameStep.Posted, AssetManager.Instance.Update);
        _stage.Failed = (owner, e) => _failures.Add($"{owner}: {e}");
        GameContent.AddFonts(_stage);
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
    }

    public static TheoryData<string> Views => [.. GameContent.Library.Ids.Where(id => id.StartsWith("views/", StringComparison.Ordinal)).Select(id => id["views/".Length..])];

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public void Dispose()
    {
        _stage.Dispose();
        _household.Dispose();
    }

    [Theory]
    [MemberData(nameof(Views))]
    public void A_screen_opens_and_leaves_nothing_behind(string view)
    {
        var screen = OpenAndClose(view);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(_failures);
        Assert.False(screen.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference OpenAndClose(string view)
    {
        var context = NavigationContext.Build(view, UIDialogWindowStateInfo.AsMessage("Mail", "The tram brings some.", "Good", false, default, null)); // a dialog without words closes at once
        context.Set(ChangeLanguagePopupStateInfo.Build(CultureInfo.InvariantCulture, "Change", "Really?", static _ => { }));
        Navigation.QueueNavigation(context);
        Run(60);
        var screen = Navigation.SliceManager.ActiveSlices[^1];
        Assert.Equal(view, Navigation.CurrentViewId);
        Navigation.ClearAll();
        Run(60);
        return new(screen);
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++) _stage.RunFrame(1 / 60f);
    }
}
