/*
 * Keeps _heroes, the table of heroes by unique id, in step with their entities while heroes come,
 * explore and leave. Local heroes, loans and friends all pass through Register; the method that
 * asked for the hero then sets the fields of its kind and tells the listeners.
 * SendHeroesOnExploration and SendHeroesToFarmHouse move heroes out and back, and the latter ends
 * a loan through DestroyHero, which takes out both the entry and the entity.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>Brings heroes to the farm, and lets them explore and leave.</summary>
public partial class HeroManager
{
    /// <summary>Adds a hero who stays for good, at most one for each record.</summary>
    public void SpawnAndIntroduceLocalHero(string heroId)
    {
        // A local hero's unique id is the record's id, so a second call stops here; unknown ids
        // and dialog heroes add nothing.
        if (_heroes.ContainsKey(heroId) || GetProtoHero(heroId) is null or { heroType: HeroType.DialogHero })
            return;
        SpawnAndRegisterLocalHero(heroId);
        UpdateHeroLocations();
        // Adds the item only at a count of 0, so there is no second one; without a player or an
        // inventory the count is null and the step is skipped.
        if (WQPlayer.Instance?.GetInventory("items")?.GetCount(heroId) == 0)
        {
            InventoryHelper.AddItem("items", heroId, 1, "SpawnHero");
            WQGameManager.RequestSaveUserBlob();
        }
    }

    /// <summary>Adds a hero on loan from another player, who leaves after one exploration or when the time is over.</summary>
    /// <param name="expirationTime">When the hero leaves, in Unix seconds.</param>
    public HeroBehavior? SpawnAndRegisterVisitingHero(string protoId, string ownerPlayerId, long expirationTime, string? playerName, string? playerPic)
    {
        // The last part tells apart two loans of the same record from the same player, as an id
        // already in use would give back the hero who has it.
        var id = string.Create(CultureInfo.InvariantCulture, $"{protoId}_{ownerPlayerId}_{Rng.Value}");
        if (SpawnAndRegisterHero(id, protoId) is not { } hero)
            return null;
        hero.PlayerId = ownerPlayerId;
        hero.IsPlayers = false;
        hero.ExpirationTime = expirationTime;
        hero.PlayerName = playerName;
        hero.PlayerPic = playerPic;
        // Must follow the lines above, since the reminder is planned from ExpirationTime.
        hero.RemindOfLeaving();
        WQGameNotifications.RaiseHeroRosterUpdate();
        UpdateHeroLocations();
        return hero;
    }

    /// <summary>Adds a knight who belongs to nobody.</summary>
    public HeroBehavior? SpawnAndRegisterFreeKnight(string protoId) =>
        SpawnAndRegisterVisitingHero(protoId, "0", WQTime.CurrentUnix() + AllianceManager.KnightVisitDurationSeconds, null, null);

    /// <summary>Adds a friend who stays for a day. One who is here already doesn't stay any longer.</summary>
    public void SpawnAndIntroduceFriend(FriendInfo info)
    {
        if (SpawnAndRegisterFriend(info) is not { } hero)
            return;
        hero.InvitationTime = WQTime.CurrentUnix() + FriendsStay;
        UpdateFriHeros?.Invoke(1, hero);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Sends heroes to a site, which must have begun its exploration.</summary>
    public void SendHeroesOnExploration(List<string> ids, string locationId)
    {
        if (GetRuin(locationId) is not { IsExploring: true })
            return;
        // Ids that match nobody drop out before the counting: of three ids with the second
        // unknown, the heroes get 0 and 1.
        foreach (var (number, hero) in ids.Select(GetHero).OfType<HeroBehavior>().Index())
        {
            hero.SetLocation(locationId, -1);
            (hero.LastExplorationIndex, hero.LastExplorationTime) = (number, WQTime.CurrentUnix());
            // The reminder was planned under the hero's unique id, and is pointless once the
            // knight is out.
            NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, hero.UniqueId);
            UpdateFriHeros?.Invoke(-1, hero);
        }
        UpdateHeroLocations();
    }

    /// <summary>Brings explorers home. Knights on loan leave after that.</summary>
    public void SendHeroesToFarmHouse(List<string> ids)
    {
        // Looked up once, so that both loops see the same heroes although DestroyHero takes some
        // out of _heroes.
        var home = ids.Select(GetHero).OfType<HeroBehavior>().ToList();
        foreach (var hero in home)
        {
            hero.SetLocation("", -1);
            UpdateFriHeros?.Invoke(1, hero);
        }
        UpdateHeroLocations();
        // Friends keep IsPlayers at its default of true, so they stay.
        foreach (var knight in home.Where(static hero => !hero.IsPlayers))
        {
            knight.IsSpent = true;
            if (knight.IsFreeKnight)
                AllianceManager.CurrentAllianceFlowState = AllianceFlowState.UsedFirstKnight;
            DestroyHero(knight.UniqueId);
        }
    }

    public void DestroyHero(string uniqueId)
    {
        // The entry goes first, so another call with the same id ends here, without events or a
        // save.
        if (!_heroes.Remove(uniqueId, out var hero))
            return;
        if (hero != null)
        {
            Destroy(hero.Owner);
            WQGameNotifications.RaiseHeroRosterUpdate();
        }
        UpdateFriHeros?.Invoke(-1, hero!);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>
    /// Gives back the hero known by this id, or creates one from the record's prefab. Null, with an
    /// error in the log, when the record, its path or the prefab is missing.
    /// </summary>
    private HeroBehavior? SpawnAndRegisterHero(string uniqueId, string heroId)
    {
        if (_heroes.TryGetValue(uniqueId, out var known))
            return known;
        if (GetProtoHero(heroId) is not { prefab: { Length: > 0 } path } || WQAssetManager.Load<SceneObject>(path) is not { } template)
        {
            QxLog.Error($"HeroManager missing heroid {heroId}");
            return null;
        }
        return Register(uniqueId, WQEntitiesManager.CreateEntity(template, Vector3.Zero, 1f, heroId));
    }

    /// <summary>
    /// Replaces an entry with the same id but leaves its entity alone, so callers check _heroes
    /// first.
    /// </summary>
    private HeroBehavior Register(string uniqueId, SceneObject entity)
    {
        var hero = entity.GetOrAdd<HeroBehavior>();
        hero.UniqueId = uniqueId;
        unread.Remove(uniqueId);
        return _heroes[uniqueId] = hero;
    }

    /// <summary>
    /// Setting LastExplorationTime to now puts a newcomer behind those who have been at home longer
    /// when HeroHouse shares out places.
    /// </summary>
    private HeroBehavior? SpawnAndRegisterLocalHero(string heroId)
    {
        if (SpawnAndRegisterHero(heroId, heroId) is not { } hero)
            return null;
        (hero.IsPlayers, hero.levelUnlock, hero.LastExplorationTime) = (true, GetLevelUnlock(heroId), WQTime.CurrentUnix());
        WQGameNotifications.RaiseUnlockHero(hero.ProtoData!);
        WQGameNotifications.RaiseHeroRosterUpdate();
        return hero;
    }

    /// <summary>
    /// Null also for a friend who is here already, unlike SpawnAndRegisterHero, so the caller can't
    /// extend the stay.
    /// </summary>
    private HeroBehavior? SpawnAndRegisterFriend(FriendInfo info)
    {
        if (_heroes.ContainsKey(info.id) || WQAssetManager.Load<SceneObject>("heroes/hero") is not { } template)
            return null;
        var hero = Register(info.id, WQEntitiesManager.CreateEntity(template, Vector3.Zero, 1f));
        (hero.IsFriend, hero.FriInfo) = (true, info);
        return hero;
    }
}
