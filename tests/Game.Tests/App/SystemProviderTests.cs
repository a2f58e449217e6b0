/*
 * Checks that a system is found by its interface from registration until its end, and that a
 * second system for the same interface is refused.
 */
using MAVRO.App.Scenes;

namespace MAVRO.Game.Tests.App;

public sealed class SystemProviderTests
{
    [Fact]
    public void Systems_are_found_by_their_interface_until_they_end()
    {
        var provider = new SystemProvider();
        var first = new Weather(provider);
        var id = provider.Register(first);
        Assert.Throws<ArgumentException>(() => provider.Register(new Weather(provider)));
        Assert.Same(first, provider.GetSystem<IWeather>());

        provider.Unregister(id);
        // Destroy runs once, and by then the provider no longer finds the system.
        Assert.Equal((1, false), (first.Ends, first.WasFoundAtItsEnd));
        Assert.Null(provider.GetSystemById(id));
        Assert.Throws<KeyNotFoundException>(() => provider.Unregister(id));
        // The refused registration used up no number, and the ended one isn't given out again:
        // after 4 comes 5.
        Assert.Equal(id + 1, provider.Register(new Weather(provider)));
    }

    private interface IWeather;

    private sealed class Weather(SystemProvider provider) : BaseThemeSystem<IWeather>, IWeather
    {
        public int Ends { get; private set; }
        public bool WasFoundAtItsEnd { get; private set; }

        public override void Destroy()
        {
            Ends++;
            WasFoundAtItsEnd = provider.GetSystem<IWeather>() != null;
        }
    }
}
