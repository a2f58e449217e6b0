using MAVRO.Base.Logging;
using MAVRO.Engine.Authoring;

namespace MAVRO.Base.Singletons;

/// <summary>What the managed singletons share, whatever their class.</summary>
public abstract class SingletonComponent : Component
{
    /// <summary>Hidden, never saved, and kept when unused: 1, 4, 8, 16 and 32.</summary>
    private const int HideAndDontSave = 61;
    private const string TemplateEnding = ".template";
    private int _hideFlags;

    /// <summary>Never: who asks for a singleton at the very end still gets one.</summary>
    public static bool IsShuttingDown => false;

    public bool IsDestroyed { get; set; }
    public int ID => Transform.Id;

    /// <summary>It came with a scene, and was not made because somebody asked for it.</summary>
    public virtual bool IsSavedInHierarchy
    {
        get => (_hideFlags & HideAndDontSave) != HideAndDontSave;
        set => _hideFlags = value ? _hideFlags & ~HideAndDontSave : HideAndDontSave;
    }

    protected static Log Log => AppLegacyLoggers.Instance.Singletons;

    public abstract SingletonComponent? GetInstance();

    public static SceneObject? InstantiateObjectFromPath(string path)
    {
        if (path.EndsWith(TemplateEnding, StringComparison.OrdinalIgnoreCase))
        {
            var corrected = path[..^TemplateEnding.Length];
            Log.Warning($"Singleon.InstantiateFromPath({path}) The path of '{path}' has been automatically corrected to path '{corrected}' for proper functionality. Please it yourself and recompile.");
            path = corrected;
        }
        if (ContentLibrary.Current is { } content && content.Has(path)) return content.Get<SceneObject>(path).Copy();
        Log.Error($"Singleton.InstantiateFromPath({path}) Path is not valid. Move template within the built-in template folder and provide relative path within below it.");
        return null;
    }
}

/// <summary>The template that a singleton is copied from, when nobody has placed one in a scene.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplatePathAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
