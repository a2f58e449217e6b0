/*
 * Tests the character shown in menus: loading outfits and boards, reporting failure, and playing
 * the preview animations. Loads finish through callbacks, which append to _story, and Wait keeps
 * assets and frames moving until the story reads as expected. Run only lets time pass for the
 * animator. A last test walks the game data and asks the library for the look of each outfit and
 * board.
 */
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Presentation.Boards;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;

namespace MAVRO.Game.Tests.Presentation;

public sealed class MenuCharacterTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly MenuCharacter _character;
    private string _story = "";

    public MenuCharacterTests()
    {
        _character = GameContent.Library.Get<SceneObject>("characters/on_screen").Copy().Get<MenuCharacter>()!;
        // A frame of no length lets the fresh copy start up before a test calls it.
        _stage.RunFrame(0);
    }

    private string State => _character.CharacterGraphics.Animator.GetState()!.Value.Name;

    [Fact]
    public void ShowsTheLastCharacterThatWasAskedFor()
    {
        // The second request is made before any frame has run, so the first is overtaken while
        // loading. Its callback must stay silent and its outfit unloaded: the story is "petra "
        // alone. The empty outfit id ends up as "default".
        _character.LoadAndShowCharacter("bram", "midnight", OutfitVisualMode.Menu, true, () => _story += "bram ");
        _character.LoadAndShowCharacter("petra", "", OutfitVisualMode.Menu, true, () => _story += "petra ");
        Wait(() => _story.Length > 0);
        Assert.Equal("petra ", _story);
        Assert.True(_character.GetLoadedOutfit("default") != null && _character.GetLoadedOutfit("midnight") == null);
        _character.TriggerTopRunCelebration();
        Run(0.1f);
        Assert.Equal("Cheer", State);
        Assert.False(_character.ShowLoadedOutfit("glacier", true));
    }

    [Fact]
    public void AnOutfitThatIsNotThereIsReported()
    {
        // Both callbacks write to the same story, so "failed" on its own also shows that success
        // wasn't reported.
        _character.LoadAndShowCharacter("nobody", "default", OutfitVisualMode.Menu, true, () => _story += "shown", () => _story += "failed");
        Wait(() => _story.Length > 0);
        Assert.Equal("failed", _story);
        Assert.Equal(AssetLoadingStatus.Failed, _character.LoadingStatus);
    }

    [Fact]
    public void RidesABoardWithUpgrades()
    {
        _character.LoadAndShowCharacter("pellor", "default", OutfitVisualMode.Menu, true, () => _story += "shown ");
        Wait(() => _story == "shown ");
        _character.LoadHoverboard("ironing", ["steam", "cover"], () => _story += "board ");
        // The full text is compared, so each callback must have come once and in this order.
        // Loading the board doesn't show it yet, which is why the controller is still null.
        Wait(() => _story == "shown board ");
        Assert.Null(_character.BoardController);
        // Two upgrades were loaded but only one is asked for, and the board carries a single child
        // for it.
        _character.ShowHoverboardWithUpgrades(["steam"]);
        Assert.Equal(1, _character.BoardController!.SceneObject.Children.Count);
        _character.PrepareForHoverboardPreview();
        _character.PlayHoverboardPreviewAnimation();
        Run(0.1f);
        var animator = _character.CharacterGraphics.Animator;
        // The board's animation plays on a layer of its own, so the state is asked for there and
        // not through State.
        Assert.Equal("HoverboardPreviewIntro", animator.GetState(animator.LayerIndex("Hoverboard"))!.Value.Name);
        Assert.True(_character.IsPlayingIntroAnimation("board_on"));
    }

    [Fact]
    public void AllCouriersAndBoardsHaveALookForEveryUse()
    {
        // Goes through each mode, character and outfit in the data, so an entry added without its
        // asset fails here. Ids are put in lower case to match the library's.
        foreach (var mode in Enum.GetValues<OutfitVisualMode>())
            foreach (var character in Read<CharacterDataCollection>("characters").Characters.Values)
                foreach (var outfit in character.Outfits)
                {
                    var id = $"outfits/{OutfitBaseConfig.IdToOutfitConfig(character.ID, outfit.ID, mode)}".ToLowerInvariant();
                    Assert.NotNull(GameContent.Library.Get<OutfitBaseConfig>(id));
                }
        foreach (var purpose in Enum.GetValues<BoardPurpose>())
            foreach (var board in Read<BoardDataCollection>("boards").Boards.Values)
                Assert.NotNull(GameContent.Library.Get<SceneObject>($"boards/{HoverboardLoader.BoardTemplateId(board.ID, purpose)}").Get<BoardController>());
    }

    public void Dispose() => _stage.Dispose();

    private static T Read<T>(string data) => JsonApi.Deserialize<T>(File.ReadAllText(Path.Combine(GameContent.Folder, $"data/gamedata/{data}.json")))!;

    private void Run(float seconds)
    {
        // The small margin absorbs rounding: 0.1 seconds is six frames, and a tiny remainder after
        // the sixth mustn't cause a seventh.
        for (var left = seconds; left > 0.001f; left -= 1 / 60f) _stage.RunFrame(1 / 60f);
    }

    /// <summary>
    /// Updates the asset manager before each frame, since the tests have no game loop to do so and
    /// a load would otherwise make no progress.
    /// </summary>
    private void Wait(Func<bool> until) => Patience.Until(until, () =>
    {
        AssetManager.Instance.Update();
        _stage.RunFrame(1 / 60f);
    });
}
