namespace Shopvane;

public delegate void ItemIdHandler(string itemId);

public delegate void ItemIdHandlerWithCurrency(string itemId, string finishCurrency);

public delegate void ItemIdEventHandler(string id, string eventId);

public delegate void ItemIdsHandler(HashSet<string>? itemIds);

public delegate void LevelUpHandler(WQLevelManager levelManager, ProtoLevel protoLevel);

/// <summary>Handlers set the flag to say whether the chunk can be seen.</summary>
public delegate void IsMapChunkVisibleHandler(string chunkId, ref bool isVisible);

/// <summary>A command of the debug server.</summary>
public delegate void DebugCall(OutputCall output, string[] args);

/// <summary>Writes the output of a debug command.</summary>
public delegate int OutputCall(string text);
