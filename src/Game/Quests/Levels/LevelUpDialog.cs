namespace Shopvane;

/// <summary>Celebrates a new level: what it brings, and its reward. Afterwards the view moves to what is new.</summary>
[Order(-1)]
public class LevelUpDialog : Component
{
    private const float BarWidth = 600f;
    private const int Gift = 2, GiftPlace = 58, PictureOfLevel = 3, LevelsOfBar = 10;

    /// <summary>The first level whose celebration offers anything for money.</summary>
    private const int FirstGiftLevel = 5;

    /// <summary>The dialogs that may stay open beside a celebration, by the classes on their roots. All others are closed.</summary>
    private static readonly string[] Companions =
    [
        nameof(LevelUpDialog), "JueseUpDialog", nameof(MagicCardDialog), nameof(HighestLevelDialog), nameof(GiftPackageDialog_Small),
        "BuyRoleDialog", "YiYuanRoravBao", "BuyPetDialog", nameof(LevelupBounsDialog), "SocialDailyBonusDialog",
        nameof(WQGenericMultifunctionDialog), nameof(SuperMarket),
    ];

    public Label LevelLabel, HintLabel;
    public UnlockList unlocks;

    /// <summary>The flag on the template of the cards. Each card gets a copy of it.</summary>
    public SceneObject newFlag;

    /// <summary>What a neighbour says about the new level.</summary>
    public Label speech;

    /// <summary>The rewards of this level and of those around it.</summary>
    public Grid rewards;

    public Slider LevelUpProgressSp;
    public SceneObject curSelectedTip;
    public Sprite collectIcon;

    /// <summary>The gift package for money, and what is in it.</summary>
    public SceneObject obj1;
    public Label label_coin, label_key, priceLabel;

    public SceneObject shareBtn;

    private readonly List<LevelUpStageRewardItem> stages = [];
    private ProtoCustomLevelUpDialog? _data;
    private bool rewGet;

    /// <summary>Raised when a celebration opens.</summary>
    public static event Action? LevelUpDialogShown;

    public static LevelUpDialog? Instance { get; private set; }

    private LevelUpStageRewardItem? Reward => stages.Find(stage => stage.lv == _data?.level);

    /// <summary>Whether the player can pay for the offer. Nobody else gets to see it.</summary>
    private static bool CanPayOffer => PocketMoney.CanPay(PayConstant.GetPayIdByGift(Gift));

    public static void ShowDialog(ProtoCustomLevelUpDialog levelUpData) => WQUIManager.Instance?.OpenCustomDialog<LevelUpDialog>()?.Setup(levelUpData);

    public void Setup(ProtoCustomLevelUpDialog data)
    {
        _data = data;
        LevelLabel.Text = $"{data.level}";
        if (data.level % 2 == 0 || data.level == WQProtoDatabase.GetMaxLevel()?.level)
            LevelupBounsDialog.Earn();
        var records = WQProtoDatabase.All<ProtoCustomLevelUpDialog>()
            .Where(other => (other.level - 1) / LevelsOfBar == (data.level - 1) / LevelsOfBar)
            .OrderBy(static other => other.level)
            .ToList();
        rewards.cell = new Vector2(BarWidth / (records.Count - 1), 0f);
        rewards.Fill<LevelUpStageRewardItem, ProtoCustomLevelUpDialog>(records, (stage, other) =>
        {
            stages.Add(stage);
            stage.dialog = this;
            stage.Init(other, data.level);
        });
        speech.Text = VLoc.T("Dialogs", $"LevelUp_Speech_{data.level}") ?? "";
        ShowUnlocks(data);
        ShowOffer();
        if (Reward is not { } reward)
            return;
        var part = stages.IndexOf(reward) / (stages.Count - 1f);
        LevelUpProgressSp.Value = MathF.Max(0f, part - 1f / (stages.Count - 1f));
        Tween.Value(() => LevelUpProgressSp.Value, value => LevelUpProgressSp.Value = value, part, 2f, this).After(1f).InRealTime();
        InventoryHelper.Promise(reward.item, reward.count);
        Select(reward);
        collectIcon.SetSpriteToFit(reward.rewardIcon.SpriteName);
    }

    public override void Start()
    {
        Get<WQDialog>()!.CloseDelegate += Settle;
        Instance = this;
        WQToaster.DismissAllToasters();
        LevelUpDialogShown?.Invoke();
    }

