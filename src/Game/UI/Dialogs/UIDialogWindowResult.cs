/*
 * Names the two answers; Positive, being zero, is the default.
 */
namespace MAVRO.UI.Dialogs;

public enum UIDialogWindowResult { Positive, Negative }
