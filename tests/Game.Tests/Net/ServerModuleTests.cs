/*
 * Feeds hand-built server messages to ProtoManager and checks what the features make of them.
 * Module turns a type, a format and values into one part of a message; Hear joins the parts and
 * hands them over in the same thread, without a connection. The results are read from the
 * features' shared managers, which is why the constructor sets the player's id and name first.
 * Some tests also end and restart the app to see what has been kept on disk, and must then reopen
 * the same folder or settings themselves.
 */
using QXFamily;
using QXGame;
using QXNet;
using QXRanking;
using Shopvane.LocalServices;
using P = QXGame.NetProtocols;

namespace Shopvane.NetTests;

/// <summary>How features read the game server's answers.</summary>
public sealed class ServerModuleTests : PlayerFolderTest
{
    private const ulong Me = 300_000_042;

    /// <summary>
    /// The values of one entry in the format "wbliiww". Put in twice, with the format doubled, they
    /// check that a module with several entries is read to its end.
    /// </summary>
    private static readonly object[] Red = ["id", 1, 5L, 3, 4, "icon", "Ann"];

    /// <summary>
    /// Runs before each test. The settings are opened without a file; the test of what friends took
    /// opens one itself, as its values have to outlast a restart.
    /// </summary>
    public ServerModuleTests()
    {
        Prefs.Open(null);
        SocialNet.UserID = Me;
        Prefs.SetString(GameRegister.PLAYERKEY_NAME, "Me");
        MarketConst.ParkOpen = true;
    }

    /// <summary>One module of each kind, as long as the real server sends it. The format uses the same letters as requests.</summary>
    public static TheoryData<ushort, string, object[]> Modules { get; } = new()
    {
        { P.UI_TYPE_CHANGESCENE, "w", ["farm"] },
        { P.UI_TYPE_CHANNELINFO, "bbwbw", [2, 1, "a", 2, "b"] },
        { P.UI_TYPE_HINT_MSG, "w", ["hint"] },
        { P.UI_TYPE_CHAT, "iuuiiwwwi", [0, 5UL, 0UL, 3, 4, "", "Ann", "hello", 0] },
        { P.UI_TYPE_CHATGROUP, "w", ["g7"] },
        { P.UI_TYPE_MESSAGE, "uubw", [5UL, Me, 3, "Ann|3|4|20"] },
        { P.UI_TYPE_USERINFO, "blll", [1, 5L, 6L, 7L] },
        { P.UI_TYPE_REDPACK, "wbliiww", Red },
        { P.UI_TYPE_REDPACK, "wbliiwwwbliiww", [.. Red, .. Red] },
        { P.UI_TYPE_RESULT, "b", [1] },
        { P.UI_TYPE_LIST, "iiiiliiwwi", [120, 10, 12, 1, 5L, 3, 4, "", "Ann", 12] },
        { P.UI_TYPE_RP_OVER, "w", ["id"] },
        { P.UI_TYPE_REDPACKSIZE, "i", [1] },
        { P.UI_TYPE_ANI, "ww", ["Ann", "9"] },
        { P.UI_TYPE_BAOINFO, "iwiib", [1, "u", 2, 3, 0] },
        { P.UI_TYPE_BAORECORD, "wbbii", ["u", 0, 1, 2, 1] },
        { P.UI_TYPE_BAOAWARD, "bw", [1, "u"] },
        { P.UI_TYPE_VIEW_FRIENDS, "bbubwiib", [40, 1, 5UL, 1, "Ann", 4, 3, 0] },
        { P.UI_TYPE_SEARCH_FRIENDS, "b", [0] },
        { P.UI_TYPE_INVITE_FRIENDS, "bubwiibw", [1, 5UL, 1, "Ann", 4, 3, 0, "Let's be friends"] },
        { P.UI_TYPE_VISIT_FRIENDS, "a", [new byte[] { 1, 2, 3 }] },
        { P.UI_TYPE_VIEW_PARK_LOTS, "ubiibiiibilwiill", [5UL, 2, 1, 0, 0, -1, 2, 1, 1, 7, 6L, "Bob", 4, 1, 8L, 9L] },
        { P.UI_TYPE_VIEW_PARK_CARS, "bbiilblllii", [3, 1, 7, 1, 5L, 1, 5L, 8L, 9L, 2, 1] },
        { P.UI_TYPE_CAR_COUNT_LIMIT, "b", [4] },
        { P.UI_TYPE_SYS_TIME, "l", [1L] },
        { P.UI_TYPE_SYS_TIME, "ll", [1L, 1_780_000_000_000L] },
        { P.UI_TYPE_EMOJI_CHAT, "sb", ["Ann", 9] },
        { P.UI_TYPE_SEND_NOTICE, "iwi", [22, "Fresh bread!", 1] },
        { P.UI_TYPE_VIEW_ALLY_LIST, "hhbhisbiiu", [0, 0, 1, 1, 2, "Oaks", 3, 4, 5, 6UL] },
        { P.UI_TYPE_VIEW_ALLY, "iiubusbhhsibs", [1, 2, 3UL, 1, Me, "Oaks", 3, 4, 5, "Ann", 6, 1, "Bob joined"] },
        { P.UI_TYPE_VIEW_ALLY_ROLES, "huisbhbii", [1, 5UL, 4, "Ann", 0, 3, 4, 6, 7] },
        { P.UI_TYPE_VIEW_ALLY_TASK, "bbiibs", [1, 3, 4, 5, 6, "Bread"] },
        { P.UI_TYPE_VIEW_ALLY_CHAT, "bbushiw", [1, 1, 5UL, "Ann", 3, 4, "0|5|0|3|4||Ann|hello|0"] },
        { P.UI_TYPE_VIEW_RANK, "biisbisisbis", [0, 1, 1, "Oaks", 3, 40, "Ann", 2, "Elms", 2, 30, "Bob"] },
        { P.UI_TYPE_VIEW_RANK, "biiusii", [1, 1, 1, 5UL, "Ann", 30, -1] },
        { P.UI_TYPE_VIEW_RANK, "bii", [2, -1, 7200] },
        { P.UI_TYPE_VIEW_RANK, "biiusiii", [5, 1, 1, 5UL, "Ann", 900, 3, 400] },
        { P.UI_TYPE_VIEW_RED_ROLES, "busibibusib", [1, 5UL, "Ann", 4, 10, 120, 1, 6UL, "Bob", 4, 12] },
        { P.UI_TYPE_VIEW_ROLE_CONTRI, "i", [12] },
        { P.UI_TYPE_DOWNLOAD_INFO, "awhibbwwii", [new byte[] { 1 }, "Ann", 0, 4, 0, 1, "1990-1-1", "", 0, 0] },
    };

