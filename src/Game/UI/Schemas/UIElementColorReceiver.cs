/*
 * Carries colours from schemas into the graphics of a widget. An ID is resolved through the
 * UIManager to a schema, SchemaColorReceiver checks its class and hands it to Paint, and there a
 * subclass deals out the colours with the static helpers. BlockColorReceiver does the same for a
 * ColorData block, which one receiver can pass to another through ApplyReceiverData. The Apply
 * methods of the base do nothing, so a receiver ignores the kinds of data it does not override.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;
using MAVRO.UI.Root;

namespace MAVRO.UI.Schemas;

/// <summary>Knows which parts of a widget take which colour of a schema. A colour that is clear hides its part, and nothing shows it again.</summary>
public abstract class UIElementColorReceiver : Component
{
    [Authored] private string _defaultColorSchemaID = "";
    [Authored] private int _defaultColorSchemaIndex;

    private string _activeColorSchemaID = "";

    public string DefaultColorSchemaId { get => _defaultColorSchemaID; set => _defaultColorSchemaID = value; }
    public int ChoiceIndex { get => _defaultColorSchemaIndex; set => _defaultColorSchemaIndex = value; }

    protected static Log Log => AppLegacyLoggers.Instance.UI;

    /// <param name="schemaId">Empty: the default one.</param>
    public virtual void ApplySchema(string? schemaId) { }
    public virtual void ApplySchema(UIColorSchema? schema) { }
    public virtual void ApplyColorData(ColorData? data) { }
    public virtual void ApplyStateColorData(StateColorData[] data, SkinState currentState) { }

    protected T? GetSchema<T>(string? id) where T : UIColorSchema
    {
        _activeColorSchemaID = string.IsNullOrEmpty(id) ? _defaultColorSchemaID : id;
        // Null without a UIManager or its schemas; SchemaColorReceiver then treats it like a
        // schema of the wrong class.
        return UIManager.Instance?.Schemas?.Get<T>(_activeColorSchemaID);
    }

    protected static void ApplyColor(Graphic? graphic, Color color)
    {
        if (!graphic.IsAlive()) return;
        // Only an alpha of exactly 0 hides, and it switches off the whole scene object; the
        // faintest other alpha is painted.
        if (color.A == 0) graphic.SceneObject.Active = false;
        else graphic.Color = color;
    }

    protected static void ApplyColor(SquareRepeatImageEffect? effect, Color color)
    {
        if (!effect.IsAlive()) return;
        if (color.A == 0)
        {
            effect.SceneObject.Active = false;
            return;
        }
        effect.Color = color;
        effect.MarkDirty();
    }

    protected static void ApplyColors(IEnumerable<Graphic>? graphics, Color color)
    {
        foreach (var graphic in graphics ?? []) ApplyColor(graphic, color);
    }

    protected static void ApplySprite(Image? image, Sprite? sprite)
    {
        // A missing sprite keeps the one already there, so a schema may leave it out.
        if (image.IsAlive() && sprite != null) image.Sprite = sprite;
    }

    protected static void ApplyGradients(GradientImageEffect? effect, Color top, Color bottom)
    {
        if (!effect.IsAlive()) return;
        // The bottom colour goes first here, the reverse of this method's own order; passing them
        // straight through would turn the gradient over.
        effect.ApplyColors(bottom, top);
        effect.MarkDirty();
    }

    protected static void ApplyFontStyle(Label? label, LabelFontData? font)
    {
        if (font != null) ApplyFontStyle(label, font.TextColor, font.FontMaterial);
    }

    protected static void ApplyFontStyle(Label? label, Color color, LetterStyle? style)
    {
        if (!label.IsAlive()) return;
        ApplyColor(label, color);
        // Without a style the label keeps its own and only the colour changes.
        if (style != null) label.Style = style;
    }

    protected static void ApplyReceiverData(UIElementColorReceiver? receiver, ColorData? data)
    {
        if (receiver.IsAlive() && data != null) receiver.ApplyColorData(data);
        else Log.Warning("Color received or colorData is NULL! Schema won't be applied");
    }
}

/// <summary>Takes a schema of one class.</summary>
public abstract class SchemaColorReceiver<T> : UIElementColorReceiver where T : UIColorSchema
{
    /// <summary>
    /// The schema last applied, set before Paint runs. A schema of another class resets it to null,
    /// though the colours already painted stay.
    /// </summary>
    protected T? _schema;

    /// <summary>None: a wrong schema is passed over in silence.</summary>
    protected virtual string? Complaint => "Attempt to apply a color schema not valid";

    /// <summary>
    /// An ID that finds nothing goes on as null, so the complaint is logged in one place for both
    /// ways in.
    /// </summary>
    public override void ApplySchema(string? schemaId) => ApplySchema(GetSchema<T>(schemaId));

    public override void ApplySchema(UIColorSchema? schema)
    {
        _schema = schema as T;
        if (_schema != null) Paint(_schema);
        else if (Complaint != null) Log.Warning(Complaint);
    }

    protected abstract void Paint(T schema);
}

/// <summary>Takes a block of colours of one class.</summary>
public abstract class BlockColorReceiver<T> : UIElementColorReceiver where T : ColorData
{
    protected T? _data;

    /// <summary>
    /// Silent unless a subclass gives a text, unlike SchemaColorReceiver, which complains by
    /// default.
    /// </summary>
    protected virtual string? Complaint => null;

    public override void ApplyColorData(ColorData? data)
    {
        _data = data as T;
        if (_data != null) Paint(_data);
        else if (Complaint != null) Log.Warning(Complaint);
    }

    protected abstract void Paint(T data);
}
