namespace Shopvane.Engine;

/// <summary>The small immediate-mode surface for developers' overlays.</summary>
public sealed class Gui;