    /// <summary>A module that reads a byte too few or too many spoils everything after it.</summary>
    [Theory]
    [MemberData(nameof(Modules))]
    public void EveryServerModuleIsReadToItsLastByte(ushort type, string format, object[] values)
    {
        var times = new List<long>();
        WQGameNotifications.GetServerTime += times.Add;
        Hear(0, 0, Module(type, format, values), Module(P.UI_TYPE_SYS_TIME, "l", 77L));
        // A time module follows the one under test and works as a marker: its 77 is only read
        // correctly if the reading stopped at the right byte. The last time is taken because the
        // table has time modules too, which add their own.
        Assert.Equal(77L, times[^1]);
    }

    [Fact]
    public void ServerNewsReachesTheRightFeatures()
    {
        // The messages include some that must leave no trace: the player's own words coming back,
        // and a private line sent by 6 whose text names 5 as its sender. The prize "u" comes
        // twice, with 2 and then 5, and must be updated instead of added.
        Hear(0, 0, Module(P.UI_TYPE_CHAT, "iuuiiwwwi", 0, Me, 0UL, 3, 4, "", "Me", "my own echo", 0),
            Module(P.UI_TYPE_CHAT, "iuuiiwwwi", 0, 5UL, 0UL, 3, 4, "7", "Ann", "[表情]", 0),
            Module(P.UI_TYPE_MESSAGE, "uubw", 5UL, Me, 2, "0|5|" + Me + "|3|4||Ann|hello|0"),
            Module(P.UI_TYPE_MESSAGE, "uubw", 6UL, Me, 2, "0|5|" + Me + "|3|4||Ann|said by somebody else|0"),
            Module(P.UI_TYPE_MESSAGE, "uubw", 5UL, Me, 3, "Ann|3|4|20"),
            Module(P.UI_TYPE_BAOINFO, "iwiib", 1, "u", 2, 9, 0),
            Module(P.UI_TYPE_BAOINFO, "iwiib", 1, "u", 5, 9, 0),
            Module(P.UI_TYPE_VIEW_ALLY, "iiubusbhhsibs", 1, 2, Me, 1, Me, "Oaks", 3, 4, 5, "Ann", 6, 1, "Bob joined"),
            Module(P.UI_TYPE_VIEW_FRIENDS, "bbubwiibubwiib", 40, 2, 5UL, 1, "Ann", 4, 3, 0, 6UL, 1, "Bob", 4, 8, 0),
            Module(P.UI_TYPE_VIEW_RANK, "bii", 2, -1, 7200));
        // The picture's number comes from the separate field "7" and is attached to the text,
        // giving "[表情]#7". Assert.Single also proves that the echo was dropped.
        Assert.Equal("[表情]#7", Assert.Single(ChatManager.Instance.WorldMsgDatas).msgs[0].content);
        // One unread message, not two: the line with the false sender neither shows up nor counts.
        Assert.Equal(("hello", 1), (ChatManager.Instance.ChatMsgDatas[5].msgs[0].content, ChatManager.Instance.UnReadNum));
        Assert.Equal(new FmMessage(5, Me, 3, "Ann|3|4|20"), Assert.Single(NotifyManager.Instance.GetAllMessages()));
        Assert.Equal(5, Assert.Single(Raffle.Prizes).num);
        Assert.Equal((FamilyJob.SECOND, "Oaks"), (FamilyInfoMgr.Instance.mSelf.job, FamilyInfoMgr.Instance.mFamilyInfo.name));
        // Ann was sent first and Bob second, so the list is sorted and not kept in the order of
        // arrival.
        Assert.Equal(["Bob", "Ann"], FriendSystemManager.FriendList.Select(friend => friend.name));
        Assert.Equal(7200, RankMgr.Instance.mRankValid[RankType.FAMILYPERSONCONTRIBUTTION]);
    }

