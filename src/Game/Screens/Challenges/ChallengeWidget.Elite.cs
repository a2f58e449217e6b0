/*
 * Adds the elite round to the top of the prize line, and nothing if the challenge has none.
 * RefreshUI calls ShowElite after it has placed the daily tiers, and CleanPrevious destroys what
 * _eliteWidgets lists. A participant sees the elite tiers at once; others get an expander, which
 * OnEnterEliteTiers fills and opens when the header reports that they have entered.
 */
using MAVRO.App;
using MAVRO.Challenges;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.Screens.Challenges;

/// <summary>Above the prizes of the day: those for the best.</summary>
public partial class ChallengeWidget
{
    [Authored] private Column _contentLayoutGroup;

    /// <summary>Above the topmost prize.</summary>
    [Authored] private int _paddingWithElite, _paddingWithoutElite = 64;
    [Authored] private EliteChallengeTierWidget _eliteTierWidgetTemplate;
    [Authored] private EliteChallengeHeaderWidget _eliteHeaderWidgetTemplate;
    [Authored] private EliteChallengeExpander _eliteExpanderWidgetTemplate;
    [Authored] private SceneObject _eliteDescriptionWidgetTemplate, _eliteDividerWidgetTemplate;

    /// <summary>Where the reminder hangs.</summary>
    [Authored] private Transform _eliteTooltipAnchor;

    /// <summary>
    /// In order from top to bottom, since ShowElite uses the position in this list as the sibling
    /// index.
    /// </summary>
    private readonly List<SceneObject> _eliteWidgets = [];
    private EliteChallengeExpander? _eliteExpanderWidget;
    private EliteChallengeJoinReminder? _joinReminder;

    private void ShowElite()
    {
        var elite = _challengeInstance.EliteChallenge;
        _contentLayoutGroup.Padding = _contentLayoutGroup.Padding with { W = elite == null ? _paddingWithoutElite : _paddingWithElite };
        if (elite == null) return;
        var header = _eliteHeaderWidgetTemplate.Copy(_contentRoot);
        header.Initialize(_challengeInstance, OnEnterEliteTiers);
        _eliteWidgets.Add(header.SceneObject);
        // Here the tiers become rows of the line itself. In the other case only their number is
        // given to the expander, and they are made on entering.
        if (elite.Participating) AddEliteTiers(_contentRoot, _eliteWidgets);
        else
        {
            _eliteExpanderWidget = _eliteExpanderWidgetTemplate.Copy(_contentRoot);
            _eliteExpanderWidget.Setup(elite.RewardTiers.Count, _scrollSnapping);
            _eliteWidgets.Add(_eliteExpanderWidget.SceneObject);
        }
        _eliteWidgets.Add(_eliteDividerWidgetTemplate.Copy(_contentRoot));
        // New copies have to be moved ahead of the daily tiers, which are already in the root.
        // Counting up from 0 gives header, then tiers or expander, then divider.
        for (var i = 0; i < _eliteWidgets.Count; i++) _eliteWidgets[i].SetSiblingIndex(i);
        if (AppManagers.Challenges.GetEliteChallengeStatus(_challengeInstance) != EliteChallengeStatus.Eligible) return;
        // The reminder is added once and kept across rebuilds; only its setup is repeated.
        _joinReminder ??= SceneObject.Add<EliteChallengeJoinReminder>();
        _joinReminder.Setup(_challengeInstance, _scrollSnapping, _eliteTooltipAnchor, TooltipContainer);
    }

    /// <summary>The prizes of the elite round, the highest on top.</summary>
    private void AddEliteTiers(SceneObject root, List<SceneObject> into)
    {
        into.Add(_eliteDescriptionWidgetTemplate.Copy(root));
        var tiers = _challengeInstance.EliteChallenge!.RewardTiers;
        // Runs backwards so that the highest tier is added first, while i still passes each tier's
        // own index.
        for (var i = tiers.Count - 1; i >= 0; i--)
        {
            var widget = _eliteTierWidgetTemplate.Copy(root);
            widget.Initialize(_challengeInstance, tiers[i], callback: null, i, TooltipContainer);
            into.Add(widget.SceneObject);
        }
    }

    /// <summary>They appear where the player is looking.</summary>
    private void OnEnterEliteTiers()
    {
        // The list is thrown away on purpose: these rows lie under the expander's root and go when
        // the expander is destroyed. The expander exists only if the player hadn't joined when the
        // line was built.
        AddEliteTiers(_eliteExpanderWidget!.Root, []);
        _eliteExpanderWidget.Expand();
    }
}
