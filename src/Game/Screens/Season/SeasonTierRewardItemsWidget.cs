/*
 * Lays out the rewards of one season tier in a fixed row of slots. SetTier has the season manager
 * fill a list, then gives each slot its reward, and the slot switches its claimed and unclaimed
 * parts and picks name and picture. A slot may also hold copies of special templates, which it
 * owns and destroys when they are no longer wanted or on Cleanup.
 */
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Season;

/// <summary>All that a rung gives, in order.</summary>
public sealed class SeasonTierRewardItemsWidget : Component
{
    [Authored] private SeasonRewardItemWidget[] _slots = [];
    [Authored] private SceneObject? _claimedCheckmark;

    private readonly List<RewardItemData> _rewards = [];

    public void SetTier(SeasonHuntTier tier)
    {
        AppManagers.SeasonHunt.GetDisplayedTierRewards(tier.TierIndex, _rewards);
        for (var i = 0; i < _slots.Length; i++)
        {
            // Slots without a reward are switched off, and rewards beyond the last slot are not
            // shown: with 3 slots, 2 rewards leave the third off and 5 rewards show the first
            // three.
            _slots[i].SceneObject.Active = i < _rewards.Count;
            if (i < _rewards.Count) _slots[i].SetReward(_rewards[i], tier.IsMainRewardClaimed, tier is { HasSpecialVisuals: true, IsMainRewardClaimed: false });
        }
        _claimedCheckmark.OrNull()?.Active = tier.IsMainRewardClaimed;
    }

    public void Cleanup()
    {
        foreach (var slot in _slots) slot.Cleanup();
    }
}

/// <summary>Something that has a look of its own while nobody has it.</summary>
[Authored]
public sealed class SpecialVisualElement
{
    public SceneObject Root = null!, Template = null!;
}

/// <summary>One thing of a rung.</summary>
public sealed class SeasonRewardItemWidget : ModularRewardWidget
{
    private const string WholeEnding = "_full.png";

    [Authored] private SceneObject? _claimedRoot, _unclaimedRoot, _checkmark;
    [Authored] private SpecialVisualElement[] _specialVisualElements = [];

    /// <summary>For a courier or a board: from head to foot, and its name.</summary>
    [Authored] private Image? _whole;
    [Authored] private RichTextLocalized? _name;

    /// <summary>
    /// The copies made so far. An empty list means that none exist, which keeps SetReward from
    /// adding a second set when it is called again.
    /// </summary>
    private readonly List<SceneObject> _specialVisuals = [];
    private readonly Func<string> _getName;

    /// <summary>
    /// One function for the widget's whole life. It reads the reward when called, so it names the
    /// current one and not the one of an earlier SetReward.
    /// </summary>
    public SeasonRewardItemWidget() => _getName = () => RewardItemData == null ? "" : GetName(RewardItemData);

    public void SetReward(RewardItemData reward, bool isClaimed, bool hasSpecialVisuals)
    {
        SetData(reward);
        if (hasSpecialVisuals && _specialVisuals.Count == 0)
        {
            foreach (var element in _specialVisualElements) _specialVisuals.Add(element.Template.Copy(element.Root));
        }
        else if (!hasSpecialVisuals) RemoveSpecialVisuals();
        _claimedRoot.OrNull()?.Active = isClaimed;
        _unclaimedRoot.OrNull()?.Active = !isClaimed;
        _checkmark.OrNull()?.Active = isClaimed;
        // If no picture is found at all, the image keeps the one it has.
        if (_whole.IsAlive() && (reward.IsCharacter || reward.IsBoard)) _whole.Sprite = FindWhole(reward) ?? _whole.Sprite;
        _name.OrNull()?.SetText(_getName);
    }

    public override void Cleanup()
    {
        base.Cleanup();
        RemoveSpecialVisuals();
    }

    private static string GetName(RewardItemData reward) => reward.IsCharacter ? LocalizationHelper.GetCharacterName(reward.GetCharacterOutfitId().Character ?? "")
        : reward.IsBoard ? LocalizationHelper.GetBoardName(reward.GetBoardUpgradeId().Board ?? "") : LocalizationHelper.GetReviveBonusName(reward);

    private static Sprite? FindWhole(RewardItemData item)
    {
        // The full picture has the name of the ordinary one plus the ending. Where there is none,
        // the ordinary picture serves.
        var whole = ItemPictures.NameOf(item) + WholeEnding;
        return GameContent.Library.Find<Sprite>(whole) ?? ItemPictures.Find(item);
    }

    private void RemoveSpecialVisuals()
    {
        foreach (var visual in _specialVisuals) visual.Destroy();
        // Emptied along with the destruction, so that the next SetReward with special visuals
        // makes new copies.
        _specialVisuals.Clear();
    }
}
