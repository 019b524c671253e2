namespace Shopvane;

/// <summary>The sea chart: harbours to sail to, and what they sell.</summary>
public class SeaChartDialog : TradeBuyPanel_New
{
    private const float SailSeconds = 0.7f, StepLength = 34f;

    public SeaPort[] ports = [];
    public SceneObject boat, panel;
    public Label title, levelLabel;
    public Sprite face;

    /// <summary>The parent of the marks along the way. The first one is their template.</summary>
    public SceneObject way;

    private Vector3? home;
    private SeaPort? at;
    private int sailing;

    protected override TradeMarket Market => SeafarerManager.Instance!;

    protected override string RefreshText => "Trade_NewHarbours";

    protected override string NobodyText => "Trade_NoHarbour";

    /// <summary>Sends the boat to a harbour at once, even if it is still on its way to another one.</summary>
    public void SailTo(SeaPort port, SellerOffers seller)
    {
        at.Alive()?.ring.Active = false;
        at = port;
        port.ring.Active = panel.Active = true;
        (title.Text, levelLabel.Text) = (GameText.Of("harbour_of", seller.name), GameText.Of("level_of", seller.level));
        IconManager.PopulateFriendHead(seller.Friend, face);
        rows.Fill<TradeBuyOfferCell_New, SeafarerOffer>(seller.offers, (cell, offer) => cell.Setup(offer, OfferTab));
        rows.GetInParents<DraggablePanel>()?.ResetPosition();
        StartRoutine(Sail(port.Owner.LocalPosition + new Vector3(-92f, -34f, 0f), ++sailing));
    }

    [Callable]
    public void OnCargo()
    {
        WQUIManager.CloseDialog(Owner);
        SeafarerManager.PopSellDialog();
    }

    protected override bool Fill(List<SellerOffers> sellers)
    {
        home ??= boat.LocalPosition;
        boat.LocalPosition = home.Value;
        sailing++;
        DrawWay(home.Value);
        panel.Active = false;
        foreach (var (i, port) in ports.Index())
        {
            if (i < sellers.Count)
                port.Show(this, sellers[i]);
            else
                port.Owner.Active = false;
        }
        return sellers.Count > 0;
    }

    private IEnumerator Sail(Vector3 goal, int way)
    {
        WQEngineNotifications.RaiseSound("sndShipDepart");
        DrawWay(goal);
        var from = boat.LocalPosition;
        for (var part = 0f; part < 1f && way == sailing; part += Clock.Delta / SailSeconds)
        {
            var bend = new Vector3((from.X + goal.X) / 2f, goal.Y, goal.Z);
            boat.LocalPosition = Curve(from, bend, goal, part * part * (3f - 2f * part)) with { Z = from.Z };
            yield return null;
        }
        if (way == sailing)
            boat.LocalPosition = goal with { Z = from.Z };
    }

    /// <summary>Marks the way from home to the harbour.</summary>
    private void DrawWay(Vector3 goal)
    {
        var signs = way.Children;
        signs[0].Active = false;
        while (signs.Count > 1)
            DestroyNow(signs[^1]);
        var (start, bend) = (home!.Value, new Vector3((home.Value.X + goal.X) / 2f, goal.Y, 0f));
        var length = Vector3.Distance(start, goal);
        for (var passed = StepLength; passed < length - StepLength; passed += StepLength)
        {
            var (here, next) = (Curve(start, bend, goal, passed / length), Curve(start, bend, goal, (passed + 1f) / length));
            var sign = Instantiate(signs[0], way);
            sign.Active = true;
            sign.LocalPosition = here with { Z = 0f };
            sign.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(next.Y - here.Y, next.X - here.X));
        }
    }

    private static Vector3 Curve(Vector3 from, Vector3 bend, Vector3 to, float part) =>
        Vector3.Lerp(Vector3.Lerp(from, bend, part), Vector3.Lerp(bend, to, part), part);
}
