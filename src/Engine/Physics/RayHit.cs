/*
 * Holds one hit as Rays.All builds it: collider, distance and point.
 */
using System.Numerics;

namespace Shopvane.Engine;

public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point);
