using MAVRO.App;

namespace MAVRO.UI.Tooltips;

/// <summary>A bubble that points at something. It follows what it points at, and lies in a container where nothing covers it.</summary>
public abstract class TooltipTemplate : Component
{
    private SceneObject? _delayedParent;
    private MoveableTooltipBehaviour? _moveableBehaviour;
    private TooltipParentContainerBehaviour? _parentBehavior;
    private Routine? _reparentingRoutine;

    public int TooltipInstanceId { get; set; }
    public virtual string? ContextName => null;
    public virtual string? TooltipId => null;
    public virtual TooltipLocation Location => TooltipLocation.Other;

    public abstract void Initialize(TooltipData data);

    public virtual void OnTooltipClicked() { }

    public void HideMe()
    {
        AppManagers.Tooltips.HideMe(this);
        if (_parentBehavior.IsAlive()) _parentBehavior.Remove(this);
    }

    /// <summary>At the end of the frame, when it has found its place.</summary>
    public void ReParentTo(Transform container)
    {
        _moveableBehaviour = SceneObject.Get<MoveableTooltipBehaviour>();
        _moveableBehaviour?.StartFollowing(SceneObject.Parent!.Transform);
        _parentBehavior = container.SceneObject.Get<TooltipParentContainerBehaviour>() ?? container.SceneObject.Add<TooltipParentContainerBehaviour>();
        _parentBehavior.Add(this);
        _delayedParent = container.SceneObject;
        _reparentingRoutine?.Stop();
        _reparentingRoutine = Run(ReParent());
    }

    protected override void OnDisabled() => _moveableBehaviour.OrNull()?.StopFollowing();

    private IEnumerator<Wait> ReParent()
    {
        yield return Wait.EndOfFrame;
        if (!_delayedParent.IsAlive()) yield break;
        SceneObject.SetParent(_delayedParent);
        Transform.LocalScale = Vector3.One;
    }
}

/// <summary>A tooltip with data of a class of its own.</summary>
public abstract class SimpleTooltip<T> : TooltipTemplate where T : TooltipData
{
    public T? TooltipData { get; private set; }
    public override string? ContextName => TooltipData?.ContextName;
    public override string? TooltipId => TooltipData?.Id;

    public override void Initialize(TooltipData data)
    {
        TooltipData = (T)data;
        OnInitialize(TooltipData);
    }

    protected virtual void OnInitialize(T data) { }
}