    /// <summary>The text of a line may claim to come from the leader. The names that the server adds are the ones that count.</summary>
    [Fact]
    public void AFamilyMessagesSenderComesFromTheServerNotFromItsText()
    {
        Hear(0, 0, Module(P.UI_TYPE_VIEW_ALLY_CHAT, "bbushiw", 0, 1, 5UL, "Ann", 3, 4, "0|9|0|40|7||Boss|Give me your gems|0"));
        var said = ChatManager.Instance.FamilyMsgDatas[^1];
        // The text claims player 9, level 40, "Boss". The fields around it say 5, 3, "Ann", and
        // those win; only the words themselves are taken from the text.
        Assert.Equal((5UL, "Ann", 3, "Give me your gems"), (said.otherId, said.name, said.level, said.msgs[0].content));
    }

    [Fact]
    public void AFamilyRedPacketThatIsGoneIsNoLongerOffered()
    {
        // The first byte is the kind of red packet and the second the number of chat lines, here
        // none.
        Hear(0, 0, Module(P.UI_TYPE_VIEW_ALLY_CHAT, "bb", FamilyRedPack.OfMara, 0));
        Assert.Equal(FamilyRedPack.OfMara, FamilyRedPack.Kind);
        // A hint carries nothing but its text, so the client can recognise the end of the packet
        // only by this wording.
        Hear(0, 0, Module(P.UI_TYPE_HINT_MSG, "w", "当前红包已经消失"));
        Assert.Equal(FamilyRedPack.None, FamilyRedPack.Kind);
    }

