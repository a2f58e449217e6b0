/*
 * Tells HoverboardLoader which template to load; the value's name becomes part of the asset id.
 */
namespace MAVRO.Presentation.Boards;

public enum BoardPurpose { Menu, Run, Thumbnail }
