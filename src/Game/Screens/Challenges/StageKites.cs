using MAVRO.Engine.Text;

namespace MAVRO.Screens.Challenges;

/// <summary>The stages of a line: those that are done, the one that counts now, and those to come.</summary>
public sealed class StageKites : Component
{
    [Authored] private List<StageKite> _kites = [];

    public void Show(int now, int all)
    {
        for (var i = 0; i < _kites.Count; i++)
        {
            _kites[i].SceneObject.Active = i < all;
            _kites[i].Show(i + 1, now);
        }
    }
}

public sealed class StageKite : Component
{
    [Authored] private SceneObject _now, _done;
    [Authored] private Label _number;

    public void Show(int number, int now)
    {
        (_now.Active, _done.Active) = (number == now, number < now);
        _number.Text = $"{number}";
    }
}
