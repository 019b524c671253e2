namespace Shopvane;

/// <summary>On dialogs that take money: the HUD's coins and gems stay bright above the dimmer.</summary>
public class ShowMoney : Component
{
    /// <summary>Just before the dimmer, and still behind the dialog.</summary>
    private const float Depth = 0.005f;

    private readonly List<(SceneObject Original, SceneObject Copy)> pills = [];

    public override void Start()
    {
        if (WQUIManager.Instance?.CurrentHud is not { } hud || Get<WQDialog>()?.dialogContainer.Alive() is not { } container)
            return;
        Copy(GameProtoDatabase.GetSoftCostCurrencyName());
        Copy(GameProtoDatabase.GetHardCostCurrencyName());
        LateUpdate();

        void Copy(string currency)
        {
            if (hud.GetHudDisplayForResourceName(currency) is not { } original)
                return;
            var copy = Instantiate(original, container, d => d.isNotOnHUD = true);
            UIHelper.MoveToLayer(copy.Owner, container.Layer);
            copy.SetAmount(original.Amount);
            copy.SetDisplayAmount(currency, original.Total, 0);
            pills.Add((original.Owner, copy.Owner));
        }
    }

    /// <summary>The window's shape may change, and with it the dialog's size and the HUD's places.</summary>
    public override void LateUpdate()
    {
        foreach (var (original, copy) in pills)
        {
            if (original == null)
                continue;
            copy.Position = original.Position;
            copy.WorldScale = original.WorldScale;
            // The farm's HUD stands before a camera of its own.
            if (original.Layer != copy.Layer && Camera.Showing(original.Layer) is { } from && Camera.Showing(copy.Layer) is { } to)
            {
                copy.Position = to.ViewportToWorld(from.WorldToViewport(original.Position));
                copy.WorldScale *= to.size / from.size;
            }
            copy.LocalPosition = copy.LocalPosition with { Z = Depth };
        }
    }
}
