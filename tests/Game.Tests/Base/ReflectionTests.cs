/*
 * Checks the reflection helpers on a small family of types, a generic base and one class closed
 * over string. The same pair serves for listing fields, for finding kinship through generic types
 * and for finding a type again from its stored name. The last test covers the text that
 * ToStringObject builds from named members.
 */
using System.Reflection;
using MAVRO.Base.Reflection;

namespace MAVRO.Game.Tests.Base;

public class ReflectionTests
{
    private abstract class Shelf<T>
    {
        public int Width;
        protected int Depth;
    }

    private sealed class Books : Shelf<string>
    {
        public int Count;
    }

    [Fact]
    public void FieldsComeBaseFirstAndOnce()
    {
        // Width and Depth are inherited and would turn up again if Books were simply asked for its
        // fields too; Depth is protected and needs NonPublic.
        var fields = ReflectionWrapper.GetFieldsForTree(typeof(Books), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        Assert.Equal(["Width", "Depth", "Count"], fields.Select(field => field.Name));
    }

    [Fact]
    public void KinshipIsFoundThroughGenericTypes()
    {
        // DerivesFrom doesn't count interfaces. GetInterface does, but wants the open definition
        // and throws on a closed one such as IList<int>.
        Assert.False(ReflectionWrapper.DerivesFrom(typeof(List<int>), typeof(IList<>)));
        Assert.Equal(typeof(IList<int>), ReflectionWrapper.GetInterface(typeof(List<int>), typeof(IList<>)));
        Assert.Throws<ArgumentException>(() => ReflectionWrapper.GetInterface(typeof(List<int>), typeof(IList<int>)));
        Assert.True(ReflectionWrapper.DerivesFrom(typeof(Books), typeof(Books)));
        Assert.Equal([typeof(Books)], SubTypeReflector.GetSubTypes(typeof(Shelf<>)));
        Assert.Equal([typeof(Books)], ReflectionUtils.GetAllDerivedTypes(AppDomain.CurrentDomain, typeof(Shelf<string>), false, "MAVRO.Game"));
        // The call itself passes; the wrong argument is noticed when Any starts the enumeration.
        var lazy = ReflectionWrapper.GetTypesWithAttribute(typeof(int));
        Assert.Throws<ArgumentException>(() => lazy.Any());
    }

    [Fact]
    public void TypesAreFoundAgainByName()
    {
        // The full name is enough to find the type, although the assembly name is wrong.
        var stored = new SerializableSystemType(null, typeof(Books).FullName, "elsewhere");
        Assert.Equal(typeof(Books), stored.SystemType);
        Assert.True(stored == new SerializableSystemType(typeof(Books)));
        var gone = new SerializableSystemType("Gone", "MAVRO.Gone", null);
        Assert.Equal((null, "MAVRO.Gone"), (gone.SystemType, gone.ToString()));
    }

    [Fact]
    public void DumpsShowWhatIsMissing()
    {
        var dump = new ToStringObject(typeof(Books));
        dump.AddMember("list", new[] { 1, 2, 3 });
        dump.AddMember("name", "");
        Assert.Equal("[Books (list=1,2,3, <color=red>name=</color>)]", dump.ToString());
        // Member names are compared without regard to case, so NAME collides with name.
        Assert.Throws<ArgumentException>(() => dump.AddMember("NAME", 1));
    }
}
