/*
 * Plays the beginning with a virtual gamepad, rides until there are coins enough for a board, buys
 * one and tells its price and what was paid. It replaces how a player takes hold, types, taps and
 * slides, so the steps inherited from Newcomer work without display or pointer. Typed keys wait in
 * a queue that OnUpdate plays out, while sliders hold the pad directly. Reach walks from the
 * chosen item to the wanted one by their places on the screen.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Playthrough;

/// <summary>A new player with nothing but a gamepad: looks where something is, steers there, and presses.</summary>
internal sealed class PadPlayer : Newcomer
{
    private const int MostSteps = 40;

    private readonly Queue<Key> _typed = [];
    private Pad _pad = null!;
    /// <summary>
    /// The key from the queue that is down now, or Unknown when none is.
    /// </summary>
    private Key _down;

    private static int Coins => AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Coins);
    private static int BoardPrice => GameDataManager.Instance.Shop!.Boosts!.SingleUseGroup!.Products[0].Cost!.Value;

    protected override async Task Play()
    {
        await AnswerQuestions();
        await Tap("Run");
        await FollowTheArrows();
        await ChangeBattery();
        await RunOnce();
        // Not entered if the first runs have brought enough; otherwise each round adds one run.
        while (Coins < BoardPrice)
        {
            await Tap("Again");
            await RunOnce();
        }
        await Tap("Home");
        await GoBackHome();
        await Buy();
        await ChangeSettings();
        await Seconds(1);
        await Leave();
    }

    protected override async Task TakeHold()
    {
        _pad = new();
        await Frames(10);
    }

    /// <summary>A frame down, a frame up, as fast as no thumb is.</summary>
    protected override void Type(Key key) => _typed.Enqueue(key);

    protected override void OnUpdate()
    {
        // Comes first, as it may queue a trick that can go down in this same update.
        base.OnUpdate();
        if (_down != Key.Unknown) _pad.Hold(_down, isDown: false);
        // Takes a new key only if none was down before, so two queued keys need four updates:
        // down, up, down, up. Without the gap, the same key twice would look like one long press.
        _down = _down == Key.Unknown && _typed.TryDequeue(out var next) ? next : Key.Unknown;
        if (_down != Key.Unknown) _pad.Hold(_down, isDown: true);
    }

    protected override async Task Tap(string name)
    {
        await Reach(name);
        Type(Key.Space);
        await Frames(20);
    }

    /// <summary>There is nothing to choose: the whole screen is the parcel.</summary>
    protected override async Task OpenParcel()
    {
        Type(Key.Space);
        await Frames(20);
    }

    /// <summary>Holds the cross until it is there.</summary>
    protected override async Task Slide(string name, float to)
    {
        var slider = (await Reach(name)).SceneObject.Get<Slider>()!;
        var wanted = float.Lerp(slider.Min, slider.Max, to);
        var way = wanted > slider.Value ? Key.Right : Key.Left;
        _pad.Hold(way, isDown: true);
        // The slider's own value decides, so it ends at the wanted one or just past it. From 1 in
        // a range of 0 to 1, a wanted 0.4 holds Left until the value is 0.4 or less.
        await Until(() => way == Key.Right ? slider.Value >= wanted : slider.Value <= wanted, "the slider to follow");
        _pad.Hold(way, isDown: false);
        await Frames(4);
    }

    /// <summary>Nobody runs on without a hand.</summary>
    private async Task ChangeBattery()
    {
        _pad.Dispose();
        await Until(() => View == ViewConfigIds.UiPauseView, "the pause");
        // Made only after the pause has come, which the lost pad must bring about by itself, and
        // before Tap, which steers with it.
        _pad = new();
        await Tap("Resume");
    }

    private async Task Buy()
    {
        var wallet = AppManagers.Profiles.Current.Wallet;
        // Noted before buying: what was paid is the difference in coins, and one more board shows
        // that the purchase went through.
        var (coins, boards) = (Coins, wallet.GetCurrency(CurrencyType.Hoverboards));
        await Tap("Boosts");
        await Tap("Buy");
        await Until(() => wallet.GetCurrency(CurrencyType.Hoverboards) > boards, "a board");
        Tell("Price", BoardPrice);
        Tell("Paid", coins - Coins);
        await GoBackHome();
    }

    private async Task<Engine.UI.Rect> Reach(string name)
    {
        await Until(() => Shows(name) && UIManager.Instance is { NavigationManager.IsReadyForNavigation: true }, name);
        for (var steps = 0; steps < MostSteps; steps++)
        {
            // Found afresh in each step, as the screen may have changed since the last key.
            var wanted = Find(name).First();
            var chosen = UIManager.Instance!.Keys.Chosen;
            if (chosen == wanted.SceneObject) return wanted;
            // With nothing chosen yet, the goal is taken to lie below, so the first key is Down.
            var way = chosen == null ? new(0, 1) : PlaceOf(wanted, 0.5f) - PlaceOf((Engine.UI.Rect)chosen.Transform, 0.5f);
            // Goes along the longer axis, and along the other in every fourth step. For a way of
            // (300, 40), steps 0 to 2 press Right and step 3 presses Down; y grows downwards here.
            var isAcross = Math.Abs(way.X) > Math.Abs(way.Y) != (steps % 4 == 3); // where the straight way ends, they try the other
            Type(isAcross ? way.X > 0 ? Key.Right : Key.Left : way.Y > 0 ? Key.Down : Key.Up);
            await Frames(20);
        }
        throw new TimeoutException($"No way leads to '{name}' from '{UIManager.Instance!.Keys.Chosen?.Name}'.");
    }
}
