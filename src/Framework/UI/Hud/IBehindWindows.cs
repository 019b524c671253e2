namespace Shopvane;

/// <summary>Marks what the interface's camera shows, but windows cover: the HUDs and the market's hall.</summary>
public interface IBehindWindows;
