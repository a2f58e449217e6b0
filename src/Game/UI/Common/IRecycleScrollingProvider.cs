/*
 * Answers a recycling list by item index: count, parent and template make the slots, and
 * BuildElement later fills an element with its item.
 */
namespace MAVRO.UI.Common;

/// <summary>Knows the items of a recycling list.</summary>
public interface IRecycleScrollingProvider
{
    int GetNumberOfChildren(UIRecycleScrolling list);
    Transform? GetElementParent(UIRecycleScrolling list, int index);
    UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index);
    void BuildElement(UIRecycleScrollingElement element, int index);
}
