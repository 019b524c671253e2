using System.Reflection;

namespace Shopvane.ReachTests;

/// <summary>
/// Finds what nothing leads to. If a test names something that you have added, add the last link to it. What is meant to be so goes on the test's list, with
/// the reason.
/// </summary>
public sealed class ReachTests : GameTest
{
    /// <summary>Where records bring things to the player's farm.</summary>
    private static readonly string[] Bringing =
    [
        "ProtoEvent.phases.rewardId", "ProtoQuest.rewards.marketItem", "ProtoQuest.onStartActions.param1", "ProtoQuest.onCompleteActions.param1",
    ];

    /// <summary>Parts that screens and figures may have, and why ours do without them.</summary>
    private static readonly string[] LeftOut =
    [
        // Buttons find the window around them by themselves, or open one by its name.
        "WQButtonCloseDialog.dialogToClose", "WQButtonOpenDialog.dialogTemplate", "ButtonConnectToXorb.parentDialog",

        // Already part of another picture or text: the tail of a bubble, the frame of a window, the title on its ribbon.
        "MarketNpcBubble.jiantou", "PickWindow.BackgroundLocation", "WQScaledBackground.CenterGroup", "TapEnableRandomGameObject.IdleGameObject",
        "MerchantDialog.TitleLabel", "MerchantDialog.NameLabel", "RequirementsCell.Backgrounds", "WQDisabledButton.EnabledBackground",
        "WQDisabledButton.DisabledBackground", "WQDisabledButton.buttonCollider", "HUD.normalPanel", "DialogMOTD.scaleTransform",
        "LoadingScreenController.LocLogo", "LoadingScreenController.LocLogoBackground",

        // Found in another place: counters stay above a window, a touch names an ingredient, and the prize tent and new land have windows of their own.
        "MarketRestockPanel.dimond", "MarketRestockPanel.coin", "HudDPDisplay.DooberAnchor", "WQHudResourceDisplay.PlusIcon", "HudEnergyDisplay.boxCollider",
        "CraftingRequirementCell.NameLabel", "CraftingDialog.HelpButton", "CraftingDialog.BackgroundPanel", "DescriptionToaster.CustomTextGroup",
        "DescriptionToaster.CustomTextLabel", "RateThisGamePanel.PlusOneButton", "WQGuitarPick.bangzhu", "WQGuitarPick.iconSlave",

        // A goods card says it more briefly: the price of one piece and of a licence, and a lock. The other menus of a shelf say it on their buttons.
        "MarketGoodItem.authorize", "MarketGoodItem.retockNum", "MarketGoodItem.sellTotalPrice", "MarketGoodItem.DeleteDisableBtn", "MarketGoodItem.LockItem",
        "MarketHotSellItem.remaiTipGo", "MarketUpgradepanel.FtueBiaoshi",

        // Effects that have others in their place: a stamp on a filled order, goods that land on the merchant's table, leaves that fly up at a harvest.
        "MerchantOfferCell.CompleteEffectEdge", "MerchantOfferCell.CompleteEffectCenter", "MerchantDialog.CharacterAnimation",
        "MerchantDialog.AnimalAnimation", "MillStage.DooberVisual", "RuinBehavior.DefaultTends", "ToolInteractionWindow.TouchInteractAnimation",
        "WQHudResourceDisplay.FXObject", "RandomlyAppearingAnimator.TransitionInParticles", "RandomlyAppearingAnimator.TransitionOutParticles",
        "LoadingScreenController.LogoAnimationNode",

        // Places and templates without which things appear at their owner, and lists that fit without being scrolled.
        "DailyTreasureChest.SpawnPosition", "WQParticleEffectManager.ParticlePool", "HarvestDoober.dooberContainer", "HarvestDooberHelper.template",
        "WQAttachUI.UITemplate", "WQAttachUI.Target", "CraftingDialog.SnappedPanel", "CraftingDialog.CraftPanel",

        // Payments, networks and obstacles that this game doesn't have, and starting values that none of its rules needs.
        "GoogleSymble.payConfig", "GenericLockedPanel.SocialConnectContainer", "GenericLockedPanel.GameCenterConnect", "GenericLockedPanel.GooglePlusConnect",
        "ObstacleStage.currentVisual", "ObstacleStage.transitionEffects", "TuningKeyValues.key", "LoadingScreenController.NewManager",
    ];

    private static readonly GameCode Code = new();

    private readonly GameContent content;

    public ReachTests() => content = new GameContent();

