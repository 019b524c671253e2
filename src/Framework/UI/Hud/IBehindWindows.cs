namespace Shopvane;

/// <summary>What the interface's camera shows, but windows cover: the HUDs and the market's hall.</summary>
public interface IBehindWindows;
