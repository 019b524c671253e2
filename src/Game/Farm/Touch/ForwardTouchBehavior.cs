namespace Shopvane;

/// <summary>Hands gestures to another object too. This object's own reactions still get them.</summary>
public class ForwardTouchBehavior : WQTouchBehavior
{
    /// <summary>The name by which a missing target is looked up.</summary>
    public string gameObjectName = "";

    public SceneObject? target;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (target == null)
            target = SceneObject.FindActive(gameObjectName) ?? SceneObject.FindActive(gameObjectName + "(Clone)");
        if (target != null)
            EntityTouchController.Instance?.HandleGestureOnObject(gesture, target);
        return false;
    }
}
