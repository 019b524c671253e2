namespace Shopvane;

/// <summary>The queue at the till, and the purses above it.</summary>
public partial class SuperMarket
{
    private readonly List<MarketNpcBuyer> buyersPayQueue = [];
    private readonly List<MarketNpcWallet> walletsPool = [];

    /// <summary>The queue winds once; a third line would stand in the aisle.</summary>
    internal int QueuePlaces => 2 * queueLength;

    /// <summary>Those on their way to the queue have their places, too.</summary>
    public bool HasRoomInPayQueue()
    {
        var taken = buyersPayQueue.Count;
        foreach (var buyer in buyersPool)
            if (buyer.cur_State is BuyerPay)
                taken++;
        return taken < QueuePlaces;
    }

    public void PushNpcInPayQueue(MarketNpcBuyer buyer) => buyersPayQueue.Add(buyer);

    /// <summary>Where a customer stands who has just joined.</summary>
    public Vector3 ComputePositionInQueue(MarketNpcBuyer buyer) => buyersPayQueue.Count == 1
        ? buyer.Owner.LocalPosition
        : PlaceInQueue(buyersPayQueue.IndexOf(buyer));

    /// <summary>The end of the queue, behind those who will be there sooner.</summary>
    /// <param name="comer">Whoever wants to join.</param>
    /// <param name="register">Where the first one stands.</param>
    public Vector3 EndOfPayQueue(MarketNpcBuyer comer, Vector3 register)
    {
        var end = PlaceInQueue(buyersPayQueue.Count, register);
        var sooner = 0;
        foreach (var other in buyersPool)
            if (other.cur_State is BuyerPay { IsNearQueue: true } && WayOf(other) < WayOf(comer))
                sooner++;
        return PlaceInQueue(buyersPayQueue.Count + sooner, register);

        float WayOf(MarketNpcBuyer buyer) => (end - buyer.Owner.LocalPosition).LengthSquared();
    }

    public bool canPayFromPayQueue(MarketNpcBuyer buyer)
    {
        DropTheGone();
        return buyersPayQueue.Count == 0 || ReferenceEquals(buyersPayQueue[0], buyer);
    }

    /// <summary>The first one leaves and all others move up.</summary>
    public MarketNpcBuyer? PopNpcFromPayQueue()
    {
        DropTheGone();
        if (buyersPayQueue.Count == 0)
            return null;
        RepositionPayQueue();
        var first = buyersPayQueue[0];
        buyersPayQueue.RemoveAt(0);
        return first;
    }

    public void RepositionPayQueue()
    {
        for (var i = 1; i < buyersPayQueue.Count; i++)
            if (buyersPayQueue[i].cur_State is BuyerPayQueue queueing)
                queueing.queueTargetPosition = PlaceInQueue(i - 1);
    }

    /// <summary>A purse that nobody uses.</summary>
    public static MarketNpcWallet? GetOneWllet() => Instance!.walletsPool.Find(static w => !w.Owner.Active);

    public static void PushOneWllet(MarketNpcWallet wallet) => Instance!.walletsPool.Add(wallet);

    /// <summary>How somebody in the queue looks: towards the place ahead.</summary>
    public float FacingInQueue(MarketNpcBuyer buyer) => IsWayBack(buyersPayQueue.IndexOf(buyer)) ? 360f - queueFacing : queueFacing;

    private bool IsWayBack(int index) => index / queueLength % 2 == 1;

    private Vector3 PlaceInQueue(int index) => PlaceInQueue(index, buyersPayQueue[0].PlaceOf(buyersPayQueue[0].targetPoint!));

    internal Vector3 PlaceInQueue(int index, Vector3 register)
    {
        var (line, place) = Math.DivRem(index, queueLength);
        if (IsWayBack(index))
            place = queueLength - 1 - place;
        return register + queueDirection * (MarketConst.cashierQueueSpacing * place) + queueTurn * line;
    }

    /// <summary>Whoever vanished must not hold up the others.</summary>
    private void DropTheGone()
    {
        while (buyersPayQueue.Count > 0 && buyersPayQueue[0] == null)
            buyersPayQueue.RemoveAt(0);
    }
}
