namespace MAVRO.Accounts.Friends;

/// <summary>Something that is told of a player: with which character a score was made, for one.</summary>
public sealed class PlayerMetaData
{
    public string? key;
    public string? value;
}
