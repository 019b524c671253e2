namespace Shopvane;

/// <summary>A builder's first day: off the truck, and to the barn.</summary>
public partial class BuildingHero
{
    /// <summary>The way from the truck to the barn.</summary>
    public PathWayContoller PathToBarnObj;

    /// <summary>The name of the figure that sits in the truck, and the clip with which it gets off.</summary>
    public string Truck_Tobo = "", Action_CarUpdown = "";

    private SceneObject? trucktobo;
    private bool isWalkingToBarn;

    public bool isCarLetOff { get; private set; }

    public bool isBarnWalkEnd { get; private set; }

    private void GetOff()
    {
        isCarLetOff = isWalkingToBarn = false;
        trucktobo = GameActionUtils.FindObjectByName(Truck_Tobo);
        if (trucktobo == null)
            return;
        setRenderVisible(false);
        trucktobo.Get<Animation>()?.Play(Action_CarUpdown);
    }

    private void Arrive()
    {
        if (isWalkingToBarn)
        {
            if (!PathToBarnObj.isWayMoveOver)
                return;
            isBarnWalkEnd = true;
            setState(States.State_Idle);
            return;
        }
        if (trucktobo != null)
        {
            if (trucktobo.Get<Animation>()?.IsPlaying() == true)
                return;
            Owner.Position = trucktobo.Position;
            trucktobo.Active = false;
            setRenderVisible(!WQGameManager.VisitMode);
        }
        isCarLetOff = isWalkingToBarn = true;
        PlayAnimation(Action_Walk);
        PathToBarnObj.StartWay();
    }
}
