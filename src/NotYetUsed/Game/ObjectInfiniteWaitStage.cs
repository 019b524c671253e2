namespace Shopvane;

/// <summary>The last stage of something that doesn't begin anew.</summary>
public class ObjectInfiniteWaitStage : ObjectStage
{
    public override string saveName => "InfiniteIdle";

    public override bool OnTap() => false;
}
