/*
 * Rewrites the participation requirements of stored challenges from parallel lists into one record
 * for each id. The patch visits each challenge, and ItemOf gathers what the lists hold at the id's
 * position.
 */
using MAVRO.Base.Json;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Wallet;

namespace MAVRO.Profile.Migration;

/// <summary>What is said of each character or board that a challenge asks for stood in parallel lists. Now each has a record.</summary>
public sealed class ChallengesModelRequirementsMetaPatch : ModelPatcher<ChallengeModel>
{
    private const string Items = "items";
    private static readonly string[] _olderLists = ["limitRuns", "tryable", "cooldown", "skipCost", "alternativeSkipCost"];

    protected override void ApplyPatchesInner(ChallengeModel model)
    {
        foreach (var challenge in model.ChallengeInstances?.Values.AsEnumerable() ?? []) TryPatchParticipationRequirements(challenge?.Requirements?.Participation);
    }

    /// <summary>
    /// Returns true only if something was converted. The first requirement alone is looked at, and
    /// one that already has items is left alone, so a second pass changes nothing.
    /// </summary>
    internal static bool TryPatchParticipationRequirements(RequirementsCollection? requirements)
    {
        if (requirements?.Data?.FirstOrDefault() is not { Value: { Length: > 0 } value, Meta: { } meta } || meta.ContainsKey(Items)) return false;
        var ids = value.Replace(" ", "").Split(',');
        // The value "a, b" with limitRuns [3, 5] gives a record for a with 3 and one for b with 5.
        // The records are built before the older lists are removed, because they read from them.
        var items = new JsonList(ids.Select((id, i) => ItemOf(id, i, meta)));
        foreach (var list in _olderLists) meta.Remove(list);
        meta[Items] = items;
        return true;
    }

    private static JsonDict ItemOf(string id, int i, JsonDict meta)
    {
        var item = new JsonDict { ["id"] = id };
        if (At("limitRuns") is { } runs) item["limitRuns"] = runs.GetInt(i);
        if (At("tryable") is { } tryable) item["tryable"] = tryable.GetBool(i);
        if (At("cooldown") is { } cooldown) item["cooldown"] = cooldown.GetInt(i, -1);
        // A price that can be read moves to a new key, as a list of one.
        if (At("skipCost")?[i] is JsonDict cost && Currency.Parse(cost) is { } price) item["skipCostKeys"] = new JsonList { price.Value };

        var alternatives = At("alternativeSkipCost");
        // Without an entry at this position a default currency is stored. An entry that can't be
        // read leaves the key out.
        if (alternatives == null) item["alternativeSkipCost"] = new JsonList { JsonApi.ReflectionSerializeDom(new Currency()) };
        else if (alternatives[i] is JsonDict other && Currency.Parse(other) is { } alternative)
            item["alternativeSkipCost"] = new JsonList { JsonApi.ReflectionSerializeDom(alternative) };
        return item;

        // Gives null for a list that is missing, of another kind or too short for this id.
        JsonList? At(string name) => meta.GetValueOrDefault(name) is JsonList list && i < list.Count ? list : null;
    }
}
