/*
 * Spawns a dot for each page and colours them by the current page, where -1 marks none. Assigning
 * CurrentPage repaints the dots on a change, while a drag blends two of them through
 * AnimatePageTransition without changing the page. Clicks are only passed on with the page number;
 * the widget itself doesn't move the mark.
 */
using MAVRO.UI.Common;

namespace MAVRO.UI.Widgets;

/// <summary>A row of dots below pages.</summary>
public sealed class PaginationWidget : Component
{
    public enum HideMode { Disable, Deselect }

    private const int None = -1;

    [Authored] private UIElementSpawner _uiElementSpawner;
    [Authored] private PageIndicator _indicatorTemplate;
    [Authored] private HideMode _hideMode;

    private readonly List<PageIndicator> _pages = [];
    private int _currentPage;

    public event Action<int>? OnPageIndicatorClicked;
    public Action<PageIndicator, int>? OnPageIndicatorBuilt { get; set; }

    /// <summary>-1: no dot is marked.</summary>
    public int CurrentPage
    {
        get => _currentPage;
        set
        {
            if (_currentPage == value) return;
            _currentPage = value;
            Refresh();
        }
    }

    /// <summary>Adds to the dots that are there.</summary>
    public void SetData(int pageCount, int currentPage)
    {
        CurrentPage = currentPage;
        for (var i = 0; i < pageCount; i++)
        {
            var (page, dot) = (i, _uiElementSpawner.Spawn(_indicatorTemplate));
            dot.OnClicked += () => OnPageIndicatorClicked.Raise(page);
            OnPageIndicatorBuilt?.Invoke(dot, page);
            _pages.Add(dot);
        }
        // The setter above ran before the new dots existed, and skips an unchanged page, so they
        // are painted here.
        Refresh();
    }

    public void Refresh()
    {
        for (var i = 0; i < _pages.Count; i++)
        {
            if (_currentPage == None) _pages[i].SetNoPageSelected();
            else _pages[i].SetCurrent(i == _currentPage);
        }
    }

    public void Show()
    {
        // After a Deselect hide nothing happens here: the mark returns when CurrentPage is set.
        if (_hideMode == HideMode.Disable) SceneObject.Active = true;
    }

    public void Hide()
    {
        if (_hideMode == HideMode.Disable) SceneObject.Active = false;
        else CurrentPage = None;
    }

    /// <param name="delta">How far a drag has come, towards the next page if above zero.</param>
    public void AnimatePageTransition(float delta, bool cycle)
    {
        if (_currentPage == None || _pages.Count == 0) return;
        _pages[_currentPage].AnimateDeselect(MathF.Abs(delta));
        var target = _currentPage + (delta < 0 ? -1 : 1);
        if (!cycle && (target < 0 || target >= _pages.Count)) return;
        // Adding the count wraps below zero: from page 0 of 5, a drag back gives -1, then 4.
        _pages[(target + _pages.Count) % _pages.Count].AnimateSelect(MathF.Abs(delta));
    }
}