    public override void Update()
    {
        // Dialogs that open while this one closes may stay.
        if (Get<WQDialog>()!.IsClosing)
            return;
        foreach (var dialog in WQUIManager.Instance!.GetOpenDialogs())
            if (!Array.Exists(Companions, name => dialog.Owner.Get(name) != null))
                dialog.CloseDialog(isCancel: true, immediately: true);
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnGetStageRewButtonClicked()
    {
        Settle();
        OnClose();
    }

    [Callable]
    public void OnOpenPayDialog()
    {
        if (IAPManager_New.GetGift(Gift) is { } gift)
            PaymentSDK.doCharge(PayConstant.GetPayIdByGift(Gift), GiftPlace, GameText.Of(gift.name), () =>
            {
                Prizes.Give(gift.items, "LevelUp", Vector3.Zero);
                obj1.Alive().Show(false);
            }, picture: "gift-pack-2");
    }

    [Callable]
    public static void OnShare() => GameCenter.ShareToWX(isShareFriend: false, PictureOfLevel, $"share_{WQLevelManager.CurLevel}.jpg");

    /// <summary>Shows what another level brings, or brought.</summary>
    public void OnLevelTipClicked(int lv)
    {
        if (WQProtoDatabase.All<ProtoCustomLevelUpDialog>().FirstOrDefault(record => record.level == lv) is { } record)
            ShowUnlocks(record);
        Select(stages.Find(stage => stage.lv == lv)!);
    }

    [Callable]
    public void OnDialogClosing()
    {
        WQQuestManager.Instance?.ProcessAllQuests();
        // After several levels at once, only the last celebration to close leads on.
        if (_data is null || WQUIManager.Instance!.GetOpenDialogs().Any(dialog => !dialog.IsClosing && dialog.Owner.Get<LevelUpDialog>() != null))
            return;
        if (!OnTheFarm.IsFar && _data.cameraTarget is { Length: > 0 } target)
        {
            // The player will find it in the build store.
            if (WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(target) is { showInMarket: true } and not ProtoRuin)
                return;
            if (GameActionUtils.FindInWorld(target) is { } place && _data.cameraPanEnabledExpression.EvaluateOrDefault(true))
                GameActionUtils.PanCameraUninterrupted(place.Position, _data.cameraZoom, () =>
                {
                    if (_data.autoTapAfterPan && place != null)
                        place.SendMessage("OnInteract");
                });
        }
        if (!GameCenter.isClear && _data.level == WQProtoDatabase.GetMaxLevel()?.level)
            WQUIManager.Instance.OpenCustomDialog<HighestLevelDialog>();
    }

    private void ShowUnlocks(ProtoCustomLevelUpDialog record)
    {
        newFlag.Active = record == _data;
        unlocks.Show(record);
        HintLabel.Owner.Active = unlocks.Count > 0;
        HintLabel.Text = record == _data ? GameText.Of("ui_NewOnFarm") : VLoc.T2("Dialogs", "MarketCard_Unlock", "levelNum", record.level) ?? "";
    }

    private void ShowOffer()
    {
        shareBtn.Active = GameCenter.Instance is { isShowWXShare: true };
        var gift = IAPManager_New.GetGift(Gift);
        obj1.Active = IAPManager_New.OffersByChance && !GameCenter.isClear && gift != null && WQLevelManager.CurLevel >= FirstGiftLevel && CanPayOffer;
        if (!obj1.Active || gift is not { items: [var coins, var gems, ..] })
            return;
        (label_coin.Text, label_key.Text) = (LocaleFormatter.formatNumber(coins.amount), LocaleFormatter.formatNumber(gems.amount));
        PocketMoneyPill.ShowPrice(priceLabel, PayConstant.GetPayIdByGift(Gift));
    }

    private float PlaceOf(int stage) => -BarWidth / 2f + BarWidth * stage / (stages.Count - 1);

    private void Select(LevelUpStageRewardItem stage) =>
        curSelectedTip.LocalPosition = curSelectedTip.LocalPosition with { X = PlaceOf(stages.IndexOf(stage)) };

    /// <summary>Pays the reward once, even if the player closes without collecting it.</summary>
    private void Settle()
    {
        if (rewGet || Reward is not { } reward)
            return;
        rewGet = reward.getTip.Active = true;
        InventoryHelper.KeepPromise(reward.item, reward.count);
        WQUIManager.Instance!.CreateMyDoober(reward.item, reward.count, reward.Owner.Position, 0f, grantImmediate: false, 1, 0);
    }
}
