/*
 * Draws routes from a city's scheduler without building them, and measures how much of the way
 * comes from the city's own sections. The scheduler is asked for sections, and each section for
 * its chunks, whose depths add up to the place on the route. Seeds 1 to 50 make the draws
 * repeatable.
 */
using MAVRO.App;
using MAVRO.Base.Chance;
using MAVRO.Content;
using MAVRO.Track.Routes;
using MAVRO.Track.Sections;

namespace MAVRO.Game.Tests.Track;

public sealed class CityRoadTests
{
    /// <summary>Along what people run in two minutes or less, a third is found in this city only. What comes often there is a section that exists.</summary>
    [Theory]
    [InlineData("galewick")]
    [InlineData("hollowpine")]
    [InlineData("lumenquay")]
    [InlineData("saffran")]
    public void A_third_of_the_road_is_the_citys_own(string name)
    {
        const int Way = 18_000, FurtherOut = 40_000, Runs = 50;
        var city = GameContent.Library.Get<CitySections>("routes/only_" + name);
        var scheduler = GameContent.Library.Get<RouteConfig>("routes/default_route_config").Scheduler;
        if (AppManagers.Profiles.Current is { } player) player.Tutorial.RunTutorialCompleted = true;
        var (own, met) = (0f, new HashSet<string>());
        for (var run = 0u; run < Runs; run++)
        {
            var random = new MavroRandom(run + 1);
            scheduler.City = name;
            scheduler.OnPrepare(random);
            for (var at = 0f; at < FurtherOut;)
            {
                // The tutorial was marked as done above, so that a newcomer's first run does not
                // stand in for the usual draw.
                var section = scheduler.GetNextSection((int)at, random, out _)!;
                var isOwn = city.Entries.Any(entry => entry.Section == section);
                met.Add(section.Name);
                for (var pieces = section.MakeInstance(random).Iterator!; pieces.HasNextChunk;)
                {
                    var length = pieces.GetNextChunkTemplate(random)!.TemplateDepth;
                    at += length;
                    // Only chunks that begin before Way count for the share. The rest of the
                    // route, up to FurtherOut, just gives rarer sections a chance to be met.
                    if (isOwn && at < Way) own += length;
                }
            }
        }
        // Of 900,000 in all, 252,000 to 342,000 have to be the city's own.
        Assert.InRange(own / (Way * Runs), 0.28f, 0.38f);
        // A name in Often that no section bears is never met, and so fails here too.
        Assert.Empty(city.Often.Except(met));
    }
}
