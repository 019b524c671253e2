namespace Shopvane;

/// <summary>Messages of the day. A card comes by itself when the player reaches its level; what he saw of each, and put off, is kept.</summary>
public class MotdManager : SavedComponent
{
    public static MotdManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        base.Awake();
        WQLevelManager.LevelUp += OnLevelUp;
    }

    public override void OnDestroy() => WQLevelManager.LevelUp -= OnLevelUp;

    /// <summary>Not now: the card stays away for its own time.</summary>
    public void BeginManualCooldown(ProtoMotd? card)
    {
        if (card is not { cooldownSeconds: > 0 })
            return;
        card.runtimeCooldownExpiration = WQTime.CurrentUnix() + card.cooldownSeconds;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>The cards wait for the player to be on the farm, and for the celebration to end.</summary>
    private static void OnLevelUp(WQLevelManager levelManager, ProtoLevel newLevel)
    {
        if (WQUIManager.Instance is not { } ui)
            return;
        foreach (var card in WQProtoDatabase.All<ProtoMotd>())
            if (card.levelRequirement == newLevel.level && card.CheckRequirements())
                Attention.WhenFree(() => ui.QueueDialog(ui.GetCustomDialogTemplate(card.prefab ?? ""), dialog =>
                {
                    card.runtimeAutopopViewedCount++;
                    dialog.Get<DialogMOTD>()!.MotdData = card;
                }));
    }

    protected override void Exchange(SavedFields fields)
    {
        var cards = fields.Part("cards");
        foreach (var card in WQProtoDatabase.All<ProtoMotd>())
        {
            if (cards?.Part(card.id!) is not { } saved)
                continue;
            card.runtimeViewed = saved.Value("V", card.runtimeViewed);
            card.runtimeCooldownExpiration = saved.Value("C", card.runtimeCooldownExpiration);
            card.runtimeLimitedTimeExpiration = saved.Value("L", card.runtimeLimitedTimeExpiration);
            card.runtimeAutopopViewedCount = saved.Value("RV", card.runtimeAutopopViewedCount);
            card.runtimeNextAllowedAutopop = saved.Value("NAA", card.runtimeNextAllowedAutopop);
        }
    }
}
