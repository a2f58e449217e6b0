namespace MAVRO.Base.Json;

/// <summary>
/// The settings and the state of one batch of reading or writing: usually one document. Within a batch objects can refer to each other by key.
/// Use it on one thread, and drop it after a failure.
/// </summary>
public sealed class JsonContext
{
    public const int MaximumNestingDepth = 100;

    private readonly List<(object Owner, JsonFieldInfo Field, object Json)> _toResolve = [];
    private readonly List<(JsonFieldInfo Field, string? Key)> _toValidate = [];
    private readonly List<IAfterDeserializeCallback> _toCall = [];
    private int _readingDepth, _writingDepth;

    /// <summary>Every object with a key that was met in this batch.</summary>
    public JsonObjectStore ObjectStore { get; private init; } = new();

    public JsonCustomSerializerCollection? CustomSerializers { get; set; }

    /// <summary>Accepts keys of objects that were not written in the same batch.</summary>
    public bool TolerateBlindReferencesOnSerialize { get; set; }

    /// <summary>For documents of copies, in which nothing refers to another by its key: several may have the same.</summary>
    public bool IgnoreKeys { get; set; }

    /// <summary>The most elements of a list or members of a map. A text with more of them is refused before anything is made of it.</summary>
    public int MostElements { get; set; } = int.MaxValue;

    /// <summary>Writes without any whitespace; else every member and element has a line of its own.</summary>
    public bool RemoveWhitespace { get; set; } = true;

    /// <summary>Static fields take part like those of the object.</summary>
    public bool IncludeStatics { get; set; }

    /// <summary>Fields for which it answers true are neither read nor written.</summary>
    public Predicate<JsonFieldInfo>? ShouldFilterField { get; set; }

    /// <summary>Fields found in this batch whose values live in files of their own.</summary>
    public List<SubtreeFileReference>? JsonFileReferences { get; set; }

    public void BeginDeserialize()
    {
        if (_writingDepth > 0) throw new JsonSerializationException("Call to BeginDeserialize() while already doing a Serialization Batch Job.");
        Deepen(ref _readingDepth);
    }

    /// <summary>With the outermost level all references are put in place, then the objects hear of it.</summary>
    public void EndDeserialize()
    {
        if (_readingDepth == 0) throw new JsonSerializationException("Call to EndDeserialize() but not doing a Deserialization Batch Job.");
        if (--_readingDepth > 0) return;
        ResolveReferences();
        InvokeSerializationEvents();
    }

    public void BeginSerialize()
    {
        if (_readingDepth > 0) throw new JsonSerializationException("Call to BeginSerialize() while already doing a Deserialization Batch Job.");
        Deepen(ref _writingDepth);
    }

    /// <summary>With the outermost level all written references are checked.</summary>
    public void EndSerialize()
    {
        if (_writingDepth == 0) throw new JsonSerializationException("Call to EndSerialize() but not doing a Serialization Batch Job.");
        if (--_writingDepth == 0) ValidateReferences();
    }

    public T? Deserialize<T>(object? json)
    {
        BeginDeserialize();
        var value = JsonReflectionParser.Deserialize<T>(json, this);
        EndDeserialize();
        return value;
    }

    public object? Serialize<T>(T value)
    {
        BeginSerialize();
        var json = JsonReflectionParser.Serialize(value, this);
        EndSerialize();
        return json;
    }

    public void RegisterSerializeByKeyReference(JsonFieldInfo field, string? key)
    {
        if (!TolerateBlindReferencesOnSerialize) _toValidate.Add((field, key));
    }

    public void RegisterDeserializeByKeyReference(object owner, JsonFieldInfo field, object? json)
    {
        if (json != null) _toResolve.Add((owner, field, json));
    }

    public void RegisterSerializationCallBack(IAfterDeserializeCallback target) => _toCall.Add(target);

    /// <summary>Puts the referred objects into the fields that name them, the latest first.</summary>
    public void ResolveReferences()
    {
        while (_toResolve.Count > 0)
        {
            var (owner, field, json) = Pop(_toResolve);
            field.SetValue(owner, JsonReflectionParser.ReadReference(field.Plan, json, this));
        }
    }

    public void InvokeSerializationEvents()
    {
        for (var i = 0; i < _toCall.Count; i++) _toCall[i].AfterDeserialize();
        _toCall.Clear();
    }

    public void ValidateReferences()
    {
        if (TolerateBlindReferencesOnSerialize) _toValidate.Clear();
        while (_toValidate.Count > 0)
        {
            var (field, key) = Pop(_toValidate);
            if (!ObjectStore.HasObject(field.ValueType, key))
                throw new JsonReferenceException($"Json references object {field.ValueType.Name} with key {key} which doesn't exist.");
        }
    }

    /// <summary>The keys that waiting fields name and nobody has brought yet, by type. For batches of several documents.</summary>
    public Dictionary<Type, HashSet<string>> CollectUnknownReferences()
    {
        var unknown = new Dictionary<Type, HashSet<string>>();
        foreach (var (_, field, json) in _toResolve) JsonReflectionParser.CollectReferenceUnknownKeys(field.Plan, json, this, unknown);
        return unknown;
    }

    /// <summary>Puts in place what can be, and keeps the rest waiting.</summary>
    public void ResolveKnownReferences()
    {
        var kept = new List<(object, JsonFieldInfo, object)>();
        while (_toResolve.Count > 0)
        {
            var waiting = Pop(_toResolve);
            try { waiting.Field.SetValue(waiting.Owner, JsonReflectionParser.ReadReference(waiting.Field.Plan, waiting.Json, this)); }
            catch (JsonReferenceException) { kept.Add(waiting); }
        }
        kept.Reverse();
        _toResolve.AddRange(kept);
    }

    /// <summary>A context for another batch, which knows the objects of this one.</summary>
    public JsonContext Duplicate() => new()
    {
        CustomSerializers = CustomSerializers?.Duplicate(),
        ObjectStore = ObjectStore.Duplicate(),
        TolerateBlindReferencesOnSerialize = TolerateBlindReferencesOnSerialize,
    };

    private static void Deepen(ref int depth)
    {
        if (++depth > MaximumNestingDepth) throw new JsonSerializationException("Nesting depth must be less than " + MaximumNestingDepth);
    }

    private static T Pop<T>(List<T> waiting)
    {
        var last = waiting[^1];
        waiting.RemoveAt(waiting.Count - 1);
        return last;
    }

    /// <summary>A field whose value lives in a file of its own.</summary>
    public sealed record SubtreeFileReference(string Filename, object SubObject, JsonFieldInfo Field);
}
