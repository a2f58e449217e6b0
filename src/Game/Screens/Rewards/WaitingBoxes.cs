using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Rewards;

/// <summary>The next of the boxes to come, and how many there are. Gone with the last.</summary>
public sealed class WaitingBoxes : Component
{
    [Authored] private Image _next;
    [Authored] private Label _count;

    /// <param name="besides">Boxes at the front of the queue that are on the screen already.</param>
    public void Refresh(bool isAnyoneComing, int besides)
    {
        var waiting = AppManagers.Profiles.Current.Wallet.LootboxQueue.UnopenedLootBoxes.Skip(besides).ToList();
        SceneObject.Active = isAnyoneComing && waiting.Count > 0;
        if (!SceneObject.Active) return;
        _count.Text = waiting.Count.ToString(CultureInfo.InvariantCulture);
        var next = GameDataManager.Instance.LootBoxes?.GetLootBoxData(waiting[0].LootboxID);
        _next.Sprite = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>()?.GetLootBoxIcon(next?.VisualId) ?? _next.Sprite;
    }
}
