namespace Shopvane;

/// <summary>Called when a wait was ended early. A cost of 0 means that no money was paid for it.</summary>
public delegate void FastFinishHandler(int remainingSeconds, int totalSeconds, int finishCost);
