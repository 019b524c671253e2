/*
 * Fills the grid once, when it starts, with the guests first and the free rooms after them.
 */
namespace Shopvane;

/// <summary>The rooms of the inn.</summary>
public class InnGuests : Component
{
    public Grid rooms;

    public override void Start()
    {
        var guests = HeroManager.Instance?.VisitingHeroes ?? [];
        int most = WQProtoDatabase.GetSetting("MaxKnightsAllowed");
        // With 2 guests and a setting of 4, cards 2 and 3 get null; guests above the setting still
        // get a card.
        rooms.Fill<InnHeroCard, int>(Enumerable.Range(0, Math.Max(most, guests.Count)), (card, i) => card.SetHero(guests.ElementAtOrDefault(i)));
    }
}
