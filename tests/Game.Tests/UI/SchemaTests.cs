/*
 * Colours a calendar widget from a schema collection written as inline markup. The collection goes
 * to the provider first, then the receiver applies a schema, and the two images below it show what
 * arrived.
 */
using MAVRO.Engine.UI;
using MAVRO.UI.Schemas;

namespace MAVRO.Game.Tests.UI;

public sealed class SchemaTests
{
    [Fact]
    public void A_widget_takes_the_colours_of_its_schema_and_hides_what_has_none()
    {
        using var ui = new UIStage();
        ui.Add("colors", """<UIColorSchemaCollection> <Groups> <CalendarWidgetColorSchemaGroup Name="Calendars"> <Schemas> <CalendarWidgetColorSchema ID="Spring"> <TopRibbonHeader BackgroundColor="#00FF00" /> <CompletedOverlay BackgroundColor="#FF000000" /> </CalendarWidgetColorSchema> </Schemas> </CalendarWidgetColorSchemaGroup> </Groups> </UIColorSchemaCollection>""");
        ui.Get<UIColorSchemaProvider>().SetSchemas(ui.Load<UIColorSchemaCollection>("colors"));
        // The default is written SPRING while the collection holds Spring, so the lookup must not
        // depend on case.
        var receiver = ui.Show("""
            <Rect Name="Widget"> <CalendarWidgetColorReceiver BackgroundLabelReceiver="#Ribbon" CompletedOverlayReceiver="#Overlay" DefaultColorSchemaID="SPRING" />
              <Rect Name="Ribbon"> <BackgroundLabelColorReceiver Background="#Ribbon" /> <Image /> </Rect> <Rect Name="Overlay"> <BackgroundLabelColorReceiver Background="#Overlay" /> <Image /> </Rect>
            </Rect>
            """).GetBelow<CalendarWidgetColorReceiver>()!;

        receiver.ApplySchema("");

        // Inactive objects are asked for too, or the hidden overlay would be missing and the
        // second index would fail.
        var images = receiver.SceneObject.GetAllBelow<Image>(inactive: true);
        Assert.Equal((new Color(0, 1, 0), true, false), (images[0].Color, images[0].SceneObject.Active, images[1].SceneObject.Active));
    }
}
