/*
 * Answers conditions about the device, the state of the app and chance. Values from the game data
 * are kept when the condition is built, while the network, the manifest and the random number are
 * asked at each Validate.
 */
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Chance;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

// What the game runs on, and chance.

public sealed class RequirementPlatform(RequirementData data) : RequirementWithOperatorStringInstance(data)
{
    /// <summary>
    /// Compared exactly, including case: Equal holds for "google" and not for "Google". Operations
    /// other than Equal and NonEqual fail in the base class.
    /// </summary>
    private const string Platform = "google";

    public override bool Validate() => Compare(Platform);
}

public sealed class RequirementHasInternet : AbstractRequirementInstance { public override bool Validate() => AppCore.Network.IsAvailable; }
/// <summary>
/// Without a manifest the pattern doesn't match, so the app doesn't count as deprecated.
/// </summary>
public sealed class RequirementAppDeprecated : AbstractRequirementInstance { public override bool Validate() => OstrelHelperAsync.Instance.Manifest is { Lifecycle: ManifestLifecycle.deprecated }; }
public sealed class RequirementIsAppInstalled(RequirementData data) : AbstractRequirementInstance { public override bool Validate() => AppCore.Instance.UserAttribution.CanOpenUrl(data.Value ?? ""); }

/// <summary>Holds by chance: each time it is asked, it may answer otherwise.</summary>
public sealed class RequirementRandomChance(RequirementData data) : AbstractRequirementInstance
{
    private static readonly MavroRandom _random = new();
    /// <summary>
    /// Read once. With 0.25, a draw of 0.24 holds and a draw of exactly 0.25 doesn't.
    /// </summary>
    private readonly float _value = (float)ToDouble(data.Value);

    public override bool Validate() => _random.Value < _value;
}
