/*
 * Pins the number generator and the MavroRandom layer above it to fixed results, so that a stored
 * seed and draw count lead back to the same sequence. MTRandomGen is checked first by itself, then
 * through MavroRandom, whose answers must match and must use up an exact number of draws. A stub
 * with one constant draw reaches the upper end of the range, which a seeded run would hardly hit.
 */
using System.Globalization;
using MAVRO.Base.Chance;
using MAVRO.Economy.Rewards;

namespace MAVRO.Game.Tests.Base;

public sealed class RandomTests
{
    [Fact]
    public void A_seed_gives_one_sequence_for_ever()
    {
        var gen = new MTRandomGen(4357);
        Assert.Equal([3510405877, 4290933890, 2191955339, 564929546, 152112058], Enumerable.Range(0, 5).Select(_ => gen.NextUint()));
        Assert.Equal(new MTRandomGen(1337).NextUint(), new MTRandomGen(0).NextUint());
    }

    /// <summary>
    /// The generator's state holds 624 words and is renewed as a block, so 623, 624 and 625 stop
    /// just before, at and just after a renewal.
    /// </summary>
    [Theory, InlineData(0), InlineData(1), InlineData(623), InlineData(624), InlineData(625), InlineData(10000)]
    public void A_generator_goes_on_from_its_seed_and_count(int draws)
    {
        var first = new MTRandomGen(123554);
        for (var i = 0; i < draws; i++) first.NextUint();
        var second = new MTRandomGen(first.Seed, first.SeedIncrement);
        // 1300 draws are more than two blocks of 624, so a state that was restored wrongly can't
        // stay hidden behind the first block.
        for (var i = 0; i < 1300; i++) Assert.Equal(first.NextUint(), second.NextUint());
    }

    /// <summary>Restored sequences depend on how many draws each question takes.</summary>
    public static TheoryData<string, Func<MavroRandom, object?>, object?, int> Draws => new()
    {
        { "an empty range", r => r.Range(5, 5), 5, 0 },
        { "a range the wrong way round", r => r.Range(7, 3), 7, 0 },
        { "a range of one", r => r.Range(0, 1), 0, 1 },
        { "the whole range", r => r.Range(int.MinValue, int.MaxValue) < int.MaxValue, true, 1 },
        { "weights of nothing", r => r.WeightedIndex([new WeightedToken("a", 0), new("b", 0)]), -1, 0 },
        { "a single weight", r => r.WeightedIndex([new WeightedToken("a", 0)]), 0, 0 },
        { "an element of an empty list", r => r.WeightedElement(new List<WeightedToken>()).ID, null, 0 },
        { "weights", r => r.WeightedIndex([new WeightedToken("a", 0), new("b", 3), new("c", 0)]), 1, 1 },
        { "shuffling one", r => { r.Shuffle(new[] { 1 }); return null; }, null, 0 },
        { "shuffling five", r => { int[] five = [1, 2, 3, 4, 5]; r.Shuffle(five); return five.Sum(); }, 15, 4 },
        { "the last of one again", r => r.RandomElementNoRepeats(["a"], "a"), "a", 0 },
        { "another, where all are the last", r => r.RandomElementNoRepeats(["a", "a"], "a"), "a", 0 },
    };

    [Theory, MemberData(nameof(Draws))]
    public void Every_answer_takes_its_number_of_draws(string question, Func<MavroRandom, object?> ask, object? answer, int draws)
    {
        // A new generator for each row starts SeedIncrement at 0, so afterwards it equals the
        // draws of that one question: shuffling five numbers takes 4.
        var gen = new MTRandomGen(99);
        Assert.Equal(answer, ask(new MavroRandom(gen)));
        Assert.True(gen.SeedIncrement == draws, $"{question}: {gen.SeedIncrement} draws");
    }

    [Theory, InlineData(""), InlineData("de-DE"), InlineData("tr-TR"), InlineData("fa-IR"), InlineData("th-TH")]
    public void A_seed_gives_the_same_answers_in_every_country(string culture)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(culture);
        try
        {
            // All answers below come from one generator in turn. If Shuffle took one draw more or
            // fewer, the ranges after it would change too.
            var random = new MavroRandom(20261226L);
            int[] cards = [0, 1, 2, 3, 4, 5, 6, 7];
            random.Shuffle(cards);
            Assert.Equal([1, 3, 7, 4, 6, 5, 2, 0], cards);
            Assert.Equal([-500, -798, -11, -249, 906], Enumerable.Range(0, 5).Select(_ => random.Range(-1000, 1000)));
            // Comparing bits lets no rounding through; the first pattern is about -0.567.
            Assert.Equal([-1089389632, 1058033310, -1086288034], Enumerable.Range(0, 3).Select(_ => BitConverter.SingleToInt32Bits(random.Range(-1f, 2f))));
        }
        finally { CultureInfo.CurrentCulture = before; }
    }

    [Fact]
    public void The_highest_draw_is_exactly_one()
    {
        // The float range includes its upper end, unlike the integer one, where Range(0, 1) can
        // give just 0.
        var random = new MavroRandom(new Fixed(uint.MaxValue));
        Assert.Equal(1f, random.Value);
        Assert.Equal(8f, random.Range(2f, 8f));
    }

    private sealed class Fixed(uint draw) : IRandomGen
    {
        public uint NextUint() => draw;
    }
}
