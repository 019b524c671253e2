using System.Globalization;
using System.Text;
using System.Web;
using QX.Vdk.VLocalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What neighbours leave in the player's mailbox. Their words are in "config/valley/letters.json".</summary>
public static class ValleyPost
{
    private const string ThanksForLike = "thanks-like", Invited = "invited", CameBy = "CameByLinkOf_";
    private const int DaysInWeek = 7;

    /// <summary>The numbers of the first Wednesday and the first Sunday. Day 0 was a Monday.</summary>
    private const int Wednesday = 2, Sunday = 6;

    private const float WritesToGuest = 0.1f;

    private static readonly ChineseLunisolarCalendar Moon = new();
    private static readonly PerRun<List<Letter>> Letters = new(static () => Valley.Read<Bag>("valley/letters.json").Letters);

    /// <summary>Posts a letter of this kind, if there is any.</summary>
    /// <param name="more">What the letter contains in addition.</param>
    public static void Send(string kind, Neighbour from, params Currency.Item[] more)
    {
        if (Choose(kind, from) is not { } letter)
            return;
        LocalMail.Post(letter.SignedBy(from), [.. letter.Rewards.Select(Pack), .. more]);
        GiveActivationDialog.KeepFrom(letter.Text);
    }

    /// <summary>Lets a neighbour like the player's farm.</summary>
    public static void Like(Neighbour one)
    {
        StandIns.Storage.Append($"{WQGameManager.PlayerID}", $"likeFrom:{one.Id};");
        FriendAppendBlobManager.Instance?.CheckSoon();
    }

    /// <summary>Called when the player has written to somebody. A neighbour whose farm the player likes writes back, and likes the player's farm too.</summary>
    public static void Hear(string player, string text)
    {
        if (Valley.Find(player) is not { } friend)
            return;
        if (text.StartsWith(WelcomeWagonManager.WELCOME_ME_APPEND_BLOB_KEY, StringComparison.Ordinal))
            App.Post(() => Welcome(friend));
        if (text.StartsWith("likeFrom:", StringComparison.Ordinal))
            App.Post(() => ValleyBook.Instance?.Promise(ThanksForLike, friend.Id));
    }

    /// <summary>Answers the player's request for a speed seed: once a day, one of the friends who were asked has one left.</summary>
    public static void Answer(IReadOnlyCollection<ulong> asked)
    {
        var today = Clock.Today;
        var able = asked.Select(Valley.Find).OfType<Neighbour>().Where(MayGive);
        if (able.MinBy(one => one.Luck(today, Draw.Help) / one.Gives) is { } giver && OnceADay.Take("AskedFriendsForSeedOn"))
            ValleyBook.Instance?.Give("gift", giver.Id, -today);
    }

    /// <summary>Lets a friend who has heard of the player's deed write tomorrow.</summary>
    public static void AnswerStory(string about)
    {
        var today = Clock.Today;
        if (OnceADay.Take("StoryAnsweredOn") && Valley.Friends.MinBy(one => one.Luck(today, Draw.Answer)) is { } friend)
            ValleyBook.Instance?.Promise("story-" + about, friend.Id);
    }

    /// <summary>Called when the player has picked something on a farm. Few owners write about it.</summary>
    public static void NoteGuest(ulong owner)
    {
        if (Valley.Luck(owner, Clock.Today, Draw.Thanks) < WritesToGuest)
            ValleyBook.Instance?.Promise("thanks-visit", owner);
    }

    /// <summary>Lets some of the neighbours whom the player invites come tomorrow.</summary>
    public static void Invite(IEnumerable<ulong> asked)
    {
        if (ValleyBook.Instance is not { } book)
            return;
        var (tomorrow, left) = (Clock.Today + 1, Valley.Rules.Friends.AskedADay - book.Promised(Invited));
        foreach (var id in asked.OrderBy(id => Valley.Luck(id, tomorrow, Draw.Asks)).Take(left))
            book.Promise(Invited, id);
    }

