/*
 * Turns the heroes into a saved section and back. Each saved id is restored on its own: an id
 * found among the hero prototypes becomes a local hero, any other goes through the guest and
 * friend path. Records that give no hero are kept and go into the next save beside the living
 * heroes, so the restore must come before the save.
 */
namespace Shopvane;

public partial class HeroManager
{
    private const string Section = "heroes";

    /// <summary>Saved heroes that this version of the game can't show. They are saved again unchanged.</summary>
    private readonly OrderedMap unread = [];

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var heroes = new BlobSaveDictionary(((IDictionary)unread).GetEnumerator());
        // Starts from the kept records, so that saving doesn't drop heroes who couldn't be
        // restored.
        foreach (var (id, hero) in _heroes)
            heroes.Add(id, hero.GetBlobDataToSave());
        return new BlobSaveDictionary { { Section, heroes } };
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (QXUtil.GetDictionary(membersAndValues, Section) is not { } saved)
            return;
        foreach (var id in saved.Keys)
        {
            HeroBehavior? hero = null;
            // Caught for each hero, so that one broken record doesn't stop those after it.
            try
            {
                hero = Restore(id, QXUtil.GetDictionary(saved, id) ?? []);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"hero {id}");
            }
            if (hero is null)
                unread[id] = saved[id];
        }
    }

    /// <summary>Restores a guest or a friend from the saved game.</summary>
    public HeroBehavior? RestoreVisitingHeroFromHash(OrderedMap record)
    {
        var state = QXUtil.GetDictionary(record, "st") ?? [];
        // A friend without "info" gives null, and RestoreFromBlobData then keeps the record.
        var hero = !SavedValue.Read(state, "isfriend", false) ? SpawnAndRegisterHero(SavedValue.Read(state, "uid", ""), SavedValue.Read(state, "pid", ""))
            : QXUtil.GetDictionary(state, "info") is { } friend ? SpawnAndRegisterFriend(FriendInfo.Read(friend, new HashSet<string>())) : null;
        hero?.RestoreFromBlobData(record);
        WQGameNotifications.RaiseHeroRosterUpdate();
        return hero;
    }

    private HeroBehavior? Restore(string id, OrderedMap record)
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(id) is null)
            return RestoreVisitingHeroFromHash(record);
        var hero = SpawnAndRegisterLocalHero(id);
        hero?.SetVisibility(false);
        hero?.RestoreFromBlobData(record);
        return hero;
    }
}
