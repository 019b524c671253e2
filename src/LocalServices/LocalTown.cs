using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Everybody who lives around the player: the neighbours who are part of the game, and others of whom the rank lists tell.</summary>
internal static class LocalTown
{
    private static List<OrderedMap> Families => QXUtil.GetList(LocalForms.Read("town.json"), "families") ?? [];

    public static List<LocalTownsman> People()
    {
        var farms = LocalForms.Neighbours();
        return
        [
            .. MarketConfManager.instance!.lstPlayersConf.Select(owner => Describe(owner, farms.Find(farm => Number(farm, "market") == owner.uid))),
            .. (QXUtil.GetList(LocalForms.Read("town.json"), "people") ?? []).Select(static one =>
                new LocalTownsman((ulong)Number(one, "id"), null, Name(one), Number(one, "face"), Number(one, "level"), NeighbourMarket.Grown(Number(one, "praise")))),
        ];
    }

    /// <summary>The best comes first.</summary>
    public static List<QXFamily.FamilyRank> RankFamilies()
    {
        var people = People();
        return
        [
            .. Families.Select(static family => (Family: family, Contribution: NeighbourMarket.Grown(Number(family, "contribution")))).OrderByDescending(static one => one.Contribution)
                .Select((one, place) => new QXFamily.FamilyRank(
                    place + 1, Name(one.Family), Number(one.Family, "level"), one.Contribution, people.Find(person => person.Id == (ulong)Number(one.Family, "leader"))?.Name ?? "")),
        ];
    }

    public static string Name(OrderedMap one) => $"{one.GetValueOrDefault(LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? "nameZh" : "name")}";

    private static LocalTownsman Describe(PlayerConf owner, OrderedMap? farm)
    {
        var isEverybodysFriend = $"{owner.uid}" == FriendInfo.BuiltInId;
        // Everybody's friend has farmed for ever, and competes with nobody.
        var level = isEverybodysFriend ? 0 : farm is null ? NeighbourMarket.PraiseLevelOf(owner) + owner.uid % 5 : Number(farm, "level");
        return new LocalTownsman(
            (ulong)owner.uid, isEverybodysFriend ? FriendInfo.BuiltInId : farm?["id"] as string, owner.NameInPlayersLanguage, owner.headIcon, level, NeighbourMarket.PraiseOf(owner));
    }

    private static int Number(OrderedMap one, string key) => Convert.ToInt32(one.GetValueOrDefault(key, -1), CultureInfo.InvariantCulture);
}
