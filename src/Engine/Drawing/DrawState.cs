using System.Numerics;

namespace Shopvane.Engine;

/// <summary>What groups, cameras and the window do to a renderer, apart from its place.</summary>
internal readonly record struct DrawState(Color Shade, ColorEffect Effect, (Vector2 Min, Vector2 Max) Clip, Vector2 HalfScreen);
