namespace Shopvane;

/// <summary>Somebody who walks between the street and the hall, where the lights are always on and shine through the door.</summary>
public sealed class InAndOut : OpenSky
{
    /// <summary>Where the light of the hall begins to fall on people in front of it, and where they are fully in it.</summary>
    private const float FirstLight = -60f, FullLight = 10f, BesideWalls = 50f;

    private SuperMarket? market;

    public override Color Shade => Color.Lerp(base.Shade, Color.White, LightOfHall(Owner.LocalPosition));

    public override void Start() => market = GetInParents<SuperMarket>();

    /// <summary>How much light of the hall falls on a place, from 0 on the street to 1 in the hall.</summary>
    private float LightOfHall(Vector3 place) => market.Alive()?.walls is not { } walls ? 1f :
        Maths.Clamp01((place.Y - FirstLight) / (FullLight - FirstLight))
        * Maths.Clamp01(1f + (place.X - walls.X) / BesideWalls) * Maths.Clamp01(1f + (walls.Y - place.X) / BesideWalls);
}
