using QX.Vdk.VLocalization;
using QXFamily;
using QXGame;
using Shopvane.LocalServices;

namespace Shopvane.NetTests;

/// <summary>
/// Servers that carry out a request, but whose answer gets lost or comes twice. Whoever asks again must have the same as if the answer had come at once, and
/// mustn't be told that it isn't possible.
/// </summary>
public sealed class LostAnswerTests(StartedGame started) : IClassFixture<StartedGame>
{
    private const int Suki = 1002, Other = 1003;
    private const string Trees = "Vandrel/Tobo?logic=Tree";

    private readonly GameDriver game = started.Play;
    private readonly IFormServer forms = SocialNet.Forms!;

    /// <summary>What goes before, the request, and what it changes.</summary>
    private static readonly Dictionary<string, (Action Begin, Action Ask, Func<object?> Look)> Table = new()
    {
        ["another job in the family"] = (FoundFamily, static () => ChangeJob(2), static () => FamilyBook.Instance!.JobOf(Suki)),
        ["sending a member of the family away"] = (FoundFamily, static () => ChangeJob(-1), static () => FamilyBook.Instance!.Own!.Members.Length),
        ["an invitation into the family"] =
            (FoundFamily, static () => FmRequest.Send(NetProtocols.C_UI_ALLY_INVITE, "us", Other, ""), static () => FamilyBook.Instance!.Own!.Members.Length),
        ["as many new friends as there can be in a day"] = (static () =>
        {
            Clock.Source.Advance(WQTime.DAY);
            FriendSystemServerManager.Instance!.DeleteFriend(Suki);
            FriendSystemServerManager.Instance.DeleteFriend(Other);
        }, static () =>
        {
            Haoyou.AddFriend(HUD.Instance!, new FriendInfo($"{Suki}", "", 1, 1, canSteal: false), static () => { });
            Haoyou.AddFriend(HUD.Instance!, new FriendInfo($"{Other}", "", 1, 1, canSteal: false), static () => { });
        }, static () => Haoyou.friendInfoDic.Count),
        ["the money tree's crop"] = (static () =>
        {
            // Coins whose answer got lost are only paid at the next start.
            InventoryHelper.KeepPromise("coin", InventoryHelper.Doobers!.GetCount("coin"));
            HUD.SetCurrency("coin", 1000);
            Prefs.SetInt(MoneyTreeManager.FirstCrop, 1);
            Prefs.SetString($"TreeOf_{SocialNet.UserID}", "5|300|1|0|0|0");
            MoneyTreeManager.Instance!.LookAgain();
        }, static () => MoneyTreeScript.instance!.TryHarvest(), static () => (OneSave.Held("coin"), MoneyTreeManager.Instance!.MyState.state)),
    };

    public static TheoryData<string> Requests => [.. Table.Keys];

    private static string?[] Refusals =>
        [GameText.Of("family_no_right"), GameText.Of("family_full"), GameText.Of("friend_enough"), VLoc.T("Dialogs", "MoneyTree_Offline")];

    [Theory]
    [MemberData(nameof(Requests))]
    public void ARequestCountsOnceIfItsAnswerGetsLostOrComesTwice(string request)
    {
        var (begin, ask, look) = Table[request];
        game.GoToTheFarm();
        Begin();
        Ask();
        var once = look();

        Begin();
        StandIns.Game.Server.Answers = StandIns.Web.Answers[Trees] = AnswerKind.Twice;
        Ask();
        Assert.Equal(once, look());

        Begin();
        StandIns.Game.Server.Answers = AnswerKind.Never;
        StandIns.Web.Answers[Trees] = AnswerKind.Wrong;
        SocialNet.Forms = new BadLine(forms);
        Ask();
        Connect();
        Assert.Empty(Ask().Intersect(Refusals));
        Assert.Equal(once, look());

        void Begin()
        {
            Connect();
            begin();
            game.Run(3f);
        }

        // Returns the notices that the player reads meanwhile.
        HashSet<string?> Ask()
        {
            ask();
            var told = new HashSet<string?>();
            for (var seconds = 0; seconds < 12; seconds++)
            {
                game.Run(1f);
                told.UnionWith(SceneObject.FindAll<WQToaster>().Select(static notice => notice.Owner.GetInChildren<Label>()?.Text));
            }
            return told;
        }
    }

    private static void FoundFamily()
    {
        FamilyBook.Instance!.Leave();
        FamilyBook.Instance.Found("Wrens");
        FamilyBook.Instance.Invite(Suki);
    }

    private static void ChangeJob(int job) => FamilyHelper.Send(NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE, null, null, "lb", Suki, job);

    /// <summary>Lets all servers answer again. A game server that was silent has cost the connection.</summary>
    private void Connect()
    {
        StandIns.Game.Server.Answers = AnswerKind.Right;
        StandIns.Web.Answers.Clear();
        SocialNet.Forms = forms;
        SocketManager.Instance!.TrySend(static _ => { });
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 60f);
    }
}
