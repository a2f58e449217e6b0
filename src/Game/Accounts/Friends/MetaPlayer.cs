namespace MAVRO.Accounts.Friends;

/// <summary>A player as others see one in lists.</summary>
public class MetaPlayer
{
    public string? Name { get; set; }
    public string? ProfilePictureUrl { get; set; }
    public string? uid { get; set; }

    /// <summary>The one who plays here.</summary>
    public bool IsMe { get; set; }

    /// <summary>Picks a name for who has none.</summary>
    public int FakeDataIndex { get; set; }
}
