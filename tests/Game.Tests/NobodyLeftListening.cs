using System.Collections;
using System.Reflection;
using MAVRO.Events;
using Xunit.Sdk;

[assembly: MAVRO.Game.Tests.NobodyLeftListening]

namespace MAVRO.Game.Tests;

/// <summary>The bus outlives every test. Managers stay on it, as in the game; objects and powers of a scene that is gone don't.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class NobodyLeftListeningAttribute : BeforeAfterTestAttribute
{
    private static readonly List<IList> _listeners = [.. typeof(EventProvider).GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => ListOf(field.GetValue(null))).OfType<IList>()];

    public override void After(MethodInfo methodUnderTest)
    {
        foreach (var list in _listeners)
            for (var i = list.Count - 1; i >= 0; i--)
                if (((Delegate)list[i]!).Target is EngineObject) list.RemoveAt(i);
    }

    private static IList? ListOf(object? bus)
    {
        for (var type = bus?.GetType(); type != null; type = type.BaseType)
            if (type.GetField("_listeners", BindingFlags.Instance | BindingFlags.NonPublic) is { } field) return (IList?)field.GetValue(bus);
        return null;
    }
}
