namespace Shopvane;

public sealed partial class ZaziZazuManager
{
    private const string SettingPrefix = "ZaziZazu";

    /// <summary>The most animals of a friend that are shown. Nobody has so many, but a friend's save may say anything.</summary>
    private const int MostVisited = 100;

    /// <summary>Animals of kinds that the game doesn't know. They stay in the save.</summary>
    private readonly List<ZaziZazuAnimalObject> strangers = [];

    public override BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = base.GetBlobDataToSave()!;
        foreach (var animal in zaziZazuAnimals.Values.Concat(strangers))
            saved.Add($"{animal.id}", animal.Save());
        return saved;
    }

    /// <summary>Hearts have also come while the game was closed; eggs haven't.</summary>
    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        BringHearts();
        zaziZazuAnimals.Clear();
        strangers.Clear();
        foreach (var animal in Animals(membersAndValues))
            if (!animal.IsKnown)
                strangers.Add(animal);
            else
                zaziZazuAnimals[animal.id] = animal;
    }

    /// <summary>Shows the little farm of the friend whose save was fetched last.</summary>
    public void LoadFriendBlob()
    {
        if (new WQBlobIO(WQGameManager.FriendBlobName, isBackedUp: false).ReadPartOf(nameof(ZaziZazuManager)) is not { } section)
        {
            ToasterHelper.ShowInfoToaster(ZaziZazu.Text("FriendHasNone"));
            return;
        }
        zaziZazuVistAnimals.Clear();
        foreach (var animal in Animals(section).Where(static animal => animal.IsKnown).Take(MostVisited))
            zaziZazuVistAnimals[animal.id] = animal;
        WQUIManager.Instance?.OpenCustomDialog<ZaziZazu>()?.Setup(isVisitMode: true);
    }

    protected override void Exchange(SavedFields fields)
    {
        var now = WQTime.CurrentUnix();
        animalsMaxNum = fields.Value("ZaziZazuAnimalsMaxNum", animalsMaxNum, 10);
        moodMaxNum = fields.Value("ZaziZazuMoodMaxNum", moodMaxNum, 10);
        startTime = fields.Value("ZaziZazuMoodStartTime", startTime, now);
        zaziZazuMoodNum = fields.Value("ZaziZazuMoodNum", zaziZazuMoodNum, 10);
        eggStartTime = Math.Min(now, fields.Value("ZaziZazuEggStartTime", eggStartTime, now));
        zaziZazuAnimalsNum = fields.Value("ZaziZazuAnimalsNum", zaziZazuAnimalsNum);
    }

    private static IEnumerable<ZaziZazuAnimalObject> Animals(OrderedMap section) =>
        section.Where(static entry => !entry.Key.StartsWith(SettingPrefix, StringComparison.Ordinal))
            .Select(static entry => entry.Value).OfType<OrderedMap>().Select(SavedRecord.Load<ZaziZazuAnimalObject>);
}
