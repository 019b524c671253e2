namespace Shopvane;

/// <summary>The card of a hero who could go exploring. For one who can't go now, it tells why.</summary>
public class FarmSceneFarmHandCell : Component
{
    public Sprite face;
    public Label nameLabel;
    public Label? stateLabel;

    /// <summary>Mark a hero who is out exploring, and one who isn't on the farm yet.</summary>
    public SceneObject? HeroBusy, HeroLocked;

    /// <summary>Marks a hero who stands on a pedestal.</summary>
    public SceneObject? chosen;

    private ProtoHero? record;

    public string HeroId { get; private set; } = "";

    public bool IsFree => Hero is { IsAvailable: true };

    private HeroBehavior? Hero => HeroManager.Instance?.GetHero(HeroId).Alive();

    public void Setup(string id)
    {
        HeroId = Owner.Name = id;
        var hero = Hero;
        record = hero?.ProtoData ?? HeroManager.Instance?.GetProtoHero(id);
        face.SetSpriteToFit(record?.icon ?? "face-01");
        if (hero is { IsFriend: true, FriInfo: { } head })
            IconManager.PopulateFriendHead(head, face);
        face.gray = hero is null;
        face.Alpha = IsFree || stateLabel == null ? 1f : 0.55f;
        nameLabel.Text = hero is { IsFriend: true, FriInfo: { } friend } ? friend.name ?? "" : record?.GetItemTitle() ?? "";
        HeroBusy.Show(hero is { IsExploring: true });
        HeroLocked.Show(hero is null);
        SetHeroDrop(false);
    }

    public void SetHeroDrop(bool dropped)
    {
        chosen.Show(dropped);
        stateLabel.Write(dropped ? VLoc.T("Dialogs", "Adventure_Chosen") : "");
    }

    /// <summary>Counts down the time until the finds are there. The hero is only free once these are collected.</summary>
    public override void Update()
    {
        if (stateLabel != null && Hero is { IsExploring: true } hero && HeroManager.Instance?.GetRuin(hero.LocationId).Alive() is { } there)
            stateLabel.Text = there.GetTimeRemainingString() is { Length: > 0 } time ? time : VLoc.T("Dialogs", "Adventure_Finds") ?? "";
    }

    public void TellWhy() => ToasterHelper.ShowInfoToaster($"{nameLabel.Text}\n{WhyAway()}", 2f, customIcon: record?.icon ?? "");

    public void AddFigure(SceneObject place)
    {
        if (Hero is { IsFriend: true, FriInfo: { } friend } && IconManager.PlaceFigure(place, friend.face) != null)
            return;
        var look = UIHelper.AttachVisual(place, record?.id ?? "");
        if (look == null && WQAssetManager.Load<SceneObject>("heroes/ui/helping-hand") is { } guest)
            look = UIHelper.AddChild(place, guest);
        look.Alive()?.GetOrAdd<HeroUIBehavior>().Setup(FarmHandAnim.IDLE, [], FarmHandAnim.WAVE);
    }

    private string? WhyAway()
    {
        var heroes = HeroManager.Instance;
        if (heroes?.GetRuin(Hero?.LocationId).Alive() is { ProtoData: { } site } there)
            return VLoc.T2("Dialogs", there.SecondsRemainingForExploration > 0 ? "Adventure_Exploring" : "Adventure_WaitsAt", "name", site.GetItemTitle());
        if (heroes?.GetUnlockWithRuin(HeroId) is { } home && WQProtoDatabase.GetDataByTypeAndId<ProtoRuin>(home) is { } place)
            return VLoc.T2("Dialogs", "Adventure_WaitsAt", "name", place.GetItemTitle());
        return heroes?.TellHowToGet(HeroId);
    }
}
