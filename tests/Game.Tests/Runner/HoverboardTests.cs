/*
 * Runs the real power and hoverboard systems around a runner on test ground. The constructor
 * registers the systems the boards rely on, with the character first, and Ride then adds a board,
 * loads it and sends the double tap that starts it. Pass advances one frame for the runner, the
 * powers and the asset loading together, since loading ends only while frames go by. The tests
 * read the effects from the runner's abilities, the active powers and the wallet. Dispose undoes
 * the registrations, which are held by a shared provider.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Game.Tests.Economy;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Powers;

namespace MAVRO.Game.Tests.Runner;

/// <summary>The player's own boards under the real runner.</summary>
public sealed class HoverboardTests : IDisposable
{
    private readonly Household _household = new();
    private readonly RunnerGround _ground = new();
    private readonly MainPowerSystem _powers = new();
    private readonly MainHoverboardSystem _boards = new();
    private readonly List<int> _systems = [];

    public HoverboardTests()
    {
        var data = GameContent.Library.Get<SceneObject>("powers/systems").Copy().Add<SystemDataContainer>();
        // The order within a turn matters: a system gets its data, is registered and is then set
        // up, so that Setup can find itself and those before it in the provider. The numbers
        // returned are kept for unregistering.
        foreach (var system in (IGenericSystem[])[new Cast(_ground.Character), _powers, _boards, new MainBoardPayment()])
        {
            system.InitializeData(data);
            _systems.Add(SystemProvider.Instance.Register(system));
            system.Setup();
        }
        GameContent.Library.Get<SceneObject>("powers/events").Copy();
    }

    public void Dispose()
    {
        // Powers are removed while the systems and the runner still exist; the household goes
        // last.
        _powers.DeactivateAndRemoveAllPowers(); // or they go on listening
        _boards.Destroy();
        _powers.Destroy();
        _ground.Dispose();
        _systems.ForEach(SystemProvider.Instance.Unregister);
        _household.Dispose();
    }

    /// <summary>What each does, told by what changes about the runner.</summary>
    [Theory]
    [InlineData("default", "default", "")]
    [InlineData("oar", "default", "faster")]
    [InlineData("oar", "rowlock", "faster higher")]
    [InlineData("teatray", "default", "glides")]
    [InlineData("shutter", "default", "low")]
    [InlineData("ironing", "default", "jumps twice")]
    public void Each_board_rides_in_its_own_way(string board, string upgrade, string expected)
    {
        Ride(board, $"{board}.{upgrade}");
        var (abilities, motor) = (_ground.Character.Motor.Abilities, _ground.Character.Motor);
        var ways = new List<string>();
        // The limits sit above the plain values, for instance 20 against a normal jump height of
        // 16. The checks run in the order of the words in the expected text, so "faster higher"
        // depends on it.
        if (motor.ForwardSpeedTarget > 125) ways.Add("faster");
        if (abilities.JumpHeight > 20) ways.Add("higher");
        var effects = _powers.GetPower(PowerConstants.PowerIdDefaultBoard)!.Config.EffectTemplates;
        // Gliding leaves no number to read here, so it is told by the type names of the power's
        // effect templates.
        if (effects.Any(effect => effect.GetType().Name.StartsWith("Glider"))) ways.Add("glides");
        if (abilities.ColliderHeight < 6) ways.Add("low");
        if (abilities.JumpLimit > 1) ways.Add("jumps twice");
        Assert.Equal(expected, string.Join(' ', ways));
    }

    /// <summary>Without a power of its own: whatever else the board can do.</summary>
    [Fact]
    public void A_showpiece_answers_its_rider_as_long_as_it_is_there()
    {
        var piece = GameContent.Library.Get<SceneObject>("boards/answer_oar_bell").Copy();
        var burst = piece.GetBelow<ParticleSystem>()!;
        _ground.Press(Key.Up);
        _ground.Step();
        Assert.Equal("jump", _ground.Story);
        Assert.True(burst.IsPlaying);

        // The burst is emptied after the piece is switched off. If it plays again by the time the
        // runner has landed, the hidden piece has answered.
        piece.Active = false;
        burst.Stop();
        burst.Clear();
        while (!_ground.Story.EndsWith("land")) _ground.Step();
        Assert.False(burst.IsPlaying);
    }

    /// <summary>
    /// The single board in the wallet pays for the first ride. The second double tap finds 0 left
    /// and must start nothing.
    /// </summary>
    [Fact]
    public void A_ride_costs_a_board_and_an_empty_wallet_stays_on_foot()
    {
        var wallet = Household.Profile.Wallet;
        wallet.SetCurrency(CurrencyType.Hoverboards, 1);
        Ride("default");
        Assert.Equal((true, 0), (_boards.HasActiveHoverboard, wallet.GetCurrency(CurrencyType.Hoverboards)));
        _powers.DeactivateAndRemoveAllPowers();
        EventProvider.Powerup_InputDoubleTab.DispatchEvent();
        Assert.False(_boards.HasActiveHoverboard);
    }

    /// <summary>
    /// The lent board takes over in the same call, with no frame in between, because the frames
    /// that Ride passes come after SetupRandomBoards.
    /// </summary>
    [Fact]
    public void A_board_lent_on_the_way_stops_the_own_one()
    {
        _boards.SetupRandomBoards();
        Ride("default");
        _boards.RequestRandomOwnedHoverboard();
        Assert.Equal((false, true), (_boards.HasActiveHoverboard, _powers.IsRandomBoardActive));
    }

    /// <summary>
    /// Here no frame passes between setup and request. The request has to be remembered until
    /// loading is done, within 500 frames.
    /// </summary>
    [Fact]
    public void A_lent_board_comes_even_if_it_was_not_loaded_yet()
    {
        _boards.SetupRandomBoards();
        _boards.RequestRandomOwnedHoverboard();
        for (var i = 0; i < 500 && !_powers.IsRandomBoardActive; i++) Pass();
        Assert.True(_powers.IsRandomBoardActive);
    }

    private void Ride(params string[] items)
    {
        foreach (var item in items) AppManagers.Boards.AddBoardOrUpgrade(BoardUpgradeIdentifier.FromID(item), RewardOrigin.Shop);
        var isLoaded = false;
        _boards.LoadSelectedRunBoard(ok => isLoaded = ok);
        // The callback sets the flag, at once or during a later Pass. The limit makes a load that
        // never ends fail at the assertion below.
        for (var i = 0; i < 500 && !isLoaded; i++) Pass();
        Assert.True(isLoaded);
        EventProvider.Powerup_InputDoubleTab.DispatchEvent();
        // Gives the board 60 frames to come into effect before a test measures anything.
        for (var i = 0; i < 60; i++) Pass();
    }

    private void Pass()
    {
        _ground.Step();
        _powers.UpdatePowers();
        AssetManager.Instance.Update();
    }
}
