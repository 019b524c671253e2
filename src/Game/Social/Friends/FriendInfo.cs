using System.Globalization;

namespace Shopvane;

/// <summary>Another player, as the web server tells of them.</summary>
public class FriendInfo : IComparable<FriendInfo>
{
    /// <summary>The friend whom everybody has.</summary>
    public const string BuiltInId = "0";

    public string? id, name;
    public int sex;

    /// <summary>The head from the game's own pictures, unless <see cref="faceType"/> names a photo.</summary>
    public int face;

    public int vip, level, faceType;
    public string? faceName;
    public int status, shopstatus;

    /// <summary>Something is ripe there.</summary>
    public bool canSteal;

    /// <summary>Where the server line reaches the player.</summary>
    public uint cid, eid;

    public bool online, isNpc;

    public FriendInfo() { }

    public FriendInfo(OrderedMap user) => Load(user);

    /// <summary>0 for what is no number.</summary>
    public ulong Uid => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var uid) ? uid : 0;

    public static FriendInfo GetNPCInfo() => new()
    {
        id = BuiltInId,
        name = GameText.Of("friend_built_in"),
        face = 12,
        vip = 3,
        level = 99,
        faceName = "",
        status = 1,
        shopstatus = 1,
        online = true,
        isNpc = true,
        canSteal = BuiltInFarm.HasRipe(BuiltInId),
    };

    public void Load(OrderedMap? user)
    {
        if (user is null)
            return;
        id = QXUtil.GetOrDefault(user, "id", "-1");
        name = QXUtil.GetOrDefault(user, "name", "null");
        sex = QXUtil.GetOrDefault(user, "sex", 0);
        face = QXUtil.GetOrDefault(user, "face", 0);
        vip = QXUtil.GetOrDefault(user, "vip", 0);
        level = QXUtil.GetOrDefault(user, "level", 0);
        faceType = QXUtil.GetOrDefault(user, "faceType", 0);
        isNpc = QXUtil.GetOrDefault(user, "isNpc", false);
        faceName = QXUtil.GetOrDefault(user, "faceData", "");
        status = QXUtil.GetOrDefault(user, "status", 0);
        shopstatus = QXUtil.GetOrDefault(user, "shopStatus", 0);
    }

    public BlobSaveDictionary GetBlobDataToSave() => new()
    {
        ["id"] = id,
        ["name"] = name,
        ["sex"] = sex,
        ["face"] = face,
        ["vip"] = vip,
        ["level"] = level,
        ["faceType"] = faceType,
        ["faceData"] = faceName,
    };

    public int CompareTo(FriendInfo? other) => level.CompareTo(other?.level ?? 0);
}
