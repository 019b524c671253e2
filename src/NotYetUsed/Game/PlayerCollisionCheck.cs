namespace Shopvane;

/// <summary>Knows whether something stands in its object's way.</summary>
public class PlayerCollisionCheck : Component
{
    [Runtime] public bool mHitObstacle;

    public override void OnTriggerEnter(Collider other) => mHitObstacle = true;

    public override void OnTriggerExit(Collider other) => mHitObstacle = false;
}
