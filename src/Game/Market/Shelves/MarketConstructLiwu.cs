namespace Shopvane;

/// <summary>A gift that stands where a bigger market has its new shelf. A tap unwraps it.</summary>
public class MarketConstructLiwu : Component
{
    private const float FadePerSecond = 10f;

    public float MaxScaleRate = 1.15f;
    public float MinScaleRate = 0.85f;

    /// <summary>How much the gift grows or shrinks in a sixtieth of a second, in UI units.</summary>
    public float PerframeChangeScale = 1f;

    /// <summary>The shelf inside the gift.</summary>
    public MarketShelf constructHuojia;
    public Sprite box;

    private Vector3 InitialLocalscale;
    private bool IsExtrusion = true;
    private bool Isclick;

    public override void Awake() => InitialLocalscale = box.Owner.LocalScale;

    public override void Update()
    {
        if (Isclick)
            Unwrap();
        else
            Breathe();
    }

    [Callable]
    public void OnClick() => Onclickliwu();

    public void Onclickliwu()
    {
        if (Isclick)
            return;
        box.Owner.LocalScale = InitialLocalscale;
        Isclick = true;
    }

    /// <summary>Lets the gift swell and shrink, as if something wanted to get out.</summary>
    private void Breathe()
    {
        var o = box.Owner;
        var change = PerframeChangeScale * Clock.Sixtieths * (IsExtrusion ? -1f : 1f);
        o.LocalScale += new Vector3(change, -change, 0f);
        if (o.LocalScale.X <= InitialLocalscale.X * MinScaleRate)
            IsExtrusion = false;
        else if (o.LocalScale.X >= InitialLocalscale.X * MaxScaleRate)
            IsExtrusion = true;
    }

    private void Unwrap()
    {
        box.color = box.color.WithAlpha(box.color.A - FadePerSecond * Clock.Delta);
        if (box.color.A > 0f)
            return;
        Isclick = false;
        constructHuojia.Owner.Active = true;
        if (SuperMarket.Instance != null && !SuperMarket.Instance.shelfList.Contains(constructHuojia))
            SuperMarket.Instance.shelfList.Add(constructHuojia);
        if (constructHuojia.shanXingPos != null)
            MarketHud.AddUpgradeEffect2Shelf(constructHuojia.shanXingPos, constructHuojia);
        Owner.Active = false;
    }
}
