namespace Shopvane;

/// <summary>The truck beside the board, shown while it isn't driving. While it is away, what is handed over waits at the roadside.</summary>
public class TruckAtBoard : Component
{
    private const float HeightOfTruckBed = 48f;

    public SceneObject[] pictures = [];
    public SceneObject goods;
    public TruckSpeech speech;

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
        var words = isOut ? "OrderCustomer_Driver_Out" : "OrderCustomer_Driver_Says";
        speech.Say(Owner, VLoc.T("Dialogs", "OrderCustomer_Driver") ?? "", VLoc.T("Dialogs", words) ?? "");
    }
}
