using System.Numerics;

namespace Shopvane.Engine;

/// <summary>What a renderer's look depends on apart from its place: groups, camera and window.</summary>
internal readonly record struct DrawState(Color Shade, ColorEffect Effect, (Vector2 Min, Vector2 Max) Clip, Vector2 HalfScreen);
