using MAVRO.Base.Reflection;

namespace MAVRO.Base.Components;

// Hints for tools that show authored fields. The game reads none of them.

[AttributeUsage(AttributeTargets.Field)]
public abstract class FieldDrawerAttribute : Attribute;

public sealed class SectionHeaderAttribute(string text, int size = SectionHeaderAttribute.SizeDefault) : FieldDrawerAttribute
{
    public const int SizeH1 = 18, SizeH2 = 16, SizeH3 = 12, SizeDefault = 12;

    public string Text { get; } = text;
    public int Size { get; } = size;
}

/// <summary>The asset that the field refers to can be edited in place.</summary>
public sealed class EmbedEditorAttribute : FieldDrawerAttribute;

public sealed class InspectorReadOnlyAttribute : FieldDrawerAttribute;

/// <summary>The field holds flags.</summary>
public sealed class FlagEnumCustomDrawer : FieldDrawerAttribute;

public sealed class InspectorHelpBoxAttribute(string text, InspectorHelpBoxAttribute.MessageTypes messageType = InspectorHelpBoxAttribute.MessageTypes.None) : FieldDrawerAttribute
{
    public string Text { get; } = text;
    public MessageTypes MessageType { get; } = messageType;

    public enum MessageTypes { None, Info, Warning, Error }
}

public sealed class MinMaxSliderAttribute(float min, float max) : FieldDrawerAttribute
{
    public float min { get; } = min;
    public float max { get; } = max;
}

/// <summary>The field counts only while another one has a certain value.</summary>
public sealed class VisibleIfAttribute : FieldDrawerAttribute
{
    public VisibleIfAttribute(string conditionPropertyPath, bool reference = true) => (ConditionPropertyPath, ReferenceBool) = (conditionPropertyPath, reference);
    public VisibleIfAttribute(string conditionPropertyPath, params int[] reference) => (ConditionPropertyPath, ReferenceInt) = (conditionPropertyPath, reference);

    public string ConditionPropertyPath { get; }
    public bool ReferenceBool { get; }
    public int[]? ReferenceInt { get; }
}

/// <summary>The field names a class of one family: of those that derive from a type, or that carry an attribute.</summary>
public sealed class LimitTypeSelectionAttribute(Type baseType) : FieldDrawerAttribute
{
    public Type BaseType { get; } = baseType;

    public IEnumerable<Type> GetApplicableTypes() =>
        ReflectionWrapper.DerivesFrom(BaseType, typeof(Attribute)) ? ReflectionWrapper.GetTypesWithAttribute(BaseType) : ReflectionWrapper.GetDerivedTypes(BaseType);
}

/// <summary>The field names an asset of a collection.</summary>
public sealed class EngineCollectionPopupAttribute(Type engineCollectionType, string engineCollectionName, bool includeNullAsset = false, string? parentfolder = null) : FieldDrawerAttribute
{
    public Type EngineCollectionType { get; } = engineCollectionType;
    public string EngineCollectionName { get; } = engineCollectionName;
    public bool IncludeNullAsset { get; } = includeNullAsset;
    public string? Parentfolder { get; } = parentfolder;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class DataAssetsPopupAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
    public string? Namespace { get; init; }
    public string? PathContains { get; init; }
    public bool HasNoneOption { get; init; } = true;
}

[AttributeUsage(AttributeTargets.Class)]
public sealed class DataAssetsSafeDeleteAttribute(bool isEnabled = true) : Attribute
{
    public bool IsEnabled { get; } = isEnabled;
}

[AttributeUsage(AttributeTargets.Class)]
public sealed class DataAssetsUniqueNameAttribute(bool isEnabled = true) : Attribute
{
    public bool IsEnabled { get; } = isEnabled;
}

/// <summary>Offers the class where new assets are made.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class EasyDataAsset : Attribute
{
    public string? DisplayName { get; init; }
    public string? FileName { get; init; }
    public int Priority { get; init; }
}
