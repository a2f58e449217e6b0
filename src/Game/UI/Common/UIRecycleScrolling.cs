/*
 * Shows a long list with few elements by moving them between slots that reserve the room of the
 * items. NotifyNewData asks the provider for the count and makes the slots; a late update then
 * runs the layout if slots are new and calls UpdateRecycleScrolling, which frees slots outside the
 * safe zone and fills those inside. Slots and elements come from one pool owned by the list. The
 * index of a slot is the index of its item, on which the calls to the provider rely. A provider
 * must be set before NotifyNewData has an effect.
 */
using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.UI.Common;

/// <summary>
/// OnScroll updates after the scroll view has moved, OnLateUpdate in each late update, and Manual
/// after NotifyNewData with a mark or by a direct call of UpdateRecycleScrolling.
/// </summary>
public enum UIRecycleScrollingUpdateMode { OnScroll, OnLateUpdate, Manual }

/// <summary>A list of any length: every item has a cheap slot of its size, and only those in sight hold one of the few elements, which wander from slot to slot.</summary>
public sealed class UIRecycleScrolling : Component
{
    /// <summary>Numbers the pools of all lists.</summary>
    public static int StaticPoolCount { get; set; } = int.MinValue;

    [Authored] private ScrollView? _scrollRect;
    [Authored] private UIRecycleScrollingUpdateMode _updateMode;
    [Authored] private Rect? _safeZoneRectTransform;
    [Authored] private bool _doSimpleSafeZoneCheck = true, _ignoreSafeZone;
    [Authored] private UIRecycleScrollingSlot _scrollingSlotTemplate;

    /// <summary>
    /// Null marks an item without a slot. The gap stays in the list so that later indexes still
    /// match the provider's.
    /// </summary>
    private readonly List<UIRecycleScrollingSlot?> _recycleScrollingSlots = [];
    private readonly Vector3[] _reusableCornersArray = new Vector3[4];
    private IRecycleScrollingProvider? _provider;
    private InstancePool? _recycleSlotPool;
    private Area _safeZoneWorldRect, _reusableSlotRect;
    private bool _isDirty, _hasNewSlots;

    /// <summary>One for each item, none where an item has no element.</summary>
    public IReadOnlyList<UIRecycleScrollingSlot?> RecycleScrollingSlots => _recycleScrollingSlots;

    public void SetProvider(IRecycleScrollingProvider provider) => _provider = provider;

    /// <summary>Asks anew how many items there are. The slots are there when it returns, the elements come with the next late update.</summary>
    public void NotifyNewData(bool markDirty)
    {
        if (_provider == null)
        {
            EngineLog.Warning("[UIRecycleScrolling] No Provider Set");
            return;
        }
        MakePool();
        // Keeps a mark that is already set, so passing false does not cancel an update that is
        // due.
        _isDirty |= markDirty;
        var count = _provider.GetNumberOfChildren(this);
        // The same count keeps the slots: 50 items to 50 are rebuilt in place, while 50 to 51
        // drops the slots and makes 51. Gaps count too, so after RemoveSpecificSlot a provider
        // that reports one item less causes a full rebuild.
        if (count == _recycleScrollingSlots.Count)
        {
            NotifyDataReordered();
            return;
        }
        CleanupElements(cleanUpSlots: true);
        for (var i = 0; i < count; i++) _recycleScrollingSlots.Add(MakeSlot(i));
        _hasNewSlots = true;
    }

    /// <summary>As many items as before, in another order or of other kinds.</summary>
    public void NotifyDataReordered()
    {
        for (var i = 0; i < _recycleScrollingSlots.Count; i++)
        {
            if (_recycleScrollingSlots[i] is not { } slot) continue;
            var template = _provider!.GetElementTemplate(this, i);
            // An element of the same template can show the new item as it is. With another
            // template the slot takes over the new size, and a filled one swaps its element.
            if (template == slot.ElementTemplate)
            {
                if (slot.IsFilled) Build(slot.Element!, i);
                continue;
            }
            slot.ElementTemplate = template;
            if (template?.LayoutElement is { } layout) slot.LayoutElement.CopyLayout(layout);
            if (!slot.IsFilled) continue;
            Free(slot, reparent: true);
            // Fill asks for the template again and leaves the slot empty if there is none.
            Fill(slot, i);
        }
    }

