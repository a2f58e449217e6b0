using MAVRO.Base.Logging;

namespace MAVRO.Profile.Migration;

/// <summary>Corrects the content of one part of the profile, once.</summary>
public abstract class ModelPatcher
{
    public abstract void ApplyPatches(ModelBase model);
}

public abstract class ModelPatcher<T> : ModelPatcher where T : ModelBase
{
    public sealed override void ApplyPatches(ModelBase model) => ApplyPatchesInner((T)model);

    protected abstract void ApplyPatchesInner(T model);
}

/// <summary>The patches of one class, in their order. New ones go to the end: stored profiles count them.</summary>
public sealed class ModelPatchGroup(params ModelPatcher[] patchers)
{
    public int MaxPatchIndex => patchers.Length;

    /// <summary>Applies those that the model has not had.</summary>
    public void Patch(ModelBase model)
    {
        while (model.Patch < MaxPatchIndex)
        {
            patchers[model.Patch].ApplyPatches(model);
            (model.Dirty, model.Patch) = (true, model.Patch + 1);
        }
    }
}

public sealed class ModelPatchers
{
    private readonly Dictionary<Type, ModelPatchGroup> _groups = [];

    public ModelPatchers Add<T>(params ModelPatcher<T>[] patchers) where T : ModelBase
    {
        _groups.Add(typeof(T), new(patchers));
        return this;
    }

    public int GetLatest(Type type) => _groups.TryGetValue(type, out var group) ? group.MaxPatchIndex : 0;

    /// <summary>A patch that fails stops no start: it is tried again at the next one.</summary>
    public void Patch(ModelBase? model)
    {
        if (model == null || !_groups.TryGetValue(model.GetCachedType(), out var group)) return;
        try { group.Patch(model); }
        catch (Exception e) { CrashReportWrapper.LogVantorException($"[ModelPatchers]::Patch::{model.FileName}", e); }
    }
}
