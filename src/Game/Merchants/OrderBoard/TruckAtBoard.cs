namespace Shopvane;

/// <summary>The truck beside the board, shown while it isn't driving. While it is away, what is handed over waits at the roadside.</summary>
public class TruckAtBoard : Component
{
    /// <summary>How much lower the goods lie on the road than on the truck.</summary>
    private const float Unloaded = 48f;

    public SceneObject[] pictures = [];
    public SceneObject goods;
    public Label speech;

    private bool isOut;

    public override void Update()
    {
        var isDriving = MoveTruckIns.GetInstance()?.truckstate == MoveTruckIns.TruckState.OutRoad;
        if (isDriving == isOut)
            return;
        isOut = isDriving;
        foreach (var picture in pictures)
            picture.Active = !isOut;
        goods.LocalPosition += new Vector3(0f, isOut ? -Unloaded : Unloaded, 0f);
        speech.Key = isOut ? "Dialogs:OrderCustomer_Driver_Out" : "Dialogs:OrderCustomer_Driver_Says";
    }
}
