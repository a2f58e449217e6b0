using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace MAVRO.Engine.Animation;

/// <summary>One value of one object that clips move.</summary>
internal abstract class AnimatedValue(EngineObject owner)
{
    public EngineObject Owner => owner;

    /// <summary>Whether the four numbers are a quaternion.</summary>
    public virtual bool IsRotation => false;

    /// <summary>On or off, with nothing in between.</summary>
    public virtual bool IsSwitch => false;

    public abstract Vector4 Get();

    public abstract void Set(Vector4 value);

    protected static Vector4 Of(bool on) => new(on ? 1 : 0, 0, 0, 0);
}

internal sealed class PositionValue(Transform target) : AnimatedValue(target)
{
    public override Vector4 Get() => new(target.LocalPosition, 0);
    public override void Set(Vector4 value)
    {
        var position = value.AsVector3();
        if (target.LocalPosition != position) target.LocalPosition = position;
    }
}

internal sealed class RotationValue(Transform target) : AnimatedValue(target)
{
    public override bool IsRotation => true;
    public override Vector4 Get() => Unsafe.BitCast<Quaternion, Vector4>(target.LocalRotation);
    public override void Set(Vector4 value)
    {
        var rotation = Unsafe.BitCast<Vector4, Quaternion>(value);
        if (target.LocalRotation != rotation) target.LocalRotation = rotation;
    }
}

internal sealed class ScaleValue(Transform target) : AnimatedValue(target)
{
    public override Vector4 Get() => new(target.LocalScale, 0);
    public override void Set(Vector4 value)
    {
        var scale = value.AsVector3();
        if (target.LocalScale != scale) target.LocalScale = scale;
    }
}

internal sealed class ActiveValue(SceneObject target) : AnimatedValue(target)
{
    public override bool IsSwitch => true;
    public override Vector4 Get() => Of(target.Active);
    public override void Set(Vector4 value) => target.Active = value.X >= 0.5f;
}

internal sealed class EnabledValue(Component target) : AnimatedValue(target)
{
    public override bool IsSwitch => true;
    public override Vector4 Get() => Of(target.Enabled);
    public override void Set(Vector4 value)
    {
        var on = value.X >= 0.5f;
        if (target.Enabled != on) target.Enabled = on;
    }
}

internal sealed class ShapeValue(IShaped target, int index) : AnimatedValue((EngineObject)target)
{
    public override Vector4 Get() => new(target.GetShape(index), 0, 0, 0);
    public override void Set(Vector4 value) => target.SetShape(index, value.X);
}

/// <summary>Any authored field of numbers, written without a detour. The component hears of it only when something changed.</summary>
internal sealed class FieldValue(Component target, FieldInfo info) : AnimatedValue(target)
{
    private static readonly ConcurrentDictionary<FieldInfo, Place> _places = new();
    private readonly Place _place = _places.GetOrAdd(info, MakePlace);

    private delegate ref byte Place(object owner);

    public override bool IsRotation => info.FieldType == typeof(Quaternion);
    public override bool IsSwitch => info.FieldType == typeof(bool);

    public static bool CanMove(Type type) => type == typeof(bool) || type == typeof(int) || Width(type) > 0;

    public override Vector4 Get()
    {
        ref var place = ref _place(target);
        if (IsSwitch) return Of(place != 0);
        if (info.FieldType == typeof(int)) return new(Unsafe.As<byte, int>(ref place), 0, 0, 0);
        var value = new Vector4();
        for (var i = 0; i < Width(info.FieldType); i++) value[i] = Unsafe.Add(ref Unsafe.As<byte, float>(ref place), i);
        return value;
    }

    public override void Set(Vector4 value)
    {
        var isNew = false;
        ref var place = ref _place(target);
        if (IsSwitch) isNew = Put(ref place, (byte)(value.X >= 0.5f ? 1 : 0));
        else if (info.FieldType == typeof(int)) isNew = Put(ref Unsafe.As<byte, int>(ref place), (int)MathF.Round(value.X));
        else for (var i = 0; i < Width(info.FieldType); i++) isNew |= Put(ref Unsafe.Add(ref Unsafe.As<byte, float>(ref place), i), value[i]);
        if (isNew) target.Guard(static c => c.OnFieldsChanged());
    }

    private static bool Put<T>(ref T place, T value) where T : struct, IEquatable<T>
    {
        if (place.Equals(value)) return false;
        place = value;
        return true;
    }

    /// <summary>How many floats in a row such a value is.</summary>
    private static int Width(Type type)
    {
        if (type == typeof(float)) return 1;
        if (type == typeof(Vector2)) return 2;
        if (type == typeof(Vector3)) return 3;
        return type == typeof(Vector4) || type == typeof(Color) || type == typeof(Quaternion) ? 4 : 0;
    }

    private static Place MakePlace(FieldInfo field)
    {
        var method = new DynamicMethod($"PlaceOf{field.Name}", typeof(byte).MakeByRefType(), [typeof(object)], typeof(FieldValue).Module, skipVisibility: true);
        var il = method.GetILGenerator();
        il.Emit(OpCodes.Ldarg_0);
        il.Emit(OpCodes.Ldflda, field);
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Place>();
    }
}
