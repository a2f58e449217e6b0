namespace MAVRO.Engine.Drawing;

/// <summary>The shadow that the sun throws of something onto flat ground, at the height where this object stands. It is drawn again for that, in a simpler form: for those that matter.</summary>
public sealed class SunShadow : Component
{
    /// <summary>What throws it, with all below. Unless authored, what this object hangs on.</summary>
    [Authored] public SceneObject? Of { get; set; }

    [Authored] public Color Color { get; set; } = new(0.32f, 0.22f, 0.48f, 0.42f);

    protected internal override void OnEnabled() => Stage.Current.Part<Scenery>().SunShadows.Add(this);
    protected internal override void OnDisabled() => Stage.Current.Part<Scenery>().SunShadows.Remove(this);
}
