namespace Shopvane;

/// <summary>One lucky machine. A draw a day is free, others cost a ticket or gems, and ten at once contain something super rare.</summary>
public class LuckDrawDialog : Component
{
    private const float ShakeSeconds = 0.6f;
    private const int TicketCost = 1, GemCost = 12, TenCost = 108;

    public LuckDrawVariant variant;

    public LuckDrawRewardItem[] examples = [];
    public Sprite ticketSprite, tenSprite;
    public Label ticketLabel, tenLabel, freeSingleRemainLable;

    /// <summary>Shown if a draw has a price, and if it is free.</summary>
    public SceneObject ticketDesc, freeDes;

    /// <summary>Shakes before each draw.</summary>
    public Animation machine;

    /// <summary>What was drawn while the machine shakes; null when it is at rest.</summary>
    private List<LuckDrawCategoryConf>? drawn;

    private bool drewTen;
    private float shakeLeft;

    /// <summary>Whether the machine still shakes. What was drawn shows after that.</summary>
    public bool IsDrawing => drawn is not null;

    private static string Ticket => GameProtoDatabase.GetRaffleCostCurrencyName();

    private static bool isSingleFree => LuckDrawDataManager.instance!.IsFree || Lessons.IsOnRails();

    private static int SecondsToFreeDraw => (int)(LuckDrawDataManager.instance!.nextFreeSingleLuckDrawTime - WQTime.CurrentUnix());

    private static (string Item, int Price) SinglePrice =>
        InventoryHelper.CountOf(Ticket) >= TicketCost ? (Ticket, TicketCost) : (InventoryHelper.HardCurrency, GemCost);

    /// <summary>Ten draws cost tickets, if the player has enough, or else gems.</summary>
    private static (string Item, int Price) TenPrice =>
        InventoryHelper.CountOf(Ticket) >= TicketCost * LuckyMachine.Ten ? (Ticket, TicketCost * LuckyMachine.Ten) : (InventoryHelper.HardCurrency, TenCost);

    public override void Start()
    {
        var prizes = LuckyMachine.Of(variant).Prizes;
        foreach (var example in examples)
            if (prizes.Where(prize => prize.classification == example.shownClass).ToList() is { Count: > 0 } ofClass)
                example.Show(Rng.Pick(ofClass));
        Update();
    }

    /// <summary>Another window may hide the machine while it shakes. It goes on when the player is back.</summary>
    public override void Update()
    {
        if (IsDrawing && (shakeLeft -= Clock.Delta) <= 0f)
            ShowBook();
        PriceTag.Show(tenSprite, tenLabel, TenPrice.Item, TenPrice.Price);
        var isFree = isSingleFree;
        freeDes.Show(isFree);
        ticketDesc.Show(!isFree);
        if (!isFree)
            PriceTag.Show(ticketSprite, ticketLabel, SinglePrice.Item, SinglePrice.Price);
        freeSingleRemainLable.Text = isFree
            ? VLoc.T("Dialogs", "Luck_FreeWaits") ?? ""
            : VLoc.T2("Dialogs", "Luck_NextFree", "time", WQTime.SecondsAsFormattedString(SecondsToFreeDraw, 2)) ?? "";
    }

    [Callable]
    public void Single()
    {
        if (IsDrawing)
            return;
        if (isSingleFree)
        {
            LuckDrawDataManager.instance!.TakeFreeDraw();
            Draw(isTen: false);
        }
        else
        {
            Pay(SinglePrice, isTen: false);
        }
    }

    [Callable]
    public void TenPump()
    {
        if (!IsDrawing)
            Pay(TenPrice, isTen: true);
    }

    [Callable]
    public void LuckyRule() => WQUIManager.Instance?.OpenCustomDialog<LuckDrawInstruction>()?.Show(LuckyMachine.Of(variant));

    private void Pay((string Item, int Price) cost, bool isTen) => LargeSum.Ask(cost.Item, cost.Price, () =>
    {
        if (!IsDrawing && InventoryHelper.Pay(cost.Item, cost.Price, "LuckDraw", "luckDraw"))
            Draw(isTen);
    });

    /// <summary>Draws, and then lets the machine shake: the player has the prizes before that.</summary>
    private void Draw(bool isTen)
    {
        (drawn, drewTen, shakeLeft) = (LuckDrawDataManager.instance!.Draw(variant, isTen), isTen, ShakeSeconds);
        WQSoundManager.Instance?.PlaySoundEvent("sndShelvesChangeFx");
        machine.Play();
    }

    private void ShowBook()
    {
        var (prizes, isTen) = (drawn!, drewTen);
        drawn = null;
        WQUIManager.Instance?.OpenCustomDialog<LuckDrawBookDialog>()?.Show(prizes, isTen ? TenPump : Single, () => isTen ? TenPrice : SinglePrice);
    }
}
