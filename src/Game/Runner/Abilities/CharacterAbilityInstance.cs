namespace MAVRO.Runner.Abilities;

/// <summary>An ability of one character. Whoever registers as its user must leave again, or it stays for ever.</summary>
public abstract class CharacterAbilityInstance(string abilityId) : ICharacterAbility
{
    private readonly List<object> _users = new(4);

    public virtual event Action<int>? UserCountChanged;

    public virtual int UserCount => _users.Count;
    public virtual string AbilityID { get; } = abilityId;

    public bool HasUser(object user) => _users.Contains(user);

    public virtual void RegisterUser(object user)
    {
        if (_users.Contains(user)) return;
        _users.Add(user);
        UserCountChanged?.Invoke(UserCount);
    }

    public virtual void UnregisterUser(object user)
    {
        if (_users.Remove(user)) UserCountChanged?.Invoke(UserCount);
    }
}
