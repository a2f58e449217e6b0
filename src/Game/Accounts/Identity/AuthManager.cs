namespace MAVRO.Accounts.Identity;

/// <summary>Knows who plays.</summary>
public class AuthManager
{
    public void Initialize() { }
}
