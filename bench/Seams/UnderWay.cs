using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>
/// What can be under way. Each method begins something as players do, yields while something else comes between and a day passes, and then
/// checks that it has ended well. It yields what it adds to the farm. Everything else is checked by <see cref="SeamPair"/>.
/// </summary>
internal static partial class UnderWay
{
    public static IReadOnlyDictionary<string, Func<Hands, IEnumerable<string>>> All { get; } = new OrderedDictionary<string, Func<Hands, IEnumerable<string>>>
    {
        ["a sale"] = Sale,
        ["a star's visit"] = Star,
        ["a rush hour"] = RushHour,
        ["a shelf's upgrade"] = ShelfUpgrade,
        ["a bigger hall"] = Hall,
        ["goods ordered"] = Order,
        ["the robot at work"] = Robot,

        ["a crop"] = Crop,
        ["a job in a workshop"] = Job,
        ["a building site"] = Site,
        ["a thing in the hand"] = InHand,
        ["new land with its goats"] = Land,
        ["a chest"] = Chest,
        ["the money tree"] = MoneyTree,

        ["a hired hand on the way"] = Hire,
        ["a helper on the way"] = Helper,
        ["an exploration"] = Exploration,
        ["a prized animal being groomed"] = Grooming,

        ["an order"] = Offer,
        ["a merchant's visit"] = Salesman,
        ["a lot at the stall"] = Lot,
        ["a ship at sea"] = Ship,
        ["a truck to the back field"] = Truck,

        ["a gift"] = Gift,
        ["a letter"] = Letter,
        ["an invitation"] = Invitation,
        ["a red packet"] = RedPacket,
        ["a purchase"] = Purchase,
        ["a draw"] = Draw,
        ["a family's task"] = FamilyTask,
        ["an alliance's request"] = AllianceRequest,

        ["an event with points"] = Points,
        ["a prize that was won"] = WonPrize,

        ["a lesson"] = Lesson,
        ["a quest's step"] = Quest,
        ["a thing to be collected"] = Goal,
    };
}
