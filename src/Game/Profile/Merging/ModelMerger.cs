using MAVRO.Base.Logging;

namespace MAVRO.Profile.Merging;

/// <summary>
/// Brings what another device knows into one part of the profile. Nothing wins as a whole: each field is decided by itself, and what only one side has stays.
/// No listener hears of it, and nothing is marked as changed: whoever merges writes the whole profile afterwards.
/// </summary>
public abstract class ModelMerger
{
    /// <param name="source">Changed in place.</param>
    /// <param name="otherModel">Only read, but what is taken from it is not copied.</param>
    public abstract void Merge(ModelBase source, ModelBase otherModel, MergeGameSnapshot gameSnapshot);
}

/// <inheritdoc/>
public abstract class ModelMerger<TBase> : ModelMerger where TBase : ModelBase
{
    public sealed override void Merge(ModelBase source, ModelBase otherModel, MergeGameSnapshot gameSnapshot) => MergeInner((TBase)source, (TBase)otherModel, gameSnapshot);

    protected abstract void MergeInner(TBase source, TBase other, MergeGameSnapshot gameSnapshot);
}

/// <summary>All of them, by the part they merge. A part without one keeps what it has.</summary>
public sealed class ModelMergers
{
    private readonly Dictionary<Type, ModelMerger> _mergers = [];

    public ModelMergers Add<T>(ModelMerger<T> merger) where T : ModelBase
    {
        _mergers.Add(typeof(T), merger);
        return this;
    }

    /// <summary>A part whose copy makes no sense keeps what it has, and the others are merged all the same.</summary>
    public void Merge(ProfileModel source, ProfileModel other, MergeGameSnapshot gameSnapshot)
    {
        foreach (var (model, otherModel) in source.Models.Zip(other.Models))
        {
            if (model == null || otherModel == null) continue;
            try { Merge(model, otherModel, gameSnapshot); }
            catch (Exception e) { CrashReportWrapper.LogVantorException($"[ModelMergers]::Merge::{model.FileName}", e); }
        }
    }

    public void Merge(ModelBase source, ModelBase otherModel, MergeGameSnapshot gameSnapshot)
    {
        if (_mergers.TryGetValue(otherModel.GetCachedType(), out var merger)) merger.Merge(source, otherModel, gameSnapshot);
    }
}
