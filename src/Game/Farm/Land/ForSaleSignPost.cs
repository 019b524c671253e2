namespace Shopvane;

/// <summary>The sign on a plot beside the farm. It shows the level that the plot needs, then its price, and whether the player has that much.</summary>
public class ForSaleSignPost : WQTouchBehavior
{
    public Prop picture;
    public Label text;

    /// <summary>Points to the plot that can be had first.</summary>
    public SceneObject arrow;

    /// <summary>Where the text stands on the signs. The sign with nothing but a price is the tallest.</summary>
    private static readonly Vector2 OnSaleSign = new(10f, 63f), OnOtherSigns = new(8f, 43f);

    private ProtoLandExpansion plot;
    private bool isNext, isCoinOut;

    public override void Start() => GloomVacuumController.GloomVacuumEvent += OnGloomVacuum;

    public override void OnDestroy() => GloomVacuumController.GloomVacuumEvent -= OnGloomVacuum;

    /// <summary>
    /// Hides the arrow while the player can't follow it, with the coin or something of the farm in hand, and while another arrow points to the book.
    /// </summary>
    public override void Update() =>
        arrow.Active = isNext && !isCoinOut && !ArrowQuestIcon.IsPointing && WQGameStateManager.Instance?.CurrentState is not MoveState;

    public override bool OnTap() =>
        LandExpansionManager.Instance is { } land && !land.IsPurchased(plot.id) && land.OnTapWorld(plot);

    /// <param name="expansion">The plot on which the sign stands.</param>
    /// <param name="isFirst">Whether no other plot can be had earlier.</param>
    public void SetCoinEligibleStatus(ProtoLandExpansion expansion, bool isFirst)
    {
        plot = expansion;
        var land = LandExpansionManager.Instance!;
        var isLocked = !land.IsLevelUnlocked(plot);
        picture.Sprite = isLocked ? "sign-locked" : LandExpansionManager.IsCoinUnlocked(plot) ? "sign-ready" : "sale-sign";
        text.Owner.LocalPosition = new Vector3(picture.Sprite == "sale-sign" ? OnSaleSign : OnOtherSigns, text.Owner.LocalPosition.Z);
        text.Text = isLocked ? VLoc.T2("Dialogs", "LandSign_Level", "level", plot.unlockLevel) ?? "" : $"{plot.unlockCoins:N0}";
        isNext = isFirst && land.CanExpand(plot);
    }

    private void OnGloomVacuum(bool enabled) => isCoinOut = enabled;
}
