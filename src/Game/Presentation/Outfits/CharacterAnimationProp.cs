using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Outfits;

/// <summary>A thing that hangs on its character. What clips announce can hand it from one place to another.</summary>
public class CharacterAnimationProp : Component, ICharacterAnimationProp
{
    /// <summary>Its place at home.</summary>
    [Authored] private ModelAttachPointType _attachPoint;

    /// <summary>What is moved. Left out, it moves itself.</summary>
    [Authored] private SceneObject? _root;
    private SceneObject? _originalParent;
    protected CharacterGraphics? _characterGraphics;

    private SceneObject Moved => _root.OrNull() ?? SceneObject;

    public virtual void Initialize(CharacterGraphics model)
    {
        (_characterGraphics, _originalParent) = (model, Moved.Parent);
        AttachTo(_attachPoint);
    }

    public virtual void Refresh(CharacterGraphics model) => _characterGraphics = model;
    public virtual void Cleanup() => SceneObject.Destroy();

    /// <summary>It lies in the new place as it lay in the old one.</summary>
    [Authored] public void AttachTo(ModelAttachPointType type) => Attach(type, keepWorld: false);

    /// <summary>It doesn't move until the new place does.</summary>
    [Authored] public void AttachToAndKeepPosition(ModelAttachPointType type) => Attach(type, keepWorld: true);

    /// <summary>Home, turned as it is now.</summary>
    [Authored]
    public void AttachToAttachPoint()
    {
        if (Attach(_attachPoint, keepWorld: true)) Moved.Transform.LocalPosition = Vector3.Zero;
    }

    [Authored] public void AttachToAttachPointAndReset() => AttachTo(_attachPoint);
    [Authored] public void Detach() => Moved.SetParent(_originalParent.OrNull());
    [Authored] public void ResetTransform() => (Moved.Transform.LocalRotation, Moved.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);

    private bool Attach(ModelAttachPointType type, bool keepWorld)
    {
        if (_characterGraphics.OrNull()?.AttachPoints.GetAttachPoint(type) is not { } point) return false;
        Moved.SetParent(point.SceneObject, keepWorld);
        return true;
    }
}

/// <summary>A prop that paints its character: blushing, soot, moonlight.</summary>
public sealed class CharacterMaterialSwapProp : CharacterAnimationProp
{
    [Authored] private Texture[] _replacementTextures = [];
    [Authored] private CharacterGraphicsRendererFlag _flags;
    private TextureSetObject? _textureSetObject;

    /// <summary>The first one stays until <see cref="SetTextureDefault"/>.</summary>
    [Authored] public void SetTextureTo(int slot) => _textureSetObject ??= _characterGraphics.OrNull()?.SetTexture(_replacementTextures[slot], _flags);

    [Authored]
    public void SetTextureDefault()
    {
        if (_textureSetObject != null) _characterGraphics.OrNull()?.RestoreTexture(_textureSetObject);
        _textureSetObject = null;
    }
}

/// <summary>Several props as one.</summary>
public sealed class CharacterAnimationPropSet : Component, ICharacterAnimationProp
{
    private readonly List<ICharacterAnimationProp> _props = [];

    public void Initialize(CharacterGraphics model)
    {
        SceneObject.GetAllBelow(into: _props);
        _props.Remove(this);
        foreach (var prop in _props) prop.Initialize(model);
        SceneObject.SetParent(model.SceneObject);
    }

    public void Refresh(CharacterGraphics model)
    {
        foreach (var prop in _props) prop.Refresh(model);
    }

    public void Cleanup()
    {
        foreach (var prop in _props) prop.Cleanup();
        SceneObject.Destroy();
    }
}
