namespace Shopvane;

/// <summary>
/// A reward on its way from where it was earned to its counter. Until it arrives, it counts among the
/// "doobers". Whatever happens to its picture, it is credited exactly once.
/// </summary>
public abstract class RewardPickup : Component
{
    // The picture's size in UI units at the counter; on the way it is a little larger.
    private const float SettledSize = 32f;
    private const float FlyingSize = 38.4f;
    private const float SettleSeconds = 0.3f;

    /// <summary>The colour of texts about rewards.</summary>
    protected static readonly Color EarnedText = new(0.13f, 0.54f, 0.074f);

    private WQInventory? _dooberInventory;
    private bool isOwed;

    protected abstract string Item { get; }

    protected abstract int Count { get; }

    /// <summary>The position in its batch, from 0. Later ones are quicker and fly in a wider curve.</summary>
    protected abstract int Place { get; }

    protected virtual string DepartureReason => "dooberNormal";

    protected virtual string ArrivalReason => "dooberAnimFinished";

    protected virtual string CreditReason => ArrivalReason;

    protected Sprite Icon { get; private set; } = null!;

    /// <summary>Whether there is a counter at the end of the way.</summary>
    protected bool FliesToCounter { get; private set; }

    protected float Haste => MathF.Max(0.75f, 1f - 0.05f * Place);

    public override void OnDestroy()
    {
        // A dialog or HUD may destroy it early. When the program ends, it is still among the saved "doobers".
        if (!App.IsQuitting)
            Credit();
    }

    /// <summary>Shows the picture; false when no art kit has it.</summary>
    protected bool ShowIcon(string? spriteName, string? atlasName, bool hasStandardSize, Vector3 customSize, SceneObject? parent = null)
    {
        var ui = WQUIManager.Instance;
        if (ui == null || string.IsNullOrEmpty(spriteName) || ui.GetAtlasForSpriteName(spriteName, atlasName) == null)
            return false;
        Icon = new SceneObject("Icon", parent == null ? Owner : parent).Add<Sprite>();
        Icon.SetSprite(spriteName, preferredAtlasName: atlasName);
        if (customSize != Vector3.Zero)
            Icon.Owner.LocalScale = customSize;
        else if (hasStandardSize)
            Icon.FitInto(ui.DooberSize);
        return true;
    }

    /// <summary>Gives the reward at once, or notes it as being on its way.</summary>
    protected void Owe(bool immediately)
    {
        // Without an item, there is only a picture that flies.
        if (Item.Length == 0)
            return;
        if (immediately)
        {
            InventoryHelper.Currency?.Add(Item, Count, "dooberImmediate");
            return;
        }
        isOwed = true;
        _dooberInventory = InventoryHelper.Doobers;
        _dooberInventory.Alive()?.Add(Item, Count, DepartureReason);
    }

    protected void Credit()
    {
        if (!isOwed)
            return;
        isOwed = false;
        InventoryHelper.Currency?.Add(Item, Count, CreditReason);
        _dooberInventory.Alive()?.Remove(Item, Count, ArrivalReason);
    }

    protected static void AddEffect(string name, SceneObject parent, Vector3 position)
    {
        if (WQParticleEffectManager.Instance?.GetPrefab(name) is not { } template)
            return;
        var effect = Instantiate(template, parent);
        (effect.LocalPosition, effect.LocalRotation) = (position, Quaternion.Identity);
    }

    /// <summary>
    /// The place of the item's counter on the first HUD that has one, else of the building that stores the item, else the corner of the screen.
    /// </summary>
    protected Vector3 FindDestination(params ReadOnlySpan<WQHud?> huds)
    {
        foreach (var hud in huds)
        {
            var display = hud == null ? null : hud.GetHudDisplayForResourceName(Item);
            if (display == null || display.DooberAnchor == null)
                continue;
            FliesToCounter = true;
            return OnOwnScreen(display.DooberAnchor);
        }
        var store = WQDooberTarget.GetDooberTargetForItem(Item);
        // The barn is out of sight while the player is in the market.
        return store != null && Camera.Showing(store.Layer) != null
            ? OnOwnScreen(store)
            : Camera.Showing(Owner.Layer)!.ViewportToWorld(new Vector3(0f, 1f, 0f));
    }

    /// <summary>Where an object is seen on the screen, even if another camera shows it than the pickup.</summary>
    protected Vector3 OnOwnScreen(SceneObject target)
    {
        var (own, other) = (Camera.Showing(Owner.Layer), Camera.Showing(target.Layer));
        return own == null || other == null || own == other ? target.Position : own.ViewportToWorld(other.WorldToViewport(target.Position));
    }

    /// <summary>Flies in a curve to the destination, a little larger on the way; there the picture shrinks and fades.</summary>
    protected Sequence Fly(Vector3 destination, float pause, float seconds, Ease ease = Ease.InExpo)
    {
        var icon = Icon.Owner;
        var (from, to) = (icon.Position, destination with { Z = icon.Position.Z });
        var bend = Vector3.Lerp(new Vector3(to.X, from.Y, from.Z), new Vector3(from.X, to.Y, from.Z), MathF.Min(0.45f, 0.25f + 0.025f * Place));
        var way = new Sequence(icon).Wait(pause);
        way.Insert(pause, Tween.Scale(icon, SizeOf(FlyingSize), seconds * Haste).With(ease));
        way.Insert(pause, Tween.Path(icon, [Owner.ToLocal(bend), Owner.ToLocal(to)], seconds * Haste).With(ease).Then(OnReachHudReadout));
        way.Append(Tween.Scale(icon, SizeOf(SettledSize), SettleSeconds));
        way.Insert(pause + seconds, Tween.Alpha(Owner.GetOrAdd<Panel>(), 0f, SettleSeconds));
        return way.Then(OnCollectAnimationComplete);
    }

    protected Tween Pop(float factor) => Tween.Scale(Icon.Owner, Icon.Owner.LocalScale * factor, 0.1f).With(Ease.InOutElastic);

    /// <summary>A text such as "+3 coins" or "-1 coin".</summary>
    protected static string AmountText(string item, int amount)
    {
        var thing = VLoc.TK("Item", item + "_name", "", Math.Abs(amount));
        return VLoc.T2("App", amount < 0 ? "doober_negative" : "doober_positive", ["count", $"{amount:N0}", "thing", thing]) ?? "";
    }

    protected string AmountText() => AmountText(Item, Count);

    protected virtual void OnReachHudReadout() => Credit();

    protected virtual void OnCollectAnimationComplete()
    {
        if (FliesToCounter)
            WQDoober.RaiseDooberToHUDTweenComplete(Item);
        Remove();
    }

    /// <summary>Destroys the pickup, and the marker in the world that it followed.</summary>
    protected void Remove()
    {
        var follower = Get<WQUIFollowTarget>();
        if (follower != null)
            Destroy(follower.Target);
        Destroy(Owner);
    }

    private Vector3 SizeOf(float longerSide)
    {
        var size = Icon.Owner.LocalScale;
        return (size * (longerSide / MathF.Max(size.X, size.Y))) with { Z = 1f };
    }
}
