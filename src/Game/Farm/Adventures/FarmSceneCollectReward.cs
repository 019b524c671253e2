namespace Shopvane;

/// <summary>A find in its bubble: it leaps out, bobs in its place, and flies to its counter when it is tapped or swept over.</summary>
public class FarmSceneCollectReward : Component
{
    private const float UpSeconds = 0.25f, DownSeconds = 0.75f, FlySeconds = 0.5f, WordsSeconds = 1f, WordsRise = 64f, Reach = 60f;

    private static readonly Vector3 Mouth = new(0f, -190f, 0f);

    public Sprite Icon;
    public Label Amount;

    /// <summary>Names the find while it flies off.</summary>
    public Label flyOff;

    public SceneObject bubble;

    private string item = "";
    private int amount;

    /// <summary>Whether the find has reached its place in the window.</summary>
    public bool ReadyToCollect { get; private set; }

    /// <summary>Whether the find was tapped. <see cref="Collected"/> follows when it has reached its counter.</summary>
    public bool IsTaken { get; private set; }

    public bool Collected { get; private set; }

    /// <summary>Where the find flies, if not to its counter.</summary>
    [Runtime] public SceneObject? DooberTarget { get; set; }

    public void Setup(string itemName, int count, Vector3 target, float delay)
    {
        (item, amount) = (itemName, count);
        Icon.SetSpriteToFit(ItemManager.Instance!.GetItem(itemName)!.icon);
        Amount.Text = count > 0 ? $"×{LocaleFormatter.formatNumber(count)}" : "";
        (Owner.LocalPosition, Owner.LocalScale) = (Mouth, new Vector3(0.1f));
        new Sequence(Owner)
            .Insert(delay, Tween.Position(Owner, new Vector3(target.X / 2f, 86f, 0f), UpSeconds).With(Ease.OutQuad))
            .Insert(delay, Tween.Scale(Owner, Vector3.One, UpSeconds + DownSeconds).With(Ease.OutQuad))
            .Insert(delay + UpSeconds, Tween.Position(Owner, target, DownSeconds).With(Ease.InOutQuad))
            .Then(() => ReadyToCollect = true);
        WQDoober.RaiseDooberDropped(item);
    }

    public override void Update()
    {
        if (ReadyToCollect && !IsTaken && Pointer.IsDown && Pointer.PlaceIn(Owner) is { } finger && new Vector2(finger.X, finger.Y).Length() < Reach)
            OnTapReward();
    }

    [Callable]
    public void OnTapReward()
    {
        if (IsTaken || !ReadyToCollect)
            return;
        IsTaken = true;
        bubble.Active = Amount.Owner.Active = false;
        Rise();
        var thing = Icon.Owner;
        Tween.WorldPosition(thing, Goal() with { Z = thing.Position.Z }, FlySeconds).With(Ease.InQuad).Then(() =>
        {
            thing.Active = false;
            Collected = true;
            WQDoober.RaiseDooberToHUDTweenComplete(item);
        });
        WQDoober.RaiseDooberCollected(item);
    }

    private void Rise()
    {
        flyOff.Owner.Active = true;
        var thing = ItemManager.Instance!.GetItem(item)!.GetItemNameToken(amount);
        flyOff.Text = VLoc.T2("App", "doober_positive", "count", LocaleFormatter.formatNumber(amount), "thing", thing) ?? "";
        Tween.Y(flyOff.Owner, flyOff.Owner.LocalPosition.Y + WordsRise, WordsSeconds).With(Ease.Linear);
        Tween.Alpha(flyOff, 0f, WordsSeconds).With(Ease.InQuad);
    }

    private Vector3 Goal()
    {
        if (DooberTarget != null)
            return DooberTarget.Position;
        var here = Camera.Showing(Owner.Layer)!;
        return WQUIManager.Instance?.CurrentHud.Alive()?.GetHudDisplayForResourceName(item) is { } counter && Camera.Showing(counter.Owner.Layer) is { } there
            ? here.ViewportToWorld(there.WorldToViewport(counter.Owner.Position))
            : here.ViewportToWorld(new Vector3(0f, 1f, 0f));
    }
}
