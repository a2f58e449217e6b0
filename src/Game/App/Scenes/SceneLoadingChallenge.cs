using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.Screens.Home;
using MAVRO.Screens.Loading;
using MAVRO.Track.Themes;

namespace MAVRO.App.Scenes;

/// <summary>The way to a challenge: to its city, by its rules, with whomever it asks for.</summary>
public static class SceneLoadingChallenge
{
    /// <summary>Who is on the way already gets there first: a second ticket to ride is passed over. By rules that nobody knows there is no way at all.</summary>
    public static void LoadChallenge(ChallengeInstanceData challenge, PlayerVisualInfo? playerInfo, Action? onSuccess = null, Action? onFailure = null)
    {
        if (SceneLoading.Instance.Loading) return;
        var callback = new SceneLoadingChannelProxyCallback(challenge, onSuccess, onFailure);
        var mode = string.IsNullOrEmpty(challenge.GameMode) ? GameModeDataCollection.DefaultGameMode : challenge.GameMode;
        if (GameDataManager.Instance.GameModes?.GameModeEntries.GetValueOrDefault(mode) is not { } entry)
        {
            callback.OnFail();
            var texts = AppManagers.Localization;
            EventProvider.Ui_UserWarning.DispatchEvent(new(texts.GetString("ui.errors.header_01"), texts.GetString("ui.dropdown.tryAgainLater")));
            return;
        }
        var data = new SceneData()
            .Add(new BaseRunnerSceneInfo(ThemeSystem.Instance.GetCityId(challenge.TargetCity), entry.RouteConfig))
            .Add(GameModeInfo.FromEntry(entry))
            .Add(ChallengeInfo.FromChallenge(challenge))
            .Add(playerInfo)
            .Add(MainMenuViewInfo.AsChallenge());
        SceneLoading.Instance.LoadScene(Scene.MainRunner, new ChallengeLoadingData(challenge), data, callback.OnSuccess, callback.OnFail);
    }

    /// <summary>A ticket is used up on arrival, and given back where nobody arrives.</summary>
    private sealed class SceneLoadingChannelProxyCallback(ChallengeInstanceData challengeInstance, Action? onSuccess, Action? onFailure)
    {
        /// <summary>The profile may have been merged on the way.</summary>
        private ChallengeInstanceData Current => AppManagers.Challenges.GetChallenge(challengeInstance.ChallengeID) ?? challengeInstance;

        public void OnSuccess()
        {
            AppManagers.Challenges.MarkChallengeAsStarted(Current);
            if (AppManagers.Challenges.IsOver(Current)) GiveTicketBack(); // it ended on the way
            AppManagers.Profiles.Current.Challenge.ResetPendingTransactions(Current);
            onSuccess.Raise();
        }

        public void OnFail()
        {
            GiveTicketBack();
            onFailure.Raise();
        }

        private void GiveTicketBack()
        {
            if (Current.ParticipationCost is { IsFreeAccess: false, Cost: { } cost }) AppManagers.Challenges.RefundAccessTransaction(Current, cost);
        }
    }
}
