using System.Globalization;

namespace Shopvane;

/// <summary>Another player, as the web server describes them.</summary>
/// <param name="face">One of the game's own heads.</param>
/// <param name="canSteal">Whether something is ripe on their farm.</param>
/// <param name="photo">The number of the photo that is shown instead of the head; empty for none.</param>
/// <param name="online">Whether they are playing just now.</param>
public sealed record FriendInfo(string id, string name, int face, int level, bool canSteal, string photo = "", bool online = false)
{
    /// <summary>The id of the friend whom everybody has.</summary>
    public const string BuiltInId = "0";

    /// <summary>The id of somebody whose farm is closed to visitors.</summary>
    public const string NoId = "-1";

    /// <summary>0 for a man.</summary>
    public int sex { get; init; }

    public int vip { get; init; }

    /// <summary>How many like their farm, besides the player. The player's own like is added where the number is shown.</summary>
    public int likes { get; init; }

    /// <summary>The id of their alliance; empty for none.</summary>
    public string guildId { get; init; } = "";

    /// <summary>What they say about themselves.</summary>
    public string sign { get; init; } = "";

    /// <summary>Whether something is for sale at their stall.</summary>
    public bool isShopOpen { get; init; }

    /// <summary>With <see cref="eid"/>, where the game server reaches a friend who is playing; 0 if unknown.</summary>
    public uint cid { get; init; }

    public uint eid { get; init; }

    /// <summary>The id as a number; 0 if it is none.</summary>
    public ulong Uid => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var uid) ? uid : 0;

    public bool IsBuiltIn => id == BuiltInId;

    public bool IsPlayer => id == SocialNet.UserID.ToString(CultureInfo.InvariantCulture);

    public static FriendInfo GetNPCInfo() => new(
        BuiltInId, GameText.Of("friend_built_in"), 18, 99, BuiltInFarm.HasRipe(BuiltInId) || MoneyTreeManager.Instance?.CanStealVash() == true, online: true)
    {
        sex = 1,
        vip = 3,
        likes = 34,
        isShopOpen = true,
        sign = VLoc.T("Dialogs", "PlayerCard_Mara") ?? "",
    };

    /// <summary>A neighbour who comes with the game. For a friend, the list of friends knows more.</summary>
    public static FriendInfo From(MarketFriend friend) =>
        Haoyou.friendInfoDic.GetValueOrDefault($"{friend.uid}")
        ?? new FriendInfo($"{friend.uid}", friend.name, friend.headIcon, friend.marketLevel, canSteal: false) { sex = friend.gender };

    public BlobSaveDictionary Save() => new() { { "id", id }, { "name", name }, { "sex", sex }, { "face", face }, { "vip", vip }, { "level", level } };

    /// <param name="user">An entry of the server's list.</param>
    /// <param name="ripe">The ids of players with something ripe on their farm.</param>
    public static FriendInfo Read(OrderedMap user, IReadOnlySet<string>? ripe = null)
    {
        var id = SavedValue.Read(user, "id", NoId);
        var neighbour = int.TryParse(id, CultureInfo.InvariantCulture, out var uid) ? MarketConfManager.instance?.GetPlayerConfById(uid) : null;
        var name = neighbour?.NameInPlayersLanguage ?? SavedValue.Read(user, "name", "");
        var isLiked = long.TryParse(id, CultureInfo.InvariantCulture, out var number) && SocialManager.Instance?.IsLiked(number) == true;
        var photo = SavedValue.Read(user, "faceType", 0) == IconManager.ICON_TYPE_UPLOAD ? SavedValue.Read(user, "faceName", "") : "";
        return new FriendInfo(id, name, SavedValue.Read(user, "face", 0), SavedValue.Read(user, "level", 0), ripe?.Contains(id) == true, photo)
        {
            sex = SavedValue.Read(user, "sex", 0),
            vip = SavedValue.Read(user, "vip", 0),
            likes = Math.Max(0, SavedValue.Read(user, "likes", 0) - (isLiked ? 1 : 0)),
            sign = SavedValue.Read(user, "sign", ""),
            guildId = SavedValue.Read(user, "guildId", ""),
            isShopOpen = SavedValue.Read(user, "shopStatus", 0) == 1,
        };
    }
}
