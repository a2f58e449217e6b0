/*
 * Default value is None, so an unset status never reads as success.
 */
namespace MAVRO.Economy.Purchases;

public enum PurchaseStatus { None, InsufficientFunds, Error, Success, AlreadyPurchased, Deferred }
