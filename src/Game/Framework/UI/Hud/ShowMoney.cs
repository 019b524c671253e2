namespace Shopvane;

/// <summary>On dialogs that take money: the HUD's coins and gems stay bright above the dimmer.</summary>
public class ShowMoney : Component
{
    /// <summary>Just before the dimmer, and still behind the dialog.</summary>
    private const float Depth = 0.005f;

    public override void Start()
    {
        if (WQUIManager.Instance?.CurrentHud is not { } hud || Get<WQDialog>()?.dialogContainer is not { } container)
            return;
        Copy(GameProtoDatabase.GetSoftCostCurrencyName());
        Copy(GameProtoDatabase.GetHardCostCurrencyName());

        void Copy(string currency)
        {
            if (hud.GetHudDisplayForResourceName(currency) is not { } original)
                return;
            var copy = Instantiate(original, container, d => d.isNotOnHUD = true);
            copy.Owner.Position = original.Owner.Position;
            copy.Owner.LocalPosition = copy.Owner.LocalPosition with { Z = Depth };
            copy.SetAmount(original.Amount);
        }
    }
}
