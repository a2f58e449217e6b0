using MAVRO.Base.Files;

namespace MAVRO.Base.Components;

public static class EngineMenuItemUtility
{
    /// <summary>How people are told the way through menus: "Tools->Debug->Reset".</summary>
    public static string ConvertToMenuPathWithArrows(string? path) => FileUtility.ConvertToPathWithBackSlashes(path).Replace("\\", "->");
}
