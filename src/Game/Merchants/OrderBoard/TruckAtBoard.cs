namespace Shopvane;

/// <summary>The truck beside the board, shown while it isn't driving. While it is away, what is handed over waits at the roadside.</summary>
public class TruckAtBoard : Component
{
    private const float HeightOfTruckBed = 48f;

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
        goods.LocalPosition += new Vector3(0f, isOut ? -HeightOfTruckBed : HeightOfTruckBed, 0f);
        speech.Key = isOut ? "Dialogs:OrderCustomer_Driver_Out" : "Dialogs:OrderCustomer_Driver_Says";
    }
}
