/*
 * Announces progress and completion for the word hunt and the character hunt. The two hunts share
 * both banners: a manager's event queues an action with the panel, and that action fills the
 * banner when its turn comes. What is read inside the action is therefore the state at showing
 * time, and what must not change in between is copied before queueing.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Season;

namespace MAVRO.Screens.Banners;

/// <summary>A letter was found: the word so far.</summary>
public sealed class WordHuntProgressDropdown : Dropdown
{
    [Authored] private WordHuntStateWidget _word;

    public void Initialize(BaseWordHuntInstanceData hunt) => _word.SetData(hunt);
    public void Initialize(string word, int letterIndex) => _word.ShowWordProgress(word, letterIndex);

    protected internal override void ListenForNotices(DropdownPanel panel)
    {
        // The instance is read when the banner is shown. If two letters are found while another
        // banner is up, both notices show the later progress.
        Listen(AppManagers.WordHunt.OnWordHuntProgress, () => panel.QueueDropdown(DropDownType, dropdown =>
            ((WordHuntProgressDropdown)dropdown).Initialize(AppManagers.WordHunt.WordHuntInstance)));
        Listen(AppManagers.CharacterHunt.OnCharacterHuntProgress, () =>
        {
            var hunt = AppManagers.CharacterHunt.CharacterHuntInstance; // the next name may be on when the banner comes
            var (word, letters) = (hunt.CurrentWord!, hunt.CurrentLetterIndex);
            panel.QueueDropdown(DropDownType, dropdown => ((WordHuntProgressDropdown)dropdown).Initialize(word, letters));
        });
    }
}

/// <summary>Something is complete, and this is what it brings.</summary>
public sealed class RewardDropdown : Dropdown
{
    [Authored] private RewardItemWidget _rewardItem;
    [Authored] private bool _showReward = true;
    [Authored] private RichTextLocalized _message;

    public void Initialize(RewardItemData? reward, Func<string> message)
    {
        // With _showReward off, the reward is ignored and the item widget isn't touched.
        if (_showReward) _rewardItem.SetData(reward);
        // Handed over as a function, so the words are built no earlier than when the banner is
        // filled.
        _message.SetText(message);
    }

    protected internal override void ListenForNotices(DropdownPanel panel)
    {
        // Only the method is queued. The reward is fetched from the hunt when the panel runs it,
        // not at the moment of completion.
        Listen(AppManagers.WordHunt.OnWordHuntCompleted, () => panel.QueueDropdown(DropDownType, TellOfWord));
        Listen(AppManagers.CharacterHunt.OnCharacterHuntCompleted, () => panel.QueueDropdown(DropDownType, TellOfCourier));
    }

    private static void TellOfWord(Dropdown dropdown) => ((RewardDropdown)dropdown).Initialize(
        AppManagers.WordHunt.WordHuntInstance.CurrentReward,
        static () => AppManagers.Localization.GetString("ui.run.wordHuntCompleted"));

    /// <summary>
    /// The invariant culture keeps capitals the same on all devices: under Turkish rules "i" would
    /// become "İ" instead of "I".
    /// </summary>
    private static void TellOfCourier(Dropdown dropdown) => ((RewardDropdown)dropdown).Initialize(
        AppManagers.CharacterHunt.CharacterHuntInstance.CurrentReward,
        static () => AppManagers.Localization.FormatString("ui.run.charHuntCompleted", AppManagers.CharacterHunt.LastCharacterCompleted.ToUpper(CultureInfo.InvariantCulture)));
}
