using System.Reflection;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Components;

public static class AssetVerificationHelper
{
    /// <summary>Reports every public static field of a class that nobody has filled.</summary>
    public static void VerifyAssetFields<T>()
    {
        foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (field.GetValue(null) is null || field.GetValue(null) is EngineObject asset && !asset.IsAlive())
                AppLegacyLoggers.Instance.Utilities.Error($"Field {field.Name} was found to be null");
    }
}