    [Fact]
    public void EverythingForTheFarmCanBeHad()
    {
        var farm = content.Records.Values.OfType<ProtoMapZone>().Single(static zone => zone.isEverything);
        var brought = content.RecordTexts.Where(static place => Bringing.Contains(place.Member)).Concat(GameContent.TextsOf("", farm))
            .Select(static place => place.Text).Concat(content.SceneTexts).Concat(Code.Texts).ToHashSet();
        var groups = content.Records.ToLookup(static record => (record.Value as IProtoMarketItem)?.groupName, static record => record.Key);
        var lastLevel = content.Records.Values.OfType<ProtoLevel>().Max(static level => level.level);

        Report(
            from record in content.Records
            where record.Value is IProtoPrefab { prefab.Length: > 0 } && !IsGroup(record.Key)
            where !brought.Contains(record.Key) && !IsSold(record.Value)
            select record.Key);

        bool IsGroup(string id) => groups[id].Any(member => member != id);

        // The store only shows prizes to players who have won them.
        bool IsSold(ProtoData record) =>
            record is IProtoMarketItem { showInMarket: true } item
            && item.levelUnlock <= lastLevel
            && item.visibleExpression?.rpnStream?.Contains("isGranted") != true;
    }

    [Fact]
    public void EveryWindowIsOpened()
    {
        var windows = content.Records.Values.OfType<ProtoUIManagerData>().Single();
        var classes = windows.prefabNameFromComponentType!.ToLookup(static window => window.Value, static window => window.Key);
        var named = content.RecordTexts.Where(static place => !place.Member.StartsWith(nameof(ProtoUIManagerData), StringComparison.Ordinal))
            .Select(static place => place.Text).Concat(content.Texts).Concat(Code.Texts).Concat(Code.OpenedClasses).ToHashSet(StringComparer.OrdinalIgnoreCase);

        Report(windows.dialogPrefabs!.Where(path =>
            !named.Contains(path)
            && !named.Contains(Path.GetFileName(path))
            && !classes[path].Any(named.Contains)
            && !content.NamedTemplates.Contains(Assets.Load<SceneObject>(path)!)),
            // News about the silo. Farms have had one from the start, but published records can change that.
            "ui/dialogs/SiloTease");
    }

    [Fact]
    public void EveryPlaceToExploreIsOnTheMap()
    {
        var pins = Assets.Load<SceneObject>("ui/dialogs/AdventureMap")!.GetAllInChildren<AdventureMapPin>(includeInactive: true)
            .Select(static pin => pin.record).ToHashSet();
        Report(
            from record in content.Records
            where record.Value is ProtoRuin { numHeroSlots: > 0, ruinType: RuinType.FarmScene } && !pins.Contains(record.Key)
            select record.Key);
    }

    /// <summary>Without its first card, an event's tent doesn't react to taps. The last one hands out the prizes that nobody collected.</summary>
    [Fact]
    public void EveryEventHasItsNewsAndAllNewsIsSwitchedOn()
    {
        var values = Json.ReadMap(File.ReadAllText(Path.Combine(Assets.Folder, "config", "runtime-values.json")))!;
        var on = ((string)values["MotdEnabledCards"]!).Split(", ");
        Report(content.Records.Where(static record => record.Value is ProtoMotd).Select(static record => record.Key).Except(on));
        var cards = content.Records.Values.OfType<ProtoMotd>().ToList();
        Report(
            from record in content.Records
            where record.Value is ProtoEvent
            from type in (MotdCardType[])[MotdCardType.EventIntro, MotdCardType.EndOfEvent]
            where !cards.Exists(card => card.cardType == type && card.cardDataProtoId == record.Key)
            select $"{record.Key} ({type})");
    }

    [Fact]
    public void EveryPartOfAComponentIsFilledIn()
    {
        var types = GameCode.Assemblies.SelectMany(static assembly => assembly.GetTypes())
            .Where(static type => !type.IsGenericTypeDefinition && (type.IsSubclassOf(typeof(Component)) || AuthoredMember.IsRecord(type)));

        Report(
            from type in types
            from field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where AuthoredMember.Find(type, field.Name) != null && IsSeenOrHeard(AuthoredMember.ElementType(field.FieldType) ?? field.FieldType)
            where !Code.SetFields.Contains($"{type.Name}.{field.Name}")
            where content.FilledFields.GetValueOrDefault(field.Name)?.Any(type.IsAssignableFrom) != true
            select $"{type.Name}.{field.Name}",
            [
                .. LeftOut,
                // Figures that move all the time. The animals of today rest in between.
                "AnimationRandomizer.loopAnimation",
                // Only a menu that opens inside of a smaller area needs these.
                "WQContextMenuBounds.UpperLeftLimit", "WQContextMenuBounds.LowerRightLimit",
            ]);

        static bool IsSeenOrHeard(Type type) => type == typeof(string) || type.IsSubclassOf(typeof(EngineObject));
    }

    private static void Report(IEnumerable<string> found, params string[] meant)
    {
        var lost = found.Except(meant).ToList();
        Assert.True(lost.Count == 0, "Nothing leads to " + string.Join(", ", lost));
    }
}
