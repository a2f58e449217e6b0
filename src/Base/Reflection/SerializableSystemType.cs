/*
 * Stores a type as its short name, full name and assembly name, and asks AssemblyHelper for the
 * type itself whenever it is needed. Equality compares the types found and not the stored names,
 * so different hints that lead to the same type make no difference.
 */
using System.Runtime.CompilerServices;

namespace MAVRO.Base.Reflection;

/// <summary>A type that is stored by its names. One that no longer exists counts as none, without any error.</summary>
[Authored]
public sealed class SerializableSystemType : IEquatable<SerializableSystemType>
{
    private readonly string? _typeName, _typeFullName, _assemblyHint;

    public SerializableSystemType() { }

    public SerializableSystemType(string? shortName, string? fullName, string? assemblyHint) =>
        (_typeName, _typeFullName, _assemblyHint) = (shortName, fullName, assemblyHint);

    public SerializableSystemType(Type? systemType) : this(systemType?.Name, systemType?.FullName, systemType?.Assembly.GetName().Name)
    {
        // AssemblyHelper lists the loaded assemblies just once, so a type from a later one is
        // found only because it is handed over here.
        if (systemType != null) AssemblyHelper.Remember(systemType);
    }

    public string? ShortTypeName => _typeName;
    public string? FullTypeName => _typeFullName;
    public string? SourceAssembly => _assemblyHint;
    /// <summary>
    /// AssemblyHelper keeps a type it has found, but searches all its assemblies again on each read
    /// for one that is missing.
    /// </summary>
    public Type? SystemType => string.IsNullOrEmpty(_typeFullName) ? null : AssemblyHelper.GetTypeOrNull(_typeFullName, _assemblyHint);

    public static implicit operator Type?(SerializableSystemType? stored) => stored?.SystemType;
    /// <summary>
    /// With a null on the left the call yields null, and the result is then whether the right side
    /// is null too.
    /// </summary>
    public static bool operator ==(SerializableSystemType? a, SerializableSystemType? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(SerializableSystemType? a, SerializableSystemType? b) => !(a == b);

    public bool Equals(SerializableSystemType? other) => other is not null && SystemType == other.SystemType;
    public override bool Equals(object? other) => Equals(other as SerializableSystemType);
    public override int GetHashCode() => SystemType?.GetHashCode() ?? RuntimeHelpers.GetHashCode(this);
    public override string ToString() => _typeFullName ?? "null";
}
