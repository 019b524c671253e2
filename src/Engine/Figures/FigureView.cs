namespace Shopvane.Engine;

/// <summary>The side from which a figure is seen; side figures face left and are mirrored for right.</summary>
public enum FigureView
{
    Side,
    Front,
    Back,
}
