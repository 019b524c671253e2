namespace Shopvane.Engine;

/// <summary>
/// Shows the free places of a short list. Its children are all the places in view, and only those without a card can
/// be seen. The first child of each place is its lock. Needs a grid with the cells of the list.
/// </summary>
public class FreePlaces : Component
{
    public Grid cards = null!;

    public int count;

    /// <summary>Stands in the first free place, as a way to more cards.</summary>
    public SceneObject? more;

    private int shown, room;

    /// <summary>How many cards there can be; further places are locked.</summary>
    public int Room { get; set; } = int.MaxValue;

    public override void Awake()
    {
        while (Owner.Children.Count < count)
            Instantiate(Owner.Children[0], Owner);
    }

    public override void OnEnable() => shown = -1;

    public override void OnDisable() => more.Alive()?.Active = false;

    public override void LateUpdate()
    {
        var taken = 0;
        foreach (var card in cards.Owner.Children)
            if (card.Active)
                taken++;
        if (taken == shown && Room == room)
            return;
        (shown, room) = (taken, Room);
        for (var i = 0; i < count; i++)
        {
            Owner.Children[i].Active = i >= taken;
            Owner.Children[i].Children[0].Active = i >= Room;
        }
        if (more == null)
            return;
        more.Active = taken < Math.Min(count, Room);
        if (more.Active)
            more.Position = Owner.Children[taken].Position;
    }
}
