/*
 * Describes a test player through authored fields and turns it into the AdUserData that the advert
 * code takes, with an id drawn at random.
 */
namespace MAVRO.Base.Ads;

[Authored]
public sealed class CustomUserDataProperty
{
    [Authored] public string Key { get; private set; } = "";
    [Authored] public string Value { get; private set; } = "";
}

/// <summary>A player made up for tests.</summary>
[Authored]
public sealed class UserDataSet
{
    /// <summary>
    /// 62 characters to draw from, so an id looks like eight mixed letters and digits.
    /// </summary>
    private const string IdLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    private const int IdLength = 8;

    [Authored] private int _level, _numberOfIAPs;
    [Authored] private int _age = 1;
    [Authored] private bool _isConsentGiven;
    [Authored] private List<CustomUserDataProperty> _properties = [];
    private AdUserData? _data;

    [Authored] public string Name { get; private set; } = "";

    /// <summary>
    /// Built at the first read and then kept, so id and time stay the same for the life of this
    /// object. Changes to the fields after that read no longer show.
    /// </summary>
    public AdUserData Data => _data ??= new(Random.Shared.GetString(IdLetters, IdLength), _level, _age, _numberOfIAPs, _isConsentGiven, DateTime.Now, MakeParameters());

    /// <summary>Of two with the same key the later one counts.</summary>
    private Dictionary<string, object?> MakeParameters()
    {
        var parameters = new Dictionary<string, object?>();
        // Assigning through the indexer overwrites a repeated key, where Add would throw. No
        // properties give an empty dictionary, not null.
        foreach (var property in _properties) parameters[property.Key] = property.Value;
        return parameters;
    }
}