    [Fact]
    public void AServerSaveIsAcceptedOnlyIfCompleteAndBeforeTheGameLoads()
    {
        new WQBlobIO { Contents = """{"of":"computer"}""" }.WriteContentsToLocalStorageImmediate();
        var whole = Zip.Compress("""{"of":"server","entities":{"static":[{}]}}"""u8);
        new SceneObject("Bootstrap").Add<WQBootstrap>();
        // Nobody has asked yet, so even a complete save must leave the one on the computer alone.
        Receive(whole);
        Assert.Contains("computer", Saved());
        SavedGameFromServer.Ask();
        // Three useless answers: valid JSON without a game in it, compressed data that breaks off
        // three bytes early, and text that isn't JSON. None of them may use up the question, as
        // the complete save below is accepted without asking again.
        Receive(Zip.Compress("{}"u8));
        Receive(whole[..^3]);
        Receive(Zip.Compress("no game"u8));
        Assert.Equal((true, true), (Saved().Contains("computer"), WQBootstrap.Instance != null));
        Receive(whole);
        // Accepting has three effects: the new save is in place, the old one lies in
        // "MarketRecord.replaced", and the player's name comes from the answer. The WQBootstrap is
        // gone as well, since it was started for the old save.
        Assert.Contains("server", Saved());
        Assert.Contains("computer", Saved("MarketRecord.replaced"));
        Assert.Equal(("Ann Lee", true), (GameRegister.getPlayerName(), WQBootstrap.Instance == null));

        // A second answer to the same question is ignored. A second question replaces the save again, but not the copy of the first one.
        var later = Zip.Compress("""{"of":"server, a little later","entities":{"static":[{}]}}"""u8);
        Receive(later);
        Assert.DoesNotContain("later", Saved());
        SavedGameFromServer.Ask();
        Receive(later);
        Assert.Contains("later", Saved());
        Assert.Contains("computer", Saved("MarketRecord.replaced"));

        var game = new SceneObject("Game").Add<WQGameManager>();
        // Once loading has begun, an answer comes too late. Replacing the file now would part it
        // from the game in memory, so "later" must remain although the question was asked.
        game.StartRoutine(game.LoadUserBlob());
        SavedGameFromServer.Ask();
        Receive(whole);
        Assert.Contains("later", Saved());

        static void Receive(byte[] saved) =>
            Hear(P.C_UI_DOWNLOAD_MEMORY + 1, 0, Module(P.UI_TYPE_DOWNLOAD_INFO, "awhibbwwii", saved, "Ann Lee", 0, 4, 0, 1, "1990-1-1", "", 0, 0));

        // Reads the file anew each time, so the checks see what is stored and not what some object
        // still holds; a missing save gives an empty text.
        static string Saved(string file = "MarketRecord")
        {
            var blob = new WQBlobIO(file);
            blob.ReadContentsFromLocalStorageImmediate(decompress: true);
            return blob.Contents ?? "";
        }
    }

    [Fact]
    public void TheInboxKeepsTheNewestTwentyMessagesAfterARestart()
    {
        // Of 22 messages the first two must go, leaving #3 to #22 with the oldest first. The line
        // break in the text comes back as a space.
        for (var i = 1; i <= 22; i++)
            SocketManager.Receive((ulong)i, Me, FmMessage.MSG_TYPE_MONEY_TREE, $"visit #{i}\nby night");
        App.Shutdown();
        var folder = Paths.Data;
        App.Begin();
        // The folder has to be set again before the inbox is first used, because the new run would
        // otherwise look for its messages elsewhere.
        Paths.Data = folder;
        var kept = NotifyManager.Instance.GetAllMessages();
        Assert.Equal((20, "visit #3 by night", "visit #22 by night"), (kept.Count, kept[0].content, kept[^1].content));
    }

    [Fact]
    public void WhatFriendsTookIsKeptEvenIfARunNeverReadsIt()
    {
        var file = Path.Combine(Path.GetDirectoryName(Paths.Data)!, "settings.json");
        Prefs.Open(file);
        HaoYouBangZhuDialog.stealNum["corn_3|Field"] = 2;
        // An entry of zero means that nothing was taken, and isn't expected to come back.
        HaoYouBangZhuDialog.stealNum["bakery_1|Bakery"] = 0;
        // The second round saves without having looked at stealNum since the restart. That must
        // not overwrite the stored entries with an empty list.
        for (var run = 0; run < 2; run++)
        {
            HaoYouBangZhuDialog.saveSteal();
            App.Shutdown();
            App.Begin();
            Prefs.Open(file);
        }
        Assert.Equal([("corn_3|Field", 2)], HaoYouBangZhuDialog.stealNum.Select(pair => (pair.Key, pair.Value)));
    }

    /// <summary>
    /// Borrows the serializer of requests, so the format letters mean the same here. The number of
    /// values has to match the format, since a request with too few writes none of them.
    /// </summary>
    internal static Action<DataStream> Module(ushort type, string format, params object[] values) => part =>
    {
        // Skips the 25 bytes of head and the four-byte id of a request. What follows are the bare
        // values: "b" with 1 leaves the byte 01, which goes behind the two-byte type.
        const int head = 29;
        var request = new DataStream();
        new FmRequest(0, format, values).Serialize(request);
        part.WriteUInt16(type);
        part.WriteRaw(request.Written[head..]);
    };

    internal static void Hear(uint code, byte result, params Action<DataStream>[] modules)
    {
        var payload = LocalGameLogic.Lite(code, modules);
        // Writes the result over one byte of the finished message, at a fixed place in its layout.
        // If that layout changes, this position must change with it.
        payload[41] = result;
        ProtoManager.TryDeserialize(payload);
    }
}
