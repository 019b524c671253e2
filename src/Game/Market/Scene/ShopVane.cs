namespace Shopvane;

/// <summary>The golden vane over the door of the player's shop, with the pieces found so far. Once it is complete, it turns.</summary>
public class ShopVane : Component
{
    private const float LookSeconds = 1f, WaySeconds = 0.8f, ShowSeconds = 1.2f, FlightSeconds = 0.5f, JoySeconds = 1.5f, NoticeSeconds = 3f;

    /// <summary>How large a new piece is shown before it flies to its place.</summary>
    private const float ShownSize = 190f;

    private static readonly Vector3 ShownAt = new(0f, 150f, 0f);

    /// <summary>Each piece is named after the quest whose flag brings it.</summary>
    public SceneObject[] pieces = [];

    /// <summary>The last piece of the vane. Once it is there, the animation begins to turn the vane.</summary>
    public SceneObject cockerel;
    public Animation wind;

    /// <summary>Played when a new piece reaches its place.</summary>
    public ParticleSystem sparks;

    /// <summary>Whether the player sees the vane, and the place above it where a new piece is shown.</summary>
    private bool IsInView => MarketSpringBg.IsInView(Owner.Position, Owner.Layer) && MarketSpringBg.IsInView(Owner.ToWorld(ShownAt), Owner.Layer);

    public override void Start()
    {
        if (MarketHud.isVisitMode)
            return;
        foreach (var piece in pieces)
            piece.Active = IsFound(piece);
        wind.Enabled = cockerel.Active;
        StartRoutine(PutUpNewOnes());
    }

    private static bool IsFound(SceneObject piece) => InventoryHelper.GetFlag(piece.Name + "xp") > 0;

    /// <summary>Puts up new pieces, one at a time, when the player can see it.</summary>
    private IEnumerator PutUpNewOnes()
    {
        while (true)
        {
            yield return Wait.Seconds(LookSeconds);
            var canBeSeen = MarketHud.showAllDoober && Attention.CanInterrupt && (IsInView || Attention.CanMoveView);
            if (canBeSeen && Array.Find(pieces, static piece => !piece.Active && IsFound(piece)) is { } found)
                yield return PutUp(found);
        }
    }

    private IEnumerator PutUp(SceneObject piece)
    {
        var ground = GetInParents<SuperMarket>()!.Bg!;
        // What to return to. If the vane is in view anyway, only the player moves the market.
        Vector3? view = IsInView ? null : ground.target.LocalPosition;
        if (view is not null)
            MarketSpringBg.Get(ground)!.DoAction(Owner, WaySeconds);
        FirstLook.HideBubbles(WaySeconds + ShowSeconds + FlightSeconds + JoySeconds);
        // Customers who come in meanwhile walk behind it.
        var front = Owner.GetOrAdd<Floats>();
        front.Enabled = true;
        var (place, size) = (piece.LocalPosition, piece.LocalScale);
        (piece.Position, piece.LocalScale) = (Owner.ToWorld(ShownAt), new Vector3(0.01f));
        piece.Active = true;
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        Tween.Scale(piece, new Vector3(ShownSize), WaySeconds).With(Ease.OutBack);
        yield return Wait.Seconds(WaySeconds + ShowSeconds);
        var shown = ground.target.LocalPosition;
        Tween.Position(piece, place, FlightSeconds).With(Ease.InBack);
        Tween.Scale(piece, size, FlightSeconds);
        yield return Wait.Seconds(FlightSeconds);
        wind.Enabled = cockerel.Active;
        WQEngineNotifications.RaiseSound("sndFHMastery");
        sparks.Play();
        // With its four letters, the vane already looks whole.
        var count = pieces.Count(static piece => piece.Active);
        MarketTools.ShowMarketToaster(VLoc.T2("Dialogs", "Hud_VanePieces", "count", count, "total", pieces.Length) ?? "", NoticeSeconds);
        yield return Wait.Seconds(JoySeconds);
        front.Enabled = false;
        if (view is not { } before || before == shown)
            yield break;
        // What a player has just opened may not slide away. For everything else, the player needs the shop in view again.
        while (Attention.AreHandsFull && ground.target.LocalPosition == shown)
            yield return null;
        // A player who has looked elsewhere meanwhile stays there.
        if (ground.target.LocalPosition == shown)
            MarketSpringBg.Get(ground)!.GoTo(before, WaySeconds);
    }
}
