using QXFamily;
using QXNet;

namespace Shopvane;

/// <summary>What friends, chat and families add.</summary>
public sealed class SocialFeature : Feature
{
    public const int LevelOfSquare = 5;

    public override IEnumerable<DeveloperCommand> Commands =>
        [new("knight", "one comes to help", static _ => AllianceKnightsManager.Receive("Knight_Free_01"))];

    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.People, 1, "Friends", "1f91d", "ui_Friends")
        {
            Level = 4, Dialog = nameof(Haoyou),
            HasNews = static () => Haoyou.NewFriends.Any() || IsAskedForFriendship(), HasMessage = IsAskedForFriendship,
            Deeds = InviteRewards.Deeds,
        },
        new(HudGroup.People, 6, "Mail", "1f4ec", "Dialogs:Hud_Letters")
        {
            Level = 4, AppearsAt = 11, Opens = ClickOpenMail.Open, Waiting = static () => ClickOpenMail.Presents, HasNews = static () => LocalMail.Count > 0,
            Deeds = ClickOpenMail.Deeds,
        },
        new(HudGroup.People, 7, "SeedGifts", "1f381", "Dialogs:Hud_Gifts")
        {
            Level = 5, AppearsAt = 13, Opens = GiftsDialog.Open, Deeds = GiftsDialog.Deeds,
            Waiting = static () => Math.Min(FacebookGiftingManager.Instance?.GiftsToAccept.Count ?? 0, SpeedSeedInventoryCapDialog.Room),
        },
        new(HudGroup.People, 2, "Family", "alliance", "ui_Family")
        {
            Level = 5, Dialog = nameof(FamilyMainPanel), Opens = FamilyHelper.TryEnterFamily, Deeds = FamilyGifts.Deeds,
            Waiting = static () => (FamilyTaskContent.IsBoxReady ? 1 : 0) + FamilyGifts.Waiting,
        },
        new(HudGroup.Places, 21, "FamilyHall", "alliance", "ui_Family")
        {
            Place = HudPlace.Farm, Level = 5, AppearsAt = 21, Spot = new(-470f, -150f), Drawing = "family-hall", Opens = FamilyHelper.TryEnterFamily,
        },
        new(HudGroup.People, 10, "Guests", "1f4cb", "Dialogs:Steal_Guests")
        {
            Place = HudPlace.Farm, Level = 5, AppearsAt = 10, Dialog = nameof(HaoYouBangZhuDialog),
            IsThere = static () => HaoYouBangZhuDialog.Guests.Any(),
        },
        new(HudGroup.People, 3, "Chat", "1f4ac", "Dialogs:Chat_Title")
        {
            Level = LevelOfSquare, Dialog = nameof(TownSquare), Opens = TownSquare.Open,
            Unread = CountUnread, HasMessage = static () => CountUnread() > 0,
        },
        // Open from the beginning, as the market's contests also pay players who hardly farm.
        new(HudGroup.People, 8, "Ranking", "ranking", "ui_Ranking")
        {
            AppearsAt = 14, Dialog = nameof(RanklistPanel), Deeds = RankAward.Deeds,
            Waiting = static () => NotifyManager.Instance.UnseenPrizes,
        },
    ];

    /// <summary>The coins in the letters or, if there are hardly any, the gems. Letters are nice to read, so the card only leads to them.</summary>
    public override IEnumerable<AwayNews> WhileAway
    {
        get
        {
            var letters = LocalMail.Letters.Where(static letter => letter.Wish is null);
            var presents = letters.SelectMany(static letter => letter.Rewards).ToLookup(static item => item.key);
            var (coins, gems) = (CountOf(InventoryHelper.SoftCurrency), CountOf(InventoryHelper.HardCurrency));
            if (coins > 0 && !InventoryHelper.IsSmallChange(coins))
                yield return Letters("1f4ec", coins) with { Coins = coins };
            else if (gems > 0)
                yield return Letters(Currency.IconOf(InventoryHelper.HardCurrency), gems);

            int CountOf(string item) => presents[item].Sum(static present => present.amount);

            static AwayNews Letters(string sign, int amount) =>
                new("Letters", sign, "+" + LocaleFormatter.formatNumber(amount), "VAwayLetters", TapOpenMail.OpenDialog) { StaysNews = true };
        }
    }

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<FriendAppendBlobManager>();
        managers.Add<FacebookGiftingManager>();
        managers.Add<FacebookStoryManager>();
        managers.Add<WelcomeWagonManager>();
        managers.Add<XPromoHooks>();
        managers.Add<LaunchLinks>();
        managers.Add<FamilyDataManager>();
        managers.Add<SquareNews>();
    }

    public override void AddSounds()
    {
        ChatManager.Said += static talk => WQEngineNotifications.RaiseSound(IsOwn(talk) ? "sndCoopSendMessage" : "sndCoopRecvMessage");
        // There is always somebody talking on the square: only the player's own lines make a sound.
        ChatManager.SaidToAll += static () =>
        {
            if (IsOwn(ChatManager.Instance.WorldMsgDatas[^1]))
                WQEngineNotifications.RaiseSound("sndCoopSendMessage");
        };

        static bool IsOwn(ChatMsgData talk) => talk.msgs[^1].srcUserId == SocialNet.UserID;
    }

    public override bool Read(ushort module, DataStream reader)
    {
        switch (module)
        {
            case NetProtocols.UI_TYPE_HINT_MSG:
                FamilyHintResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_CHAT:
                ChatManager.Instance.AddWorldChat(ChatMsg.Read(reader), local: false);
                break;
            case NetProtocols.UI_TYPE_CHATGROUP:
                ChatManager.Instance.GroupId = reader.ReadString16();
                break;
            case NetProtocols.UI_TYPE_USERINFO:
                var (online, uid, cid, eid) = (reader.ReadByte() == 1, reader.ReadUInt64(), reader.ReadInt64(), reader.ReadInt64());
                TownSquare.SGotUserInfo(uid, (uint)cid, (uint)eid, online);
                break;
            case NetProtocols.UI_TYPE_ANI:
                var (who, entrance) = (reader.ReadString16(), reader.ReadString16());
                if (int.TryParse(entrance, out var number))
                    EnterShowScript.instance.Alive()?.Setup(who, number);
                break;
            case NetProtocols.UI_TYPE_MESSAGE:
                SocketManager.Receive(reader.ReadUInt64(), reader.ReadUInt64(), reader.ReadByte(), reader.ReadString16());
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY:
                FamilyInfoResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_TASK:
                FamilyInfoMgr.Instance.TakeTasks(reader);
                FamilyNetTip.Finish((int)NetProtocols.C_UI_ALLY_TASK_COMMIT);
                FamilyHandIn.Settle(Vector3.Zero);
                break;
            case NetProtocols.UI_TYPE_VIEW_RANK:
                RankingResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_EMOJI_CHAT:
                var (name, show) = (reader.ReadString8(), reader.ReadByte());
                EnterShowScript.instance.Alive()?.Setup(name, show);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_LIST:
                FamilyInfoMgr.Instance.TakeFamilies(reader);
                FamilyNetTip.Finish(module);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_ROLES:
                FamilyInfoMgr.Instance.TakeMembers(reader);
                FamilyNetTip.Finish(module);
                break;
            case NetProtocols.UI_TYPE_VIEW_ROLE_CONTRI:
                FamilyInfoMgr.Instance.mLocalPropersity = reader.ReadInt32();
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_CHAT:
                FamilyRedPack.Kind = reader.ReadByte();
                for (int count = reader.ReadByte(); count > 0; count--)
                    ReadFamilyLine(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_RED_ROLES:
                FamilyRedPack.Read(reader);
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>Asks for news of the family: a new day may have begun while there was no connection.</summary>
    public override void Entered()
    {
        if (FamilyInfoMgr.Instance.HasFamily)
            FmRequest.Send(NetProtocols.C_UI_ALLY_INFORMATION_VIEW);
    }

    private static bool IsAskedForFriendship() => FriendSystemManager.InviteRequestList.Count > 0;

    /// <summary>Counts messages, and a red packet that can still be opened on the square.</summary>
    private static int CountUnread() =>
        ChatManager.Instance.UnReadNum + NotifyManager.Instance.unreadNum + (RedPacketNews.Current is null ? 0 : 1);

    /// <summary>Reads a line of the family's chat. Who said it is taken from the server, whatever the line itself claims.</summary>
    private static void ReadFamilyLine(DataStream reader)
    {
        var (who, name, level, face) = (reader.ReadUInt64(), reader.ReadString8(), reader.ReadInt16(), reader.ReadInt32());
        if (ChatMsg.Parse(reader.ReadString16()) is not { } said || who == SocialNet.UserID)
            return;
        said.srcUserId = who;
        said.srcName = name;
        said.srcLevel = level;
        said.srcFace = face;
        ChatManager.Instance.AddFamilyChat(said);
    }
}
