namespace Shopvane;

/// <summary>Points at a merchant's offer until it is sold, and at the merchant again whenever the dialog is closed before.</summary>
public class MerchantForceInteraction(WQProtoAction data) : WQProtoActionController(data)
{
    private MerchantDialog? dialog;
    private MerchantOfferCell? wanted;
    private string merchantId = "";

    public override void Update()
    {
        if (dialog != null)
            return;
        dialog = WQUIManager.Instance?.GetOpenDialogs().Select(static open => open.Get<MerchantDialog>()).FirstOrDefault(static open => open != null);
        if (dialog == null)
        {
            if (merchantId.Length > 0)
                BouncyArrow.AttachArrow(MerchantBehavior.GetInstanceById(merchantId).Alive()?.Owner, ArrowDirection.Down, 0f, 0f);
            merchantId = "";
            return;
        }
        if (Data.param2 is { } line)
            dialog.ShowCharacterWithSpeechBubble(line);
        wanted = dialog.FTUEForceOfferCellInteraction(Data.param1 ?? "", Data.param3 == "arrowLeft" ? ArrowDirection.Left : ArrowDirection.Right);
        if (wanted == null)
        {
            ForceComplete();
            return;
        }
        merchantId = wanted.MerchantId;
        wanted.Sold += OnSold;
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (wanted != null)
            wanted.Sold -= OnSold;
        dialog.Alive()?.LockOffers(false);
    }

    private void OnSold(MerchantOfferCell cell) => ForceComplete();
}
