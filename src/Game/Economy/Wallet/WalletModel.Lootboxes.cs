/*
 * Counts opened boxes by id and changes the queue of unopened ones, where index 0 is the next to
 * open. Adding, moving, taking and clearing edit the list first and then call NotifyChanges.
 */
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;

namespace MAVRO.Economy.Wallet;

/// <summary>The boxes in their queue.</summary>
public sealed partial class WalletModel
{
    public int GetLootBoxesOpened(string id) => LootBoxesOpened.GetValueOrDefault(id);

    public void AddToOpenedLootBoxes(string id)
    {
        LootBoxesOpened[id] = GetLootBoxesOpened(id) + 1;
        NotifyChanges();
    }

    public void AddPendingLootBox(string id, RewardOrigin origin, bool addToFrontOfQueue)
    {
        // Priority stays 0 here, so without the front flag the box goes behind other zeros but
        // ahead of a 1.
        var item = new PendingLootboxItem { LootboxID = id, Origin = origin, AnalyticsOrigin = origin };
        if (!addToFrontOfQueue)
        {
            AddPendingLootBox(item);
            return;
        }
        LootboxQueue.UnopenedLootBoxes.Insert(0, item);
        NotifyChanges();
    }

    /// <summary>Behind those of the same priority.</summary>
    public void AddPendingLootBox(PendingLootboxItem item)
    {
        // OrderBy is stable, so the appended box lands behind its equals: 0, 1, 2 and a new 1 give
        // 0, 1, new 1, 2. The result is a new list, so a reference fetched earlier no longer
        // follows the queue.
        LootboxQueue.UnopenedLootBoxes = [.. LootboxQueue.UnopenedLootBoxes.Append(item).OrderBy(box => box.Priority)];
        NotifyChanges();
    }

    public PendingLootboxItem? PeekNextPendingLootBox() => LootboxQueue.UnopenedLootBoxes.FirstOrDefault();

    /// <summary>If there is one of that kind, it is opened next.</summary>
    public void BringToFront(string? id)
    {
        var boxes = LootboxQueue.UnopenedLootBoxes;
        var place = boxes.FindIndex(box => box?.LootboxID == id);
        // -1 means that none was found, 0 that it is in front already: nothing to move or to
        // notify.
        if (place <= 0) return;
        var box = boxes[place];
        boxes.RemoveAt(place);
        boxes.Insert(0, box);
        NotifyChanges();
    }

    public PendingLootboxItem? DequeueLootBox()
    {
        if (PeekNextPendingLootBox() is not { } next) return null;
        LootboxQueue.UnopenedLootBoxes.RemoveAt(0);
        NotifyChanges();
        return next;
    }

    public void ClearLootBoxQueue()
    {
        LootboxQueue.UnopenedLootBoxes.Clear();
        NotifyChanges();
    }

    /// <summary>Boxes that the game data doesn't know any more. Saved with the next change.</summary>
    public void CleanInvalidLootboxes()
    {
        var known = GameDataManager.Instance.LootBoxes;
        LootboxQueue.UnopenedLootBoxes.RemoveAll(box => known?.GetLootBoxData(box?.LootboxID) == null);
    }
}
