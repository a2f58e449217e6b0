using System.Xml.Linq;

namespace MAVRO.Engine.Authoring;

public sealed partial class ContentLibrary
{
    private static readonly XNamespace _xs = "http://www.w3.org/2001/XMLSchema";

    /// <summary>Describes all classes to text editors, which then complete and check content while it is typed.</summary>
    public XElement Schema()
    {
        var free = Notations.Keys.Append("Copy").ToList(); // what may stand in these, only the loader can tell
        var classes = _classes.Where(entry => !entry.Value.IsAbstract).ToList();
        var parts = classes.Where(entry => typeof(Component).IsAssignableFrom(entry.Value)).Select(entry => entry.Key).Concat(free);
        return new XElement(_xs + "schema", new XAttribute(XNamespace.Xmlns + "xs", _xs),
            new XElement(_xs + "group", new XAttribute("name", "parts"), new XElement(_xs + "choice", parts.Select(name => Tag("element", "ref", name)))),
            free.Select(name => Element(name, Tag("any", "processContents", "lax"), Tag("anyAttribute", "processContents", "skip"))),
            classes.Select(entry => Describe(entry.Key, entry.Value)));
    }

    private static XElement Describe(string name, Type type)
    {
        var isObject = typeof(Transform).IsAssignableFrom(type);
        var fields = Fields(type).ToList();
        if (isObject) fields.AddRange([.. Fields(typeof(SceneObject)), Field("Name", typeof(string)), Field("In", typeof(string))]);
        if (typeof(DataAsset).IsAssignableFrom(type)) fields.Add(Field("Name", typeof(string)));
        return Element(name, isObject ? Tag("group", "ref", "parts") : Tag("any", "processContents", "lax"), fields);
    }

    private static XElement Element(string name, XElement child, object attributes)
    {
        child.Add(new XAttribute("minOccurs", 0), new XAttribute("maxOccurs", "unbounded"));
        var body = new XElement(_xs + "complexType", new XAttribute("mixed", true), new XElement(_xs + "sequence", child), attributes);
        return new XElement(_xs + "element", new XAttribute("name", name), body);
    }

    private static IEnumerable<XElement> Fields(Type type) => ClassPlan.Of(type).Fields.Select(field => Field(field.Key, field.Value.FieldType));

    private static XElement Field(string name, Type type) => new(_xs + "attribute", new XAttribute("name", name),
        type.IsEnum && !type.IsDefined(typeof(FlagsAttribute), false)
            ? new XElement(_xs + "simpleType", new XElement(_xs + "restriction", new XAttribute("base", "xs:string"),
                Enum.GetNames(type).Select(value => Tag("enumeration", "value", value))))
            : new XAttribute("type", type == typeof(bool) ? "xs:boolean" : type == typeof(float) ? "xs:float" : type == typeof(int) ? "xs:int" : "xs:string"));

    private static XElement Tag(string name, string attribute, string value) => new(_xs + name, new XAttribute(attribute, value));
}
