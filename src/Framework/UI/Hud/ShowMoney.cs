namespace Shopvane;

/// <summary>For dialogs that take money: the HUD's coins and gems stay bright above the dimmed background.</summary>
public class ShowMoney : Component
{
    /// <summary>Just in front of the dimmer, but still behind the dialog.</summary>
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

    /// <summary>Done each frame, because the window's shape can change, and with it the dialog's size and the places on the HUD.</summary>
    public override void LateUpdate()
    {
        foreach (var (original, copy) in pills)
        {
            if (original == null)
                continue;
            copy.Position = original.Position;
            copy.WorldScale = original.WorldScale;
            // The farm's HUD has a camera of its own.
            if (original.Layer != copy.Layer && Camera.Showing(original.Layer) is { } from && Camera.Showing(copy.Layer) is { } to)
            {
                copy.Position = to.ViewportToWorld(from.WorldToViewport(original.Position));
                copy.WorldScale *= to.size / from.size;
            }
            copy.LocalPosition = copy.LocalPosition with { Z = Depth };
        }
    }
}
