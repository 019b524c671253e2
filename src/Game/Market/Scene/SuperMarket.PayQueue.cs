namespace Shopvane;

/// <summary>The queue at the till, and the purses above it.</summary>
public partial class SuperMarket
{
    /// <summary>The yaw of customers who queue, so that they look at the cashier.</summary>
    private const float QueueFacing = 270f;

    /// <summary>The direction in which the queue grows from the till.</summary>
    private static readonly Vector3 QueueDirection = Vector3.UnitX;

    /// <summary>The step from one line of the queue to the next, so that the people behind can be seen between those in front.</summary>
    private static readonly Vector3 QueueTurn = new(20f, 46f, 0f);

    private readonly List<MarketNpcBuyer> buyersPayQueue = [];
    private readonly List<MarketNpcWallet> walletsPool = [];

    /// <summary>How many customers the queue has room for. It turns back once; a third line would stand in the aisle.</summary>
    internal int QueuePlaces => 2 * queueLength;

    /// <summary>Whether one more customer can join the queue. Those on their way to it count, too.</summary>
    public bool HasRoomInPayQueue()
    {
        var taken = buyersPayQueue.Count;
        foreach (var buyer in buyersPool)
            if (buyer.cur_State is BuyerPay)
                taken++;
        return taken < QueuePlaces;
    }

    public void PushNpcInPayQueue(MarketNpcBuyer buyer) => buyersPayQueue.Add(buyer);

    /// <summary>The place of a customer who has just joined the queue.</summary>
    public Vector3 ComputePositionInQueue(MarketNpcBuyer buyer) => buyersPayQueue.Count == 1
        ? buyer.Owner.LocalPosition
        : PlaceInQueue(buyersPayQueue.IndexOf(buyer));

    /// <summary>The end of the queue, behind those who will be there sooner.</summary>
    /// <param name="comer">The customer who wants to join.</param>
    /// <param name="register">Where the first customer of the queue stands.</param>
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

    /// <summary>Takes the first customer out of the queue, and lets all others move up.</summary>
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

    /// <summary>A purse that isn't in use; null when there is none.</summary>
    public static MarketNpcWallet? GetOneWllet() => Instance!.walletsPool.Find(static w => !w.Owner.Active);

    public static void PushOneWllet(MarketNpcWallet wallet) => Instance!.walletsPool.Add(wallet);

    /// <summary>The yaw of somebody in the queue, who looks towards the next place.</summary>
    public float FacingInQueue(MarketNpcBuyer buyer) => IsWayBack(buyersPayQueue.IndexOf(buyer)) ? 360f - QueueFacing : QueueFacing;

    internal Vector3 PlaceInQueue(int index, Vector3 register)
    {
        var (line, place) = Math.DivRem(index, queueLength);
        if (IsWayBack(index))
            place = queueLength - 1 - place;
        return register + QueueDirection * (MarketConst.cashierQueueSpacing * place) + QueueTurn * line;
    }

    private bool IsWayBack(int index) => index / queueLength % 2 == 1;

    private Vector3 PlaceInQueue(int index) => PlaceInQueue(index, buyersPayQueue[0].PlaceOf(buyersPayQueue[0].targetPoint!));

    /// <summary>Removes customers who no longer exist from the head of the queue, as they would hold up the others.</summary>
    private void DropTheGone()
    {
        while (buyersPayQueue.Count > 0 && buyersPayQueue[0] == null)
            buyersPayQueue.RemoveAt(0);
    }
}
