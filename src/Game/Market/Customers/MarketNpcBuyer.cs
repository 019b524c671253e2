namespace Shopvane;

/// <summary>A customer: chooses goods, walks to their shelf, queues, pays and leaves; then waits in the pool for the next visit.</summary>
public partial class MarketNpcBuyer : Component, ICharacter
{
    /// <summary>False in a friend's market.</summary>
    [Runtime] public bool InMarket_Self = true;

    /// <summary>The friend's market; none in the own one.</summary>
    [Runtime] public SuperMarket? CurMarket;

    /// <summary>Holds the figure; turned to face the way.</summary>
    public SceneObject AvatarParent;

    /// <summary>On the floor, shown inside the hall only.</summary>
    public SceneObject? shadow;

    public SceneObject? VisableNode;
    public MarketNpcBubble? Bubble;
    public SceneObject? ClickBubble;
    public Sprite? ClickBubbldIcon;
    public MarketNpcWallet? wallet;

    [Runtime] public int gender { get; set; }
}