    /// <summary>
    /// Called when the player has followed a neighbour's link, "viralId=NUMBER": the two become friends, and the neighbour writes. Each link works once.
    /// </summary>
    public static byte[] TakeInvitation(HttpRequestMessage request)
    {
        using var reader = new StreamReader(request.Content!.ReadAsStream());
        var link = HttpUtility.ParseQueryString(reader.ReadToEnd())["viralId"] ?? "";
        var from = Valley.Find(link);
        var isNew = from is not null && !Prefs.HasKey(CameBy + from.Id);
        if (isNew)
        {
            Prefs.SetInt(CameBy + from!.Id, 1);
            FriendSystemServerManager.Instance!.AddFriend(from.Id, initiative: true);
            Send("invitation", from);
        }
        return Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { [link] = new OrderedMap { ["resultCode"] = isNew ? "SUCCESS" : "REFUSED" } }));
    }

    /// <summary>Delivers what a new day brings. After a long absence only the last days count, so that the player isn't buried in paper.</summary>
    /// <param name="away">Days since the player was last here, without today.</param>
    /// <param name="owed">Letters that neighbours have promised, each as "kind|number".</param>
    public static void Deliver(int today, int away, IEnumerable<string> owed)
    {
        var left = Valley.Rules.Away.LettersAtMost;
        if (away >= 3)
        {
            Post(away >= 30 ? "back-30" : away >= 7 ? "back-7" : "back-3", Valley.Mara);
            ValleyChat.Note("player-back");
        }
        // Greetings for a feast also wait for a player who comes some days later.
        for (var day = today - Math.Min(away, DaysInWeek); day <= today; day++)
            if (Feast(DateTime.MinValue.AddDays(day)) is { } feast)
                Post(feast, Valley.Mara);
        foreach (var promise in owed.Select(static text => text.Split('|')))
            if (Valley.Find(promise[^1]) is { } from)
            {
                Post(promise[0] == Invited ? "answer" : promise[0], from);
                if (promise[0] == Invited)
                {
                    FriendSystemServerManager.Instance!.AddFriend(from.Id, initiative: true);
                    LocalNearby.Note($"{from.Id}");
                }
                if (promise[0] == ThanksForLike)
                    Like(from);
            }
        var canGive = Valley.Friends.Where(static one => !LocalNetwork.IsRemembered || MayGive(one)).ToList();
        for (var day = today - Math.Min(away, Valley.Rules.Seeds.SavedForDaysAway - 1); day <= today; day++)
            foreach (var from in Givers(day, canGive))
                if (LocalNetwork.IsRemembered)
                {
                    ValleyBook.Instance!.Give("gift", from.Id, day);
                    canGive.Remove(from);
                }
                else
                    Post("seed", from);
        // Every other day a friend asks for a seed.
        if (IsDue(2) && LocalNetwork.IsRemembered && Valley.FriendsButMara.MinBy(one => one.Luck(today, Draw.Wants)) is { } asking)
            ValleyBook.Instance!.Give("gift_request", asking.Id, today);
        if (IsDue(DaysInWeek, Wednesday))
        {
            var parcels = Math.Min(Valley.Rules.Parcels.Most, Valley.Friends.Count() / Valley.Rules.Parcels.FriendsForEach);
            foreach (var from in Valley.Friends.OrderBy(one => one.Luck(today, Draw.Parcel)).Take(parcels).ToList())
                SendParcel(from, today);
        }
        if (IsDue(DaysInWeek, Sunday))
            LocalRedPackets.KeepMissed(today);
        // Until then, the last wish waits: a player who is there once a day can bring what had to be made first.
        if (IsDue(Valley.Rules.AsksForGoods.EveryDays))
        {
            LocalMail.ForgetWishes();
            AskForGoods(today);
        }
        AskForWelcome();

        // Whether today is one of the days on which something comes, or the player has missed one.
        bool IsDue(int everyDays, int first = 0) => (today - first) % everyDays <= away;

        void Post(string kind, Neighbour from)
        {
            if (Letters.Value.Exists(letter => letter.When == kind && letter.Rewards.Length > 0) || left-- > 0)
                Send(kind, from);
        }
    }

    /// <summary>The valley's feast on this day, if there is one.</summary>
    internal static string? Feast(DateTime day)
    {
        var (month, date) = (Moon.GetMonth(day), Moon.GetDayOfMonth(day));
        var leap = Moon.GetLeapMonth(Moon.GetYear(day));
        return (day.Month, day.Day, month, date) switch
        {
            (1, 1, _, _) => "new-year",
            (12, 24, _, _) => "midwinter",
            (_, _, 1, 1) => "spring-festival",
            (_, _, _, 15) when month == (leap is > 0 and <= 8 ? 9 : 8) => "mid-autumn",
            (10, <= 7, _, _) when day.DayOfWeek == DayOfWeek.Sunday => "harvest-feast",
            _ => null,
        };
    }

    /// <summary>The first friends who hear that the player is new at the network send a present.</summary>
    private static void Welcome(Neighbour friend)
    {
        if (ValleyBook.Instance is not { } book)
            return;
        var gifts = book.Gifts.Count(static gift => gift.StartsWith("welcome_gift", StringComparison.Ordinal));
        if (gifts < WelcomeWagonManager.GiftSendCount && MayGive(friend))
            book.Give("welcome_gift", friend.Id, Clock.Today);
    }

    /// <summary>Lets the player's newest friend ask for a welcome, as somebody who is new at the network.</summary>
    private static void AskForWelcome()
    {
        if (!LocalNetwork.IsRemembered || Valley.FriendsButMara.LastOrDefault(static one => !Valley.Rules.Friends.AtFirst.Contains(one.Id)) is not { } newest)
            return;
        StandIns.Storage.Append($"{WQGameManager.PlayerID}", $"{WelcomeWagonManager.WELCOME_ME_APPEND_BLOB_KEY}:{newest.Id};");
        FriendAppendBlobManager.Instance?.CheckSoon();
    }

    /// <summary>Whether a friend may send a seed: the game takes one a day from each, and none while the last one still waits.</summary>
    private static bool MayGive(Neighbour one)
    {
        var (id, known) = (LocalNetwork.IdOf(one), FacebookGiftingManager.Instance!);
        return known.CanAcceptGiftFromFriend(id) && !known.GiftsToAccept.Any(gift => gift.fromId == id)
            && !ValleyBook.Instance!.Gifts.Any(gift => gift.Split('|') is [not FacebookGiftingManager.kGiftRequest, var from, _] && from == $"{one.Id}");
    }

    /// <summary>The friends who have a speed seed to spare on a day. Generous ones are more likely to.</summary>
    private static List<Neighbour> Givers(int day, List<Neighbour> canGive)
    {
        var (rule, friends) = (Valley.Rules.Seeds, Valley.Friends.Count());
        var step = Array.FindLastIndex(rule.FromFriends, least => friends >= least);
        return step < 0 ? [] : [.. canGive.OrderBy(one => one.Luck(day, Draw.Seeds) / one.Gives).Take(rule.ADay[step])];
    }

    /// <summary>Lets a friend ask now and then for something that the player can make. Nothing happens if the player doesn't help.</summary>
    private static void AskForGoods(int today)
    {
        var rule = Valley.Rules.AsksForGoods;
        if (ItemManager.Instance is not { } items)
            return;
        foreach (var one in Valley.FriendsButMara.OrderBy(one => one.Luck(today, Draw.Wants)))
            if (FindWish(one) is { } good && Choose("wish", one) is { } letter)
            {
                var pieces = (int)MathF.Round(float.Lerp(rule.Pieces[0], rule.Pieces[1], one.Luck(today, Draw.Takes)));
                var pay = Math.Max(DailyCoins.RoundGrown(InventoryHelper.SoftCurrency, rule.AtLeast), (int)MathF.Ceiling(good.offerPrice * pieces * rule.Pays));
                LocalMail.Ask(letter.SignedBy(one), one.Id,
                    new Currency.Item { key = good.id, amount = pieces }, new Currency.Item { key = InventoryHelper.SoftCurrency, amount = pay });
                return;
            }

        // Of the goods that the neighbour likes to buy, the one that the player has learnt to make last.
        ProtoInventoryItem? FindWish(Neighbour one) => one.Buys
            .Where(items.CanMakeItem)
            .Select(items.GetItem)
            .Where(static item => item is { offerPrice: > 0 } && item.levelUnlock <= WQLevelManager.CurLevel)
            .MaxBy(static item => item!.levelUnlock);
    }

    /// <summary>
    /// Picks a letter of this kind. As long as there are other words, it doesn't repeat those of somebody else's letter that still lies there.
    /// </summary>
    private static Letter? Choose(string kind, Neighbour from)
    {
        var fitting = Letters.Value.FindAll(letter => letter.When == kind);
        var lying = LocalMail.Letters;
        var others = fitting.FindAll(letter => !lying.Exists(other => IsFromSomebodyElse(other.desc, letter)));
        if (others.Count > 0)
            fitting = others;
        return fitting.Count == 0 ? null : fitting[(int)(from.Luck(Clock.Today, Draw.Thanks) * (fitting.Count - 0.01f))];

        bool IsFromSomebodyElse(string text, Letter letter) => text.StartsWith(letter.Text, StringComparison.Ordinal) && text != letter.SignedBy(from);
    }

    /// <summary>Sends some of the crops that the neighbour grows just now.</summary>
    private static void SendParcel(Neighbour from, int today)
    {
        var pieces = Valley.Rules.Parcels.Pieces;
        var good = from.Grows[today % from.Grows.Length];
        if (ItemManager.Instance?.GetItem(good) is not null)
            Send("parcel", from, new Currency.Item { key = good, amount = (int)MathF.Round(float.Lerp(pieces[0], pieces[1], from.Luck(today, Draw.Takes))) });
    }

    /// <param name="reward">"coin:0.3" means coins worth 0.3 gems at the player's level, "speedseed,1" means one speed seed.</param>
    private static Currency.Item Pack(string reward)
    {
        var isWorth = reward.Contains(':');
        var parts = reward.Split(isWorth ? ':' : ',');
        var number = float.Parse(parts[1], CultureInfo.InvariantCulture);
        var rate = isWorth ? WQLevelManager.CoinsPerGem : 1;
        return new Currency.Item { key = parts[0], amount = Math.Max(1, (int)(number * rate)) };
    }

    private sealed record Bag(List<Letter> Letters);

    /// <param name="When">The kind of letter.</param>
    private sealed record Letter(string When, string[] Rewards, string Text, string TextZh)
    {
        public string SignedBy(Neighbour from) => MailListInfo.InBoth($"{Text}\n{from.EnglishName}", $"{TextZh}\n{from.NameZh}");
    }
}
