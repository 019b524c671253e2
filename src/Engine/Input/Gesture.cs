using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A movement of fingers over the world.</summary>
/// <param name="Kind">Which movement, and which part of it.</param>
/// <param name="Position">In pixels from the lower left corner; between the fingers of a pinch.</param>
/// <param name="Start">Where the first finger came down.</param>
/// <param name="Delta">How far it moved since the last event, in pixels.</param>
/// <param name="Gap">The distance between the fingers of a pinch, in pixels.</param>
/// <param name="GapDelta">How much the gap changed.</param>
/// <param name="Widget">The widget or world object with a collider under the finger, if any.</param>
public readonly record struct Gesture(
    GestureKind Kind, Vector2 Position, Vector2 Start = default, Vector2 Delta = default, float Gap = 0f, float GapDelta = 0f, SceneObject? Widget = null);
