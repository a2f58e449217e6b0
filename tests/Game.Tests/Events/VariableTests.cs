/*
 * Checks the values that content and code share: a variable that tells of its changes, references
 * that hold either a constant or a link to a provider's variable, and a counter that runs towards
 * a target frame by frame.
 */
using MAVRO.Base.Numbers;
using MAVRO.Events.Variables;

namespace MAVRO.Game.Tests.Events;

public sealed class VariableTests
{
    [Fact]
    public void Only_real_changes_are_told()
    {
        var told = new List<float>();
        var variable = new GlobalFloat();
        variable.OnChanged += told.Add;
        // The variable starts at 0, so the first 0 is silent, and so is the second 1. NaN is not
        // equal to itself and is told both times.
        foreach (var value in new[] { 0, 1, 1, float.NaN, float.NaN, 0 }) variable.Value = value;
        Assert.Equal([1, float.NaN, float.NaN, 0], told);
    }

    [Fact]
    public void A_reference_is_a_constant_or_a_variable()
    {
        var constant = new IntReference { Constant = 5 };
        constant.Value = 7;
        Assert.Equal(7, constant);

        var linked = IntReference.Parse("PauseCountdown", null);
        // Writing through the reference changes the provider's own variable, which the next line
        // reads.
        linked.Value = 3;
        Assert.Equal(3, VariableProvider.Instance.GetInt(IntVariableId.PauseCountdown)!.Value);
        Assert.Null(VariableProvider.Instance.GetInt(IntVariableId.None));
        Assert.Throws<FormatException>(() => BoolReference.Parse("IsAlife", null));
    }

    /// <summary>
    /// The last target is beyond the whole numbers a float holds exactly: 100000001 would become
    /// 100000000, and a counter that worked in floats would miss it.
    /// </summary>
    [Theory, InlineData(0, 1000), InlineData(1000, 0), InlineData(-3, 4), InlineData(0, 100000001)]
    public void A_counter_reaches_its_target_from_either_side_and_never_passes_it(int from, int to)
    {
        using var stage = new Stage();
        SmoothInt counter = from;
        (counter.Target, counter.Duration) = (to, 0.3f);
        // 300 frames are five seconds, far more than the 0.3 asked for, and keep a counter that
        // gets stuck from looping for ever.
        for (var i = 0; i < 300 && counter.Value != to; i++)
        {
            stage.RunFrame(1 / 60f);
            var change = counter.Update();
            // Reads as (change > 0) == (to > from): a frame may stand still but not go the wrong
            // way.
            Assert.True(change == 0 || change > 0 == to > from);
        }
        Assert.Equal((to, 0), (counter.Value, counter.Update()));
    }
}
