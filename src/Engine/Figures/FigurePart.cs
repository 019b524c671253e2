using System.Numerics;

namespace Shopvane.Engine;

/// <summary>The size of a part's picture and the point in it that sits on the joint, from the top left.</summary>
internal readonly record struct FigurePart(Vector2 Size, Vector2 Pivot);
