namespace Shopvane;

/// <summary>The last step of what does not begin anew.</summary>
public class ObjectInfiniteWaitStage : ObjectStage
{
    public override string saveName => "InfiniteIdle";

    public override bool OnTap() => false;
}
