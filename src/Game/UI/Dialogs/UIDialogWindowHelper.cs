/*
 * Looks up common button texts by putting the entry behind a shared prefix, so "ok" asks for
 * "ui.common.ok". Nothing is kept here: each read asks the localization again.
 */
using MAVRO.App;

namespace MAVRO.UI.Dialogs;

/// <summary>The usual words on buttons.</summary>
public static class UIDialogWindowHelper
{
    public static string DefaultOKText => Text("ok");
    public static string DefaultCancelText => Text("cancel");
    public static string DefaultYesText => Text("yes");
    public static string DefaultNoText => Text("no");
    public static string DefaultLeaveText => Text("leave");
    public static string DefaultStayText => Text("stay");

    private static string Text(string entry) => AppManagers.Localization.GetString("ui.common." + entry);
}
