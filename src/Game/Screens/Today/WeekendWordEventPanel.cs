/*
 * Runs the stage of the character hunt: who was before, who is hunted now and the next two, each a
 * HuntCharacterInfo holding one model and one image from two pools. SetData builds the stage from
 * the manager and the profile's word index. Skip, reached by keys or by a watched ad, moves
 * everyone one position on, and PrepareFuture recycles who has passed and loads the newcomer.
 * OnUpdate rebuilds everything if the hunted word changed without Skip.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.Presentation.Menus;
using MAVRO.Screens.Collection;
using MAVRO.Screens.Films;
using MAVRO.Screens.Purchase;
using MAVRO.Screens.Season;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Today;

/// <summary>Somebody is missing: the letters of the name, and who comes after. All move on when one was found or is left out.</summary>
public sealed class WeekendWordEventPanel : DailyEventPanel
{
    private const string SkipKey = "ui.characterHunt.skipTo";
    private const float SecondsToMoveOn = 0.5f;

    [Authored] private WordHuntStateWidget _letters;
    [Authored] private HangingWord? _string;
    [Authored] private SceneObject _buttonsRoot, _skipGroup, _keysSkip, _adSkip;
    [Authored] private PriceDisplay _keysSkipPrice;
    [Authored] private AdsButtonWidget _adsButton;
    [Authored] private RichTextLocalized[] _skipTexts = [];

    /// <summary>One for each who can be seen at once.</summary>
    [Authored] private RenderImage[] _renderImages = [];

    /// <inheritdoc cref="_renderImages"/>
    [Authored] private MenuCharacter[] _menuCharacters = [];
    [Authored] private SceneObject _completedPrevious;
    [Authored] private CharacterActionButtonWidget _characterButton;

    private readonly List<HuntCharacterInfo> _shown = [];
    private readonly Queue<RenderImage> _freeImages = [];
    private readonly Queue<MenuCharacter> _freeCharacters = [];
    private string? _hunted;
    private bool _isAdAvailable = true;

    private static CharacterHuntManager Manager => AppManagers.CharacterHunt;
    private static CharacterHuntModel Model => AppManagers.Profiles.Current.CharacterHunt;

    private HuntCharacterInfo? Active => FindAt(HuntCharacterPosition.Active);

    /// <summary>There is a film for it that may be shown.</summary>
    private bool CanSkipByAd => _isAdAvailable && AppManagers.AdPlacements.GetAdPlacementData(AdPlacementOptionsId.SkipCharacterID) != null
        && !AppManagers.AdPlacements.IsAdPlacementCapped(AdPlacementOptionsId.SkipCharacterID) && AppManagers.Characters.GetCharacter(_hunted ?? "") != null;

    public override void SetRenderElements(Camera renderCamera, SceneObject modelsRoot)
    {
        foreach (var image in _renderImages) image.Camera = renderCamera;
        // Moves the parent of the first model, so the others come along only if they share it. It
        // leaves the panel's hierarchy here, which is why OnDestroyed has to destroy it
        // separately.
        _menuCharacters[0].SceneObject.Parent!.SetParent(modelsRoot, keepWorld: false);
    }

    public override void SetData(string eventId)
    {
        base.SetData(eventId);
        Manager.Refresh();
        var (set, hunted) = (Manager.GetCharacterSet(), (int)Model.CurrentWordIndex);
        // Pending loads are cancelled before their models go back to the pool, since the same
        // models may be handed out again a few lines below.
        foreach (var info in _shown) info.Cancel();
        _shown.Clear();
        Refill(_freeImages, _renderImages);
        Refill(_freeCharacters, _menuCharacters);
        // All slots start hidden. HuntCharacterInfo shows its own once its model has loaded, so
        // unused slots stay out of sight.
        foreach (var image in _renderImages) image.SceneObject.GetAbove<Animator>()!.SceneObject.Active = false;
        if (set.Count == 0) return;
        // With five in the set and index 2, this prepares 1 as Previous, 3 as Next and 2 as
        // Active, and PrepareFuture adds 4. Index 0 has no Previous, index 4 neither Next nor
        // Future.
        if (hunted > 0) Prepare(set[hunted - 1], HuntCharacterPosition.Previous);
        if (hunted < set.Count - 1) Prepare(set[hunted + 1], HuntCharacterPosition.Next);
        Prepare(set[hunted], HuntCharacterPosition.Active);
        PrepareFuture();
        _adsButton.Initialize(AdPlacementOptionsId.SkipCharacterID);
        RefreshHuntElements();
    }

    public override void Cleanup()
    {
        foreach (var info in _shown) info.Cancel();
    }

    /// <summary>Where there are too few keys, it goes on once they were bought: on the page that is shown by then.</summary>
    [Authored]
    public void SkipCharacterHuntKeys()
    {
        // A null cost does nothing. After a refill this method runs again from the start, so cost
        // and payment are checked anew.
        if (Manager.GetCharacterHuntSkipCost() is { } cost && Purse.TryPay(cost, onRefilled: SkipCharacterHuntKeys)) Skip();
    }

    protected override void OnCreated()
    {
        _adsButton.Note = () => _hunted ?? "";
        _adsButton.OnWatchedAdSuccess.Add(Skip);
        _adsButton.OnWatchedAdFailure.Add(RefreshSkipButtons);
        _adsButton.OnAdRequestFailure.Add(() =>
        {
            // Stays false for the life of this panel, so from here on the keys are offered instead
            // of the ad. A failure while watching only refreshes the buttons.
            _isAdAvailable = false;
            RefreshSkipButtons();
        });
    }

    protected override void OnUpdate()
    {
        // Skip does not trigger this, because PrepareFuture updates _hunted within the same call.
        // Before the first filled SetData _hunted is null and nothing is compared.
        if (_hunted != null && Manager.CharacterHuntInstance.CurrentWord is { } hunted && hunted != _hunted) SetData(EventId); // left out by another way
    }

    /// <summary>The models stand elsewhere.</summary>
    protected override void OnDestroyed() => _menuCharacters[0].OrNull()?.SceneObject.Parent?.Destroy();

    private static void Refill<T>(Queue<T> queue, T[] all)
    {
        queue.Clear();
        foreach (var one in all) queue.Enqueue(one);
    }

    private HuntCharacterInfo? FindAt(HuntCharacterPosition position) => _shown.Find(info => info.Position == position);

    private void Prepare(string character, HuntCharacterPosition position)
    {
        // A character needs a model and an image together; if either pool is empty, that character
        // is simply not shown.
        if (_freeCharacters.Count == 0 || _freeImages.Count == 0) return;
        var bundle = AppManagers.Characters.GetHuntCharacterBundle(character);
        // Position is set before Load, because the loaded callback fires the animator trigger
        // named after it.
        var info = new HuntCharacterInfo(bundle, _freeCharacters.Dequeue(), _freeImages.Dequeue()) { Position = position };
        _shown.Add(info);
        info.Load();
    }

    private void PrepareFuture()
    {
        var (hunt, set) = (Manager.CharacterHuntInstance, Manager.GetCharacterSet());
        // Set before the texts below, since headline and description look the character up by
        // _hunted.
        _hunted = hunt.CurrentWord;
        _letters.SetData(hunt);
        _string.OrNull()?.Arrange(_hunted?.Length ?? 0);
        SetDescriptionBoxTexts();
        // Runs backwards so that RemoveAt does not shift entries still to be visited. Whoever
        // stands at Past returns model and image here, in time for the newcomer below.
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown[i].Position != HuntCharacterPosition.Past) continue;
            _freeCharacters.Enqueue(_shown[i].MenuCharacter);
            _freeImages.Enqueue(_shown[i].RenderImage);
            _shown.RemoveAt(i);
        }
        // Index 2 of five brings in 4; index 3 brings nobody, as only Next is left.
        if (Model.CurrentWordIndex < set.Count - 2) Prepare(set[Model.CurrentWordIndex + 2], HuntCharacterPosition.Future);
    }

    protected override string GetHeadlineText() => LocalizationHelper.GetCharacterName(_hunted ?? "");
    protected override string GetDescriptionText() => Texts.GetString("characters", _hunted ?? "", "description");

    private void RefreshHuntElements()
    {
        _completedPrevious.Active = Model.HasCompletedPreviousCharacter;
        // Has to precede the line for _buttonsRoot, which reads whether the skip group is active.
        RefreshSkipButtons();
        var known = Active is { } active ? AppManagers.Characters.GetCharacter(active.CharacterId) : null;
        _characterButton.SceneObject.Active = known != null && ItemWays.IsOpen(known);
        _buttonsRoot.Active = _characterButton.SceneObject.Active || _skipGroup.Active;
        if (!_characterButton.SceneObject.Active) return;
        _characterButton.Item = known;
        _characterButton.SetSelectedSkin(known!.GetLastSelectedOutfitOrDefault);
    }

    private void RefreshSkipButtons()
    {
        // Nobody at Next means the last one is being hunted, so there is nobody to skip to.
        var next = FindAt(HuntCharacterPosition.Next);
        _skipGroup.Active = next != null;
        if (next == null) return;
        foreach (var text in _skipTexts) text.SetText(() => Texts.FormatString(SkipKey, LocalizationHelper.GetCharacterFirstName(next.CharacterId)));
        if (Manager.GetCharacterHuntSkipCost() is { } cost) _keysSkipPrice.SetPrice(cost);
        (_adSkip.Active, _keysSkip.Active) = (CanSkipByAd, !CanSkipByAd);
    }

    /// <summary>The buttons come back when all have moved: nobody leaves out two with one quick touch.</summary>
    private void Skip()
    {
        Manager.CharacterHuntCharacterSkipped();
        // An ad or a purchase may end after the panel is gone: the skip still counts, but there is
        // nothing left to move.
        if (!this.IsAlive()) return;
        _skipGroup.Active = false;
        // One step down the enum: Next (1) becomes Active (0), Active becomes Previous (-1). The
        // setter tells the animator and lets only the new Active one move.
        foreach (var info in _shown) info.Position--;
        Active?.RenderImage.SceneObject.GetAbove<Animator>()?.SceneObject.SetSiblingIndex(_renderImages.Length - 1);
        PrepareFuture();
        Run(ShowButtonsAgain());
    }

    private IEnumerator<Wait> ShowButtonsAgain()
    {
        // Real seconds, so the pause does not depend on the game's time scale. The refresh then
        // decides afresh whether the skip group returns.
        yield return Wait.RealSeconds(SecondsToMoveOn);
        RefreshHuntElements();
    }
}
