using System.Globalization;

using Shopvane.Engine;

namespace Shopvane.LocalServices;

public sealed class ValleyFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("message TYPE CONTENT",
            "a neighbour or the game writes to the inbox, as in \"message 3 Tobi|12|5|240\"",
            static words => LocalGameLogic.Tell(Valley.Friends.Last().Id, byte.Parse(words[0], CultureInfo.InvariantCulture), string.Join(' ', words[1..]))),
        new("square entrance|animal|raffle|packet|family",
            "somebody makes an entrance or has a small animal to show, sends a red packet, or asks about families",
            static words => ActOnSquare(words[0])),
    ];

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<ValleyBook>();
        managers.Add<LocalStoreFront>();
        managers.Add<FamilyBook>();
        managers.Add<StallBook>();
        managers.Add<CargoBook>();
        managers.Add<BackFieldBook>();
        managers.Add<ValleyAlliances>();
        managers.Add<ValleyChat>();
        managers.Add<ValleyInbox>();
    }

    private static void ActOnSquare(string deed)
    {
        if (deed == "packet")
            ValleyChat.GivePacket(Valley.Friends.Last());
        else if (deed == "raffle")
            ValleyChat.Announce(SquareNews.DescribeWinner(Valley.Friends.Last().Name, 500));
        else if (deed == "entrance")
            ValleyChat.ComeIn(Valley.Friends.Last());
        else if (deed == "animal")
            ValleyChat.ShowAnimal(Valley.Friends.Last());
        else if (FamilyBook.Instance!.Own is null)
            ValleyInbox.InviteIntoFamily(Clock.Today);
        else
            ValleyInbox.ApplyForFamily(Clock.Today);
    }
}
