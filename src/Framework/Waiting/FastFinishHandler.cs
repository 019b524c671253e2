namespace Shopvane;

/// <summary>A wait was ended at once; a price of 0 means that something else than money did it.</summary>
public delegate void FastFinishHandler(int remainingSeconds, int totalSeconds, int finishCost);
