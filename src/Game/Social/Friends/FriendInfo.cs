using System.Globalization;

namespace Shopvane;

/// <summary>Another player, as the web server tells of them.</summary>
/// <param name="face">One of the game's own heads.</param>
/// <param name="canSteal">Something is ripe there.</param>
/// <param name="photo">The number of the photo that is shown instead of the head; empty for none.</param>
/// <param name="online">Is playing just now.</param>
public sealed record FriendInfo(string id, string name, int face, int level, bool canSteal, string photo = "", bool online = false)
{
    /// <summary>The friend whom everybody has.</summary>
    public const string BuiltInId = "0";

    /// <summary>Of somebody whose farm is closed to visitors.</summary>
    public const string NoId = "-1";

    /// <summary>0 for what is no number.</summary>
    public ulong Uid => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var uid) ? uid : 0;

    public static FriendInfo GetNPCInfo() => new(BuiltInId, GameText.Of("friend_built_in"), 18, 99, BuiltInFarm.HasRipe(BuiltInId), online: true);

    public BlobSaveDictionary Save() => new() { { "id", id }, { "name", name }, { "face", face }, { "level", level } };

    /// <param name="user">As the server lists them.</param>
    /// <param name="ripe">Whose farms have something ripe, by id.</param>
    public static FriendInfo Read(OrderedMap user, IReadOnlySet<string> ripe)
    {
        var id = SavedValue.Read(user, "id", NoId);
        return new FriendInfo(id, SavedValue.Read(user, "name", ""), SavedValue.Read(user, "face", 0), SavedValue.Read(user, "level", 0), ripe.Contains(id),
            SavedValue.Read(user, "faceType", 0) == IconManager.ICON_TYPE_UPLOAD ? SavedValue.Read(user, "faceName", "") : "");
    }
}