    public void RefreshElements()
    {
        for (var i = 0; i < _recycleScrollingSlots.Count; i++)
            if (_recycleScrollingSlots[i] is { IsFilled: true } slot) Build(slot.Element!, i);
    }

    public void CleanupElements(bool cleanUpSlots)
    {
        foreach (var slot in _recycleScrollingSlots)
        {
            if (!slot.IsAlive()) continue;
            // Elements go before their slot, because Free still works on the slot. When slots
            // stay, they are left empty for a later update to fill.
            Free(slot, cleanUpSlots);
            if (cleanUpSlots) Despawn(slot.Transform, reparent: true);
        }
        if (cleanUpSlots) _recycleScrollingSlots.Clear();
    }

    /// <summary>The indexes of the others stay.</summary>
    public void RemoveSpecificSlot(int index)
    {
        // A gap is passed over, but an index outside the list throws.
        if (_recycleScrollingSlots[index] is not { } slot) return;
        Free(slot, reparent: true);
        Despawn(slot.Transform, reparent: true);
        _recycleScrollingSlots[index] = null;
    }

    /// <summary>Takes the elements out of the slots that left the view, then fills those that entered it.</summary>
    public void UpdateRecycleScrolling()
    {
        if (_provider == null) return;
        // Cleared before the work, so that a mark set while elements are being built survives to
        // the next late update.
        _isDirty = false;
        if (_safeZoneRectTransform.IsAlive()) _safeZoneRectTransform.GetWorldRectNoAlloc(_reusableCornersArray, ref _safeZoneWorldRect);
        // Freeing comes first so that the pool can hand the same elements to the slots filled
        // below. In the other order it would need elements for both the old and the new view.
        for (var i = _recycleScrollingSlots.Count - 1; i >= 0; i--)
            if (_recycleScrollingSlots[i] is { IsFilled: true } slot && !IsInZone(slot)) Free(slot, reparent: false);
        for (var i = 0; i < _recycleScrollingSlots.Count; i++)
            if (_recycleScrollingSlots[i] is { IsFilled: false } slot && IsInZone(slot)) Fill(slot, i);
    }

    protected override void OnCreated()
    {
        _scrollRect ??= SceneObject.Get<ScrollView>();
        MakePool();
    }

    protected override void OnEnabled()
    {
        if (_scrollRect.IsAlive()) _scrollRect.ValueChanged += HandleScrolled;
    }

    protected override void OnDisabled()
    {
        if (_scrollRect.IsAlive()) _scrollRect.ValueChanged -= HandleScrolled;
    }

    protected override void OnLateUpdate()
    {
        // Without a scroll view no scrolling would be heard, so the list falls back to updating
        // each time.
        if (_updateMode == UIRecycleScrollingUpdateMode.OnScroll && !_scrollRect.IsAlive()) _updateMode = UIRecycleScrollingUpdateMode.OnLateUpdate;
        if (_updateMode != UIRecycleScrollingUpdateMode.OnLateUpdate && !_isDirty) return;
        if (_hasNewSlots) LayoutPass.RunNow(_scrollRect.OrNull()?.SceneObject ?? SceneObject); // they have no place yet
        _hasNewSlots = false;
        UpdateRecycleScrolling();
    }

    private void HandleScrolled(Vector2 _) => _isDirty |= _updateMode == UIRecycleScrollingUpdateMode.OnScroll;

