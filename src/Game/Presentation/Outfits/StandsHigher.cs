namespace MAVRO.Presentation.Outfits;

/// <summary>While it is worn, its wearer stands higher: on springs, for example.</summary>
public sealed class StandsHigher : Component
{
    [Authored] private Transform _wearer;
    [Authored] private float _height;

    protected override void OnEnabled() => _wearer.LocalPosition += new Vector3(0, _height, 0);

    protected override void OnDisabled()
    {
        if (_wearer.IsAlive()) _wearer.LocalPosition -= new Vector3(0, _height, 0);
    }
}
