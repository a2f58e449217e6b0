/*
 * Starts powers two at a time in a live run, in both orders and also each with itself, and reports
 * what they leave behind. Try lets the runner settle, takes Shape as the reference, then for each
 * chosen pair starts both, lets Settle advance the game through the pass callback, and compares
 * Shape again. It is a lazy iterator, so the game moves only while the caller enumerates, and a
 * run with a main character must already exist. The baseline is read once per enumeration, so a
 * lasting change also shows up in later pairs.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Events;
using MAVRO.Run.Boosters;
using MAVRO.Run.Display;
using MAVRO.Runner.Character;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Powers;

namespace MAVRO.Pilot;

/// <summary>Every power of a run over every other one: once both are gone, the runner is as before, and all points are right.</summary>
internal sealed class PowerPairs(Action<float> pass, Bookkeeper books)
{
    private const string Headstart = "head start";
    /// <summary>
    /// Overlap is passed after each start, so the second power begins 0.8 after the first; Longest
    /// caps the wait for quiet in Settle.
    /// </summary>
    private const float Overlap = 0.8f, Longest = 200;

    private static readonly (string Name, Action Start)[] _powers =
    [
        ("magnet", EventProvider.Pickups_Magnet.DispatchEvent),
        ("boots", EventProvider.Pickups_SpringShoes.DispatchEvent),
        ("double score", EventProvider.Pickups_DoubleScore.DispatchEvent),
        ("jetpack", EventProvider.Pickups_Jetpack.DispatchEvent),
        ("pogo stick", EventProvider.Pickups_PogoStick.DispatchEvent),
        ("board", EventProvider.Powerup_ActivateHoverboard.DispatchEvent),
        ("double coins", () => Wild("powers/double_coins")),
        ("double jump", () => Wild("powers/double_jump")),
        ("plus ten", () => Wild("powers/plus_ten")),
        ("borrowed board", () => SystemProvider.Instance.GetSystem<HoverboardSystem>()!.RequestRandomOwnedHoverboard()),
        (Headstart, EventProvider.Powerup_HeadstartActivated.DispatchEvent),
        ("score booster", EventProvider.Powerup_ScoreBoosterActivated.DispatchEvent),
    ];

    /// <summary>Head starts pay for a while after the landing. They come last, and the points are looked at no more.</summary>
    private bool _hasFlown;

    private static PowerSystem Powers => SystemProvider.Instance.GetSystem<PowerSystem>()!;
    private static CharacterInfo Runner => SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;

    /// <summary>
    /// A power that is missing or on cooldown counts as over. Head starts are not among _ids, so
    /// the booster system is asked about them.
    /// </summary>
    private static bool IsQuiet =>
        Runner.Motor is { IsFlying: false, Grounded: true, CurrentState: RunningState }
        && !SystemProvider.Instance.GetSystem<BoosterSystem>()!.HeadstartActive
        && _ids.All(id => Powers.GetPower(id)?.Status is null or Power.StatusType.Inactive or Power.StatusType.OnCooldown);

    private static readonly string[] _ids =
    [
        PowerConstants.PowerIdDefaultBoard, PowerConstants.PowerIdJetpack, PowerConstants.PowerIdMagnet,
        PowerConstants.PowerIdSpringShoes, PowerConstants.PowerIdDoubleScore, PowerConstants.PowerIdDoubleCoins,
        PowerConstants.PowerIdDoubleJump, PowerConstants.PowerIdPlus10ScoreMultiplier, PowerConstants.PowerIdRandomBoard,
    ];

    /// <summary>All that a power may change in the runner.</summary>
    private static string Shape
    {
        // Values are compared as rounded text, so tiny drift is ignored: lane changes of 0.204 and
        // 0.196 both read 0.20. Indicators in cooldown are left out, since IsQuiet accepts
        // cooldown too.
        get
        {
            var can = Runner.Motor.Abilities;
            var shown = Stage.Current.Root.GetAllBelow<PowerupIndicator>().Count(one => one is { IsShown: true, InCooldown: false });
            return $"gravity {can.Gravity:0}, jumps {can.JumpLimit} x {can.JumpHeight:0.0}, lane {can.LaneChangeDuration:0.00}, "
                + $"tall {can.ColliderHeight:0.0}, speed {can.MinSpeed:0}-{can.MaxSpeed:0}, corners {can.NoCornerCollision} {can.NoLowerCollision}, "
                + $"x{AppManagers.CoreRunner.RunMultiplier.TotalValue}, shown {shown}";
        }
    }

    /// <returns>What went wrong, pair by pair.</returns>
    public IEnumerable<string> Try(Func<int, bool> isChosen)
    {
        Settle();
        var usual = Shape;
        // Numbers are given before the filter and the sorting, as first index times 12 plus
        // second: boots (1) then jetpack (3) is 15. Adding or moving a power renumbers the pairs.
        var pairs = _powers.SelectMany(first => _powers.Select(second => (First: first, Second: second))).Where((_, number) => isChosen(number));
        foreach (var (first, second) in pairs.OrderBy(pair => pair.First.Name == Headstart || pair.Second.Name == Headstart))
        {
            // Never reset, so a later Try on the same instance skips the check of the books as
            // well.
            _hasFlown |= first.Name == Headstart || second.Name == Headstart;
            first.Start();
            pass(Overlap);
            second.Start();
            pass(Overlap);
            var time = Settle();
            var shape = Shape;
            if (shape != usual) // a power may have lain on the track at just that moment
            {
                // This second wait's time is dropped; only the first decides whether the pair
                // never ended.
                Settle();
                shape = Shape;
            }
            // One finding per pair, and a timeout goes first because the shape would still show
            // the running power.
            if (time >= Longest) yield return $"{first.Name} + {second.Name}: never ended";
            else if (shape != usual) yield return $"{first.Name} + {second.Name}: {shape}, not {usual}";
            else if (!_hasFlown && !books.IsRight) yield return $"{first.Name} + {second.Name}: {books.Balance}";
        }
    }

    private static void Wild(string config) => Powers.ActivateOrAddPower(GameContent.Library.Get<PowerConfig>(config));

    /// <summary>Boosters of the score last as long as the run: here they are taken back.</summary>
    private float Settle()
    {
        var time = 0f;
        for (; time < Longest && !IsQuiet; time += 0.1f) pass(0.1f);
        GameContent.Library.Get<ActivePowerups>("powers/active").ScoreBoosterTier.Value = 0;
        // Runs at least once, so the game advances after the tier is reset and before Shape is
        // read. This wait has no limit and is not in the returned time.
        do pass(0.1f);
        while (Runner.Motor.CurrentState is not RunningState); // somebody who rolls is small
        return time;
    }
}
