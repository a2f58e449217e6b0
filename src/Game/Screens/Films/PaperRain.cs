using MAVRO.Engine.UI;

namespace MAVRO.Screens.Films;

/// <summary>Bits of paper that fall through a rectangle, again and again: its children, and as many copies of them as it takes.</summary>
public sealed class PaperRain : Component
{
    [Authored] private int _count = 24;

    /// <summary>How fast they come down, in units a second.</summary>
    [Authored] private float _fall = 400;

    /// <summary>How far to the sides they stray, and degrees a second.</summary>
    [Authored] private float _sway, _spin;

    /// <summary>Each falls once, and none comes again.</summary>
    [Authored] private bool _once;
    [Authored] private Color[] _colors = [];

    private readonly List<Bit> _bits = [];
    private float _time;

    protected override void OnCreated()
    {
        SceneObject[] kinds = [.. SceneObject.Children];
        for (var i = kinds.Length; i < _count; i++) kinds[i % kinds.Length].Copy(SceneObject);
        foreach (var bit in SceneObject.Children)
        {
            if (_colors.Length > 0) bit.Get<Image>()!.Color = _colors[_bits.Count % _colors.Length];
            _bits.Add(new((Rect)bit.Transform, Random.Shared.NextSingle(), Random.Shared.NextSingle(), 0.75f + Random.Shared.NextSingle() * 0.5f));
        }
    }

    protected override void OnEnabled() => _time = 0;

    protected override void OnUpdate()
    {
        _time += Stage.Current.Clock.UnscaledDelta;
        var size = ((Rect)Transform).Size;
        foreach (var bit in _bits)
        {
            var fallen = _time * _fall * bit.Speed / size.Y - (_once ? bit.Height : -bit.Height);
            if (!_once) fallen -= MathF.Floor(fallen);
            var turn = _time * bit.Speed * 3 + bit.Side * MathF.Tau;
            bit.Rect.AnchoredPosition = new((bit.Side - 0.5f) * size.X + MathF.Sin(turn) * _sway, (0.5f - fallen) * size.Y);
            if (_spin != 0) bit.Rect.LocalRotation = Rotation.FromAngles(new(0, 0, _time * _spin * bit.Speed + bit.Side * 360));
            bit.Rect.SceneObject.Active = fallen is >= 0 and < 1;
        }
    }

    private readonly record struct Bit(Rect Rect, float Side, float Height, float Speed);
}
