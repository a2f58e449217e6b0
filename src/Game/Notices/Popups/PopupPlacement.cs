namespace MAVRO.Notices.Popups;

/// <summary>When a popup may come up by itself: before an advert, after one, or at the end of a run.</summary>
[Flags]
public enum PopupPlacement { None = 0, Pre = 1, Post = 2, EndRun = 4 }
