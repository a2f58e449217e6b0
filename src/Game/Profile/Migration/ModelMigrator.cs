namespace MAVRO.Profile.Migration;

/// <summary>Lifts a part of the profile from an older form to the present one.</summary>
public abstract class ModelMigrator
{
    public abstract ModelBase Migrate(ModelBase older);
}

/// <typeparam name="T">The older form.</typeparam>
/// <typeparam name="U">The present form: there are no steps between.</typeparam>
public abstract class ModelMigrator<T, U> : ModelMigrator where T : ModelBase where U : ModelBase
{
    public sealed override ModelBase Migrate(ModelBase older) => MigrateInner((T)older);
    public U Migrate(T older) => MigrateInner(older);

    protected abstract U MigrateInner(T older);
}

/// <summary>All migrators, found by the older form that they read.</summary>
public sealed class ModelMigrators
{
    private readonly Dictionary<Type, ModelMigrator> _migrators = [];

    public ModelMigrators Add<T, U>(ModelMigrator<T, U> migrator) where T : ModelBase where U : ModelBase
    {
        _migrators.Add(typeof(T), migrator);
        return this;
    }

    /// <summary>What is in its present form comes back as it is. The patches that the older one had had are not applied again.</summary>
    public ModelBase? Migrate(ModelBase? model)
    {
        if (model == null || !_migrators.TryGetValue(model.GetCachedType(), out var migrator)) return model;
        var migrated = migrator.Migrate(model);
        (migrated.Dirty, migrated.Patch) = (true, model.Patch);
        return migrated;
    }
}
