using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Profile;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

/// <summary>A condition of the game data that has been read and can be asked.</summary>
public abstract class AbstractRequirementInstance
{
    protected static ProfileModel Profile => AppManagers.Profiles.Current;

    /// <summary>Whether it holds now.</summary>
    public abstract bool Validate();

    protected static TimeSpan Since(DateTime time) => AppCore.Time.ClientTime - time;
}

public sealed class EmptyRequirementInstance : AbstractRequirementInstance
{
    public override bool Validate() => true;
}

/// <summary>Compares something of the player's with what the game data asks for.</summary>
public abstract class RequirementWithOperatorInstance<T>(T target, RequirementOperation operation) : AbstractRequirementInstance
{
    public T Target { get; } = target;
    protected RequirementOperation Operation { get; } = operation;
}

public abstract class RequirementWithOperatorIntInstance(int target, RequirementOperation operation) : RequirementWithOperatorInstance<int>(target, operation)
{
    protected RequirementWithOperatorIntInstance(RequirementData data) : this(ToInt(data.Value), data.Operation) { }

    protected bool Compare(int source) => RequirementsHelper.Compare(source, Target, Operation);
}

/// <summary>Hours and days may have a fraction.</summary>
public abstract class RequirementWithOperatorDoubleInstance(RequirementData data) : RequirementWithOperatorInstance<double>(ToDouble(data.Value), data.Operation)
{
    protected bool Compare(double source) => RequirementsHelper.Compare(source, Target, Operation);
}

public abstract class RequirementWithOperatorStringInstance(RequirementData data) : RequirementWithOperatorInstance<string?>(data.Value, data.Operation)
{
    protected bool Compare(string? source) => Operation switch
    {
        RequirementOperation.Equal => source == Target,
        RequirementOperation.NonEqual => source != Target,
        _ => false
    };
}

/// <summary>Holds if the comparison does for one of the targets, also where it is "not equal".</summary>
public abstract class RequirementIntArrayInstance(RequirementData data) : RequirementWithOperatorInstance<int[]>([.. ToTexts(data.Value).Select(ToInt)], data.Operation)
{
    protected bool Compare(int source)
    {
        foreach (var target in Target)
            if (RequirementsHelper.Compare(source, target, Operation)) return true;
        return false;
    }
}

/// <summary>In the list, or with any other operation than Equal: not in it. Nothing is neither.</summary>
public abstract class RequirementStringArrayInstance(RequirementData data) : RequirementWithOperatorInstance<string[]>(ToTexts(data.Value), data.Operation)
{
    public bool Contains(string? text) => Compare(text);

    protected bool Compare(string? source) => !string.IsNullOrEmpty(source) && Target.Contains(source) == (Operation == RequirementOperation.Equal);
}
