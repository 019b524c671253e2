/*
 * Delegate types for events that report items by id; ItemIdsHandler's set may be null.
 */
namespace Shopvane;

public delegate void ItemIdHandler(string itemId);

public delegate void ItemIdHandlerWithCurrency(string itemId, string finishCurrency);

public delegate void ItemIdEventHandler(string id, string eventId);

public delegate void ItemIdsHandler(HashSet<string>? itemIds);