    private void MakePool()
    {
        // Both OnCreated and NotifyNewData come here, and whichever is first makes the pool.
        if (_recycleSlotPool.IsAlive()) return;
        var name = string.Format(CultureInfo.InvariantCulture, "UIRecycleScrolling {0}", StaticPoolCount++);
        _recycleSlotPool = PoolRegistry.Pools.Create(name, SceneObject);
    }

    private UIRecycleScrollingSlot? MakeSlot(int index)
    {
        if (_provider!.GetElementParent(this, index) is not { } parent)
        {
            EngineLog.Warning("[UIRecycleScrolling] No valid parent for element " + index);
            return null;
        }
        if (_provider.GetElementTemplate(this, index) is not { LayoutElement: { } layout } template)
        {
            EngineLog.Warning("[UIRecycleScrolling] No valid template for element " + index);
            return null;
        }
        var slot = _recycleSlotPool!.Spawn(_scrollingSlotTemplate, parent)!;
        slot.Name = "RecycleSlot - Item " + index;
        ((Rect)slot.Transform).AnchoredPosition3D = Vector3.Zero; // the pool put it somewhere
        slot.ElementTemplate = template;
        slot.LayoutElement.CopyLayout(layout);
        return slot;
    }

    private bool IsInZone(UIRecycleScrollingSlot slot)
    {
        if (_ignoreSafeZone || !_safeZoneRectTransform.IsAlive()) return true;
        // The simple check looks at the slot's position alone. With a zone that ends at y 100, a
        // slot placed at 105 that reaches down to 85 is out here, but in by the overlap check
        // below.
        if (_doSimpleSafeZoneCheck) return _safeZoneWorldRect.Contains(new(slot.Transform.Position.X, slot.Transform.Position.Y));
        ((Rect)slot.Transform).GetWorldRectNoAlloc(_reusableCornersArray, ref _reusableSlotRect);
        return !_reusableSlotRect.Cut(_safeZoneWorldRect).IsEmpty;
    }

    private void Fill(UIRecycleScrollingSlot slot, int index)
    {
        if (_provider!.GetElementTemplate(this, index) is not { } template) return;
        slot.LayoutElement.Enabled = false;
        var element = _recycleSlotPool!.Spawn(template, slot.Transform)!;
        var rect = (Rect)element.Transform;
        // An element from the pool may still be laid out as in its last use, so it is stretched
        // over the slot anew.
        rect.Anchors = Anchors.Fill;
        rect.SetOffsets(Vector2.Zero, Vector2.Zero);
        rect.AnchoredPosition3D = Vector3.Zero;
        // The flag belongs to the element and not to the slot, so a reused element skips this step
        // and goes straight to Build.
        if (!element.IsInitialized)
        {
            element.InitializeElement();
            element.IsInitialized = true;
        }
        Build(element, index);
        slot.LayoutElement.Enabled = true;
        element.SceneObject.Active = true;
        // Set last, so IsFilled is still false while the provider builds, and a RefreshElements
        // call from there passes this slot over.
        slot.Element = element;
    }

    /// <summary>One item that can't be shown must not keep the others from it: some come from the backend.</summary>
    private void Build(UIRecycleScrollingElement element, int index)
    {
        // After a failure the element stays in its slot, so scrolling does not retry the item
        // until the slot has been freed and filled again.
        try { _provider!.BuildElement(element, index); }
        catch (Exception e) { Stage.Current.Failed(element, e); }
    }

    private void Free(UIRecycleScrollingSlot slot, bool reparent)
    {
        if (slot.Element.OrNull() is not { } element) return;
        slot.LayoutElement.Enabled = false;
        // Runs while the element is still in its slot, before the pool takes it back.
        element.CleanupElement();
        slot.LayoutElement.Enabled = true;
        Despawn(element.Transform, reparent);
        slot.Element = null;
    }

    /// <summary>What leaves its parent leaves the layout with it.</summary>
    private void Despawn(Transform instance, bool reparent)
    {
        _recycleSlotPool!.Despawn(instance);
        if (reparent) instance.SceneObject.SetParent(SceneObject);
    }
}
