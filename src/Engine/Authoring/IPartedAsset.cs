namespace MAVRO.Engine.Authoring;

/// <summary>An imported file that holds several assets, named in content as <c>models/juno.glb#run</c>.</summary>
public interface IPartedAsset
{
    IEnumerable<string> PartNames { get; }

    DataAsset? Part(string name);

    /// <summary>It stands for a damaged file: whatever part is asked for is an empty one.</summary>
    bool IsSubstitute => false;
}
