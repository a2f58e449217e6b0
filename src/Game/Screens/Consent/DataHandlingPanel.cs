using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Engine.Device;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Consent;

/// <summary>What the game does with data, in words that may have links: the first leads to the terms of use, others to what is said about privacy.</summary>
public sealed class DataHandlingPanel : Component
{
    [Authored] private RichTextClickLink _clickLink;

    private readonly DataHandlingEvent _dataHandlingEvent = new();

    protected override void OnEnabled() => Listen(_clickLink.OnLinkClicked, Open);

    private void Open(string address, int index)
    {
        AppManagers.Analytics.LogEvent(_dataHandlingEvent.Configure(index == 0 ? DataHandlingEvent.TermsOfUse : DataHandlingEvent.PrivacyPolicy));
        Stage.Current.Part<WebLinks>().Open(address);
    }
}
