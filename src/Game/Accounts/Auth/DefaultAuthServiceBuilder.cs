/*
 * Collects the choices for a DefaultAuthService and turns them into one. The With methods each put
 * a sub-builder in a field, replacing the earlier choice, and Build then runs those sub-builders.
 * It stacks the storages from the inside out and makes the backend with the same clock that the
 * service gets. The static Build does it all in one call: create, configure, build.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Accounts.Auth;

/// <summary>Puts an authentication service together. Left alone, it makes one without a backend.</summary>
public sealed class DefaultAuthServiceBuilder
{
    private IBackendBuilder _backendBuilder = new NullBackendBuilder();
    private IStorageBuilder _storageBuilder = new PersistentStorageBuilder();
    /// <summary>
    /// Null means no migration, and Build then leaves that layer out.
    /// </summary>
    private IStorageBuilder? _storageBuilderForMigration;

    public Log? Logger { get; set; }

    /// <inheritdoc cref="DefaultAuthService"/>
    public TimeSpan RefreshIdentityMargin { get; set; } = TimeSpan.FromSeconds(10);
    public bool WithStorageCacheEnabled { get; set; } = true;

    public static DefaultAuthService Build(Log? logger, Action<DefaultAuthServiceBuilder> configure)
    {
        var builder = new DefaultAuthServiceBuilder { Logger = logger };
        configure(builder);
        return builder.Build();
    }

    public HttpBackendBuilder WithHttpBackend(string endpoint, string version, Action<HttpBackendBuilder>? configure = null) =>
        WithHttpBackend(new Uri(endpoint, UriKind.Absolute), version, configure);

    public HttpBackendBuilder WithHttpBackend(Uri endpoint, string version, Action<HttpBackendBuilder>? configure = null)
    {
        var builder = new HttpBackendBuilder(endpoint, version);
        configure?.Invoke(builder);
        // The caller gets the same object that is kept here, so changes made to it before Build
        // still count.
        _backendBuilder = builder;
        return builder;
    }

    public PersistentStorageBuilder WithPersistentStorage(Action<PersistentStorageBuilder>? configure = null)
    {
        var builder = new PersistentStorageBuilder();
        configure?.Invoke(builder);
        _storageBuilder = builder;
        return builder;
    }

    /// <summary>Where identities may lie that an older version of the game has stored.</summary>
    public StaticStorageBuilder<T> WithMigrationFromStorage<T>(T storage, Action<StaticStorageBuilder<T>>? configure = null) where T : IAuthStorage
    {
        var builder = new StaticStorageBuilder<T>(storage);
        configure?.Invoke(builder);
        _storageBuilderForMigration = builder;
        return builder;
    }

    public DefaultAuthService Build()
    {
        var (clock, logger) = (new WallClock(), Logger ?? Log.Null);
        var storage = _storageBuilder.Build(logger);
        if (_storageBuilderForMigration != null) storage = new AuthMigratingStorage(storage, _storageBuilderForMigration.Build(logger));
        // The cache goes on last so that a known identity spares both storages below it, the
        // migration source included.
        if (WithStorageCacheEnabled) storage = new AuthCachingStorage(storage);
        var backend = _backendBuilder.Build(logger, clock);
        // The service would quietly take ten seconds for a margin of zero or less; here it throws
        // instead.
        if (RefreshIdentityMargin <= TimeSpan.Zero)
            throw new ArgumentException("Invalid RefreshIdentityMargin in DefaultAuthServiceBuilder, please specificy a non zero or negative value", nameof(RefreshIdentityMargin));
        return new(logger, clock, storage, backend, RefreshIdentityMargin);
    }
}
