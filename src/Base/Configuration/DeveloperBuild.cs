namespace MAVRO.Base.Configuration;

/// <summary>What helps developers would help cheats: a published program has no way to any of it.</summary>
public static class DeveloperBuild
{
    public static bool IsOn =>
#if DEBUG
        true;
#else
        false;
#endif
}
