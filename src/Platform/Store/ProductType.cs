/*
 * Sorts products by what confirming leaves: LocalStore keeps no receipt of a Consumable.
 */
namespace MAVRO.Platform.Store;

public enum ProductType { Consumable, NonConsumable, Subscription }
