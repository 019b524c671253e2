namespace Shopvane;

/// <summary>Hides its building behind a construction site until that is through all its stages. A site from the saved game goes on where it was.</summary>
public class MultiStageBuilding : WQConstructableBuilding, IUserBlobCallbacks2
{
    private const string StagesKey = "stages";

    /// <summary>Whether the building stands on the map as a ruin from the beginning, and waits for the wand.</summary>
    public bool Ruin;

    private readonly List<ConstructionStage> _constructionStages = [];
    private readonly List<(SceneObject Part, bool WasShown)> hidden = [];
    private OrderedMap _stageData = [];
    private bool _restoredFromBlob;
    private IProtoMultiStageBuilding? _item;

    /// <summary>Whether the building stands. True from the moment in which its last stage ends, so that rewards are given once.</summary>
    public bool Complete { get; private set; } = true;

    private string BuildingId => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += GoOn;

    /// <summary>Begins a ruin that was added to a farm only after that had loaded.</summary>
    public override void Start()
    {
        if (Ruin && WQEntityChunkManager.AllEntitiesLoaded)
            GoOn();
    }

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= GoOn;

    /// <summary>Called when the player has just bought the building and put it in its place.</summary>
    public override void StartConstruction(IProtoMultiStageBuilding item) => StartConstruction(item, isNew: true);

    public override void FinishConstruction()
    {
        if (Complete || _item is null)
            return;
        Complete = true;
        if (_constructionSite != null)
        {
            BuildingHeroController.Instance?.BuildFinish(_constructionSite);
            Destroy(_constructionSite);
        }
        ShowBuilding();
        WQParticleEffectManager.Instance?.Play(Owner, "Doober_Godrays", Vector3.Zero);
        HarvestDooberHelper.React(Owner);
        DooberBatch.SpawnBuildDoober(Owner, 0f);
        if (!string.IsNullOrEmpty(_item.constructionLoot))
            LootTableManager.Instance?.SpawnDoobersAt(_item.constructionLoot, Owner.Position, 0f, 1);
        WQGameNotifications.RaiseBuildingConstructionComplete(BuildingId);
        ItemManager.Instance?.CheckForAndNotifyOfMarketUnlocks();
        if (_item is ProtoHeroHouse { IsPetHouse: true })
            DialogManager.Instance?.Add(() => WQUIManager.Instance?.OpenCustomDialog<HeroHouseIntroDialog>()?.Setup(BuildingId));
        WQGameManager.RequestSaveUserBlob();
    }

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary { { "complete", Complete } };
        if (Complete)
            return saved;
        var stages = new BlobSaveDictionary();
        foreach (var stage in GetStages())
            stages.Add(stage.saveName, stage.Save());
        saved.Add(StagesKey, stages);
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        Complete = QXUtil.GetOrDefault(membersAndValues, "complete", true);
        _stageData = QXUtil.GetDictionary(membersAndValues, StagesKey) ?? [];
        _restoredFromBlob = true;
    }

    private IEnumerable<ConstructionStage> GetStages() =>
        _constructionSite == null ? [] : _constructionSite.GetAll<ConstructionStage>();

    private void GoOn()
    {
        var isUnfinished = !Complete || Ruin && !_restoredFromBlob;
        if (isUnfinished && _constructionSite == null && !WQGameManager.VisitMode && Get<WQDataScript>()?.Data is IProtoMultiStageBuilding item)
            StartConstruction(item, isNew: false);
    }

    private void StartConstruction(IProtoMultiStageBuilding item, bool isNew)
    {
        (_item, Complete) = (item, false);
        var site = CreateConstructionSite() == null ? null : _constructionSite!.Get<MultiStageConstructionSite>();
        if (site is null)
        {
            // The player has paid for the building, and so gets it.
            Log.Error($"{BuildingId} has no construction site");
            FinishConstruction();
            return;
        }
        _constructionSite!.Name = "Construction_" + BuildingId;
        CollectStages(item);
        if (!Ruin && item.constructionTimeSeconds > 0 && _constructionStages.Count > 0)
            BuildingHeroController.Instance?.SpawnBuildingHero(_constructionSite);
        HideBuilding();
        site.StartConstruction(this, _constructionStages, isNew);
    }

    private void CollectStages(IProtoMultiStageBuilding item)
    {
        _constructionStages.Clear();
        var needsGoods = item.upgradeCosts is { Length: > 0 };
        var needsTime = item.constructionTimeSeconds > 0;
        var stages = GetStages().ToList();
        // A workshop has to be finished with a tap even if it needs neither goods nor time.
        var needsTap = Ruin || needsGoods || needsTime || item is ProtoWorkshop && !stages.Exists(static stage => stage is TimeConstructionStage);
        foreach (var stage in stages)
        {
            stage.Setup(item, Get<WQDataScript>());
            stage.Load(QXUtil.GetDictionary(_stageData, stage.saveName) ?? []);
            var isNeeded = stage switch
            {
                InventoryConstructionStage => needsGoods,
                TimeConstructionStage => needsTime,
                _ => needsTap,
            };
            if (isNeeded && !stage.IsComplete)
                _constructionStages.Add(stage);
        }
    }

    /// <summary>Hides all but the site. The building's place, its record and this component stay, so that the farm still knows it.</summary>
    private void HideBuilding()
    {
        SwitchComponents(false);
        foreach (var part in Owner.Children)
            if (part != _constructionSite)
                hidden.Add((part, part.Active));
        foreach (var (part, _) in hidden)
            part.Active = false;
    }

    private void ShowBuilding()
    {
        foreach (var (part, wasShown) in hidden)
            part.Show(wasShown);
        hidden.Clear();
        SwitchComponents(true);
    }

    private void SwitchComponents(bool isOn)
    {
        foreach (var component in Owner.Components.ToArray())
            if (component is not (MultiStageBuilding or WQObstruction or WQDataScript))
                component.Enabled = isOn;
    }
}
