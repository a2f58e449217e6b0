/*
 * Holds what is known of the player and derives consent, child status and paying status from it.
 * The constructor stores its values unchecked; Validate is a separate step that logs each fault,
 * and AdManager doesn't start when it returns false. The dictionary of custom parameters is kept
 * as given, not copied, so later changes by the caller show here.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads;

/// <summary>What those who choose the adverts may know of the player.</summary>
public class AdUserData
{
    /// <summary>
    /// The two limits make three groups: at 12 a yes doesn't count, at 14 it counts but IsCoppaUser
    /// is still true, and from 16 on it counts and IsCoppaUser is false.
    /// </summary>
    public const int MinimumConsentingAge = 13, SafeAgeForAdvertisingNonCoppa = 16;
    public const string CustomParamKeyConsent = "consentGiven";
    private const int OldestAge = 200;

    private readonly bool _hasExplicitConsent;

    public AdUserData(string userId, int level, int age, int numberOfIAPs, bool hasExplicitConsent, DateTime userCreationDate, Dictionary<string, object?>? customParameters = null)
    {
        UserId = userId;
        Level = level;
        Age = age;
        NumberOfIAPs = numberOfIAPs;
        UserCreationDate = userCreationDate;
        _hasExplicitConsent = hasExplicitConsent;
        ClientCustomParameters = customParameters ?? [];
    }

    /// <summary>
    /// Passes on the derived ConsentGiven, which comes out the same again because the age is the
    /// same. ForceCOPPAOnlyConfiguration isn't an argument of the other constructor and must be
    /// copied separately.
    /// </summary>
    public AdUserData(AdUserData other, Dictionary<string, object?> customParameters)
        : this(other.UserId, other.Level, other.Age, other.NumberOfIAPs, other.ConsentGiven, other.UserCreationDate, customParameters) =>
        ForceCOPPAOnlyConfiguration = other.ForceCOPPAOnlyConfiguration;

    /// <summary>That of the player's profile.</summary>
    public string UserId { get; }
    public int Level { get; }
    public int Age { get; }
    public int NumberOfIAPs { get; }
    public DateTime UserCreationDate { get; }

    /// <summary>Whatever else the game wants to tell.</summary>
    public Dictionary<string, object?> ClientCustomParameters { get; }

    /// <summary>Whoever runs the service treats all players as children.</summary>
    public bool ForceCOPPAOnlyConfiguration { get; set; }

    /// <summary>The word of a younger child doesn't count.</summary>
    public bool ConsentGiven => _hasExplicitConsent && Age >= MinimumConsentingAge;
    public bool IsCoppaUser => Age < SafeAgeForAdvertisingNonCoppa;
    public bool IsPaying => NumberOfIAPs > 0;
    /// <summary>
    /// Whole seconds, with the fraction cut off. ToUniversalTime takes a date of unspecified kind
    /// as local time.
    /// </summary>
    public long UserCreationDateUnixTimestamp => (long)(UserCreationDate.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>
    /// A new dictionary on each reading, so the caller's own isn't changed. The consent is written
    /// last and replaces any value the game gave under that key.
    /// </summary>
    protected Dictionary<string, object?> AllCustomParameters => new(ClientCustomParameters) { [CustomParamKeyConsent] = ConsentGiven ? "true" : "false" };

    /// <summary>Whether all of it can be. What can't is named in the log.</summary>
    public bool Validate(Log logger)
    {
        var isValid = true;
        Check(!string.IsNullOrEmpty(UserId), "UserId cannot be empty or null");
        Check(Level >= 0, "Level cannot be less than 0");
        Check(Age is >= 0 and <= OldestAge, "Age must be between 0 and 200");
        Check(NumberOfIAPs >= 0, "NumberOfIAPs cannot be less than 0");
        return isValid;

        void Check(bool isRight, string fault)
        {
            if (isRight) return;
            isValid = false;
            logger.Error(fault);
        }
    }

    public override string ToString()
    {
        var parameters = string.Join(",", AllCustomParameters.Select(known => $"{known.Key} : {known.Value}"));
        return FormattableString.Invariant($"[ Ad User Id (Profile Id): {UserId}, Level: {Level}, ConsentGiven: {ConsentGiven}, Age: {Age}, NumberofIAPS: {NumberOfIAPs}, UserCreationDate: {UserCreationDate}, CustomParameters: [{parameters}] ]");
    }
}
