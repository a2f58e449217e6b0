using MAVRO.App;
using MAVRO.Screens.Consent;
using MAVRO.UI.Navigation;

namespace MAVRO.Playthrough;

/// <summary>Comes back the next day, looks whether all is there, and leaves.</summary>
internal sealed class Returner : Player
{
    protected override void OnCreated() => AppManagers.Profiles.OnProfileLoaded.Add(profile => TellFiles("found", profile));

    protected override async Task Play()
    {
        await Until(() => View == ViewConfigIds.UiMainMenuView || Stage.Current.Root.GetBelow<ConsentFlowScreen>() != null, "home");
        await TellWhatHomeShows();
        await Leave();
    }
}
