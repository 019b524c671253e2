/*
 * Follows a wheat field, and a few hens, through sowing or feeding, growing, ripening and harvest
 * in a real running game. Each test gets its own StartedGame, is taken to the farm by the
 * constructor and closes the game in Dispose. Some tests call the MillStage directly: OnInteract
 * sows, OnPayToRush ripens at once and Complete harvests. Others go through the screen with taps
 * and queued pointer events. Game.Run then has to let game time pass before the purse, the stage
 * flags or the windows show the outcome.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Fields from the seed to the harvest, in the started game.</summary>
[Trait("Process", "Farms")]
public sealed class MillTests : IDisposable
{
    private const string Wheat = "Wheat_01";

    private readonly StartedGame started = new();

    public MillTests()
    {
        Game.GoToTheFarm();
        // At 0 percent no harvest turns up a chest by luck, so item counts and taps stay
        // predictable. The chest test raises the odds itself.
        SetChestOdds(0);
    }

    private static WQInventory Purse => InventoryHelper.Currency!;

    /// <summary>
    /// Looked up by name on each use, so after a restart within a test it gives the field of the
    /// new scene.
    /// </summary>
    private static MillStage Field => Find("Wheat_Crop_01");

    private GameDriver Game => started.Play;

    public void Dispose() => started.Dispose();

    [Fact]
    public void ChestFoundWhileHarvestingDoesNotBlockTheField()
    {
        SetChestOdds(100);
        Field.OnInteract("coin");
        Field.OnPayToRush(0, 0, 1);
        // Remembers the chests that already exist, so that Except below leaves just the one this
        // harvest brought up.
        var chests = SceneObject.FindAll<TreasureChestController>();
        Field.Complete();
        var chest = Assert.Single(SceneObject.FindAll<TreasureChestController>().Except(chests));
        Game.Run(4f);
        Assert.False(WQObstructionManager.Instance!.IsAreaObstructed(chest.Owner.Position, 2, 2));
        // The field must accept a new seed while the chest is still lying there unopened.
        Assert.True(Field.OnInteract("coin") && Field.Wait);
        Assert.True(chest.OnTouch(new WQTapEvent(default)));
        Game.Run(1f);
        Game.Tap("HopeBox(Clone)/Take");
        Game.Run(4f);
        // The local still holds a reference, so this can only be true because the comparison
        // treats a destroyed object as null.
        Assert.True(chest == null);
    }

    [Fact]
    public void SownFieldRipensAfterItsGrowthTimeAndIsHarvestedOnce()
    {
        var heard = new List<string>();
        MillStage.ObjectToolCompleteTap += _ => heard.Add("paid");
        MillStage.ObjectWaitStarted += (_, id) => heard.Add("grows " + id);
        MillStage.ObjectWaitComplete += _ => heard.Add("ready");
        MillStage.Collect += (_, loot) => heard.Add("harvested " + loot![Wheat]);
        var coins = Purse.GetCount("coin");

        // An empty field reports -1 seconds left, whereas a ripe one further down reports 0.
        Assert.Equal((true, false, -1), (Field.Interact, Field.Wait, Field.remainTime()));
        // Harvesting an empty field must do nothing; a stray event would show up in the list
        // compared at the end.
        Field.Complete();
        // Corn is not a seed for this field. The call still returns true, so only Interact tells
        // that nothing was sown.
        Assert.True(Field.OnInteract("Corn_01") && Field.Interact);
        Assert.True(Field.OnInteract("coin"));
        // Sowing a field that already grows also returns true but must not charge again: the purse
        // is down by 1, not 2.
        Assert.True(Field.OnInteract("coin"));
        Assert.Equal(coins - 1, Purse.GetCount("coin"));
        Assert.InRange(Field.remainTime(), 59, 60);

        // Growth takes 60 seconds: after 59 the field still waits, and 2 more take it to 61, past
        // the end.
        Game.Run(59f);
        Assert.True(Field.Wait);
        Game.Run(2f);
        Assert.Equal((true, 0), (Field.Tap, Field.remainTime()));
        Field.Complete();
        // A second harvest straight after the first must yield nothing, so "harvested 2" may be
        // heard just once.
        Field.Complete();
        Game.Run(4f);
        Assert.Equal(["paid", "grows Wheat_Crop_01", "ready", "harvested 2"], heard);
        Assert.Equal((2, true), (Purse.GetCount(Wheat), Field.Interact));
    }

    [Fact]
    public void AdjacentRipeFieldsShareOneBubble()
    {
        MillStage[] fields = [.. SceneObject.FindAll<MillStage>().Where(static field => field.Owner.Name.StartsWith("Wheat_Crop", StringComparison.Ordinal))];
        foreach (var field in fields)
            field.OnInteract("coin");
        // Two seconds more than the growth time, so both fields are ripe.
        Game.Run(62f);
        var speaker = Assert.Single(fields, HasBubble);
        speaker.Complete();
        Game.Run(4f);
        // Once the field with the bubble is harvested, the bubble moves to its neighbour. Single
        // also demands that there are exactly two fields, as it throws otherwise.
        Assert.True(HasBubble(fields.Single(field => field != speaker)));

        // A field without a Pick gives null here, and null == true is false, so it counts as
        // having no bubble.
        static bool HasBubble(MillStage field) => field.Get<FastFinish>()!.Pick?.Icon!.Owner.ActiveInHierarchy == true;
    }

    [Fact]
    public void WheatTaskWaitsUntilAFieldIsRipeThenLeadsThere()
    {
        var fields = WQEntitiesManager.GetWorldEntitiesByGroupName("Wheat_Crop_Group").Select(static field => field.Get<MillStage>()!).ToList();
        foreach (var field in fields)
            field.OnInteract("coin");
        var task = new ProtoQuestTask { type = QuestTaskType.ResourceChanged, param = Wheat };
        // While each field is still growing there is a delay to report; one ripe field is enough
        // to make it null.
        Assert.NotNull(QuestHelp.DelayOf(task));
        // Ripens the last field and not the first, so an arrow that simply went to the start of
        // the group would fail the test.
        fields[^1].OnPayToRush(0, 0, 1);
        Assert.Null(QuestHelp.DelayOf(task));
        GameActionUtils.GotoCrafting(Wheat);
        Game.WaitFor(static () => BouncyArrow.Target != null, "No arrow comes");
        Assert.Equal((fields[^1].Owner, true), (BouncyArrow.Target, fields[0].Wait));
    }

    [Fact]
    public void ClickingAgainRightAfterFeedingOpensNoWindow()
    {
        JourneySteps.All["level"]("12");
        InventoryHelper.Currency!.Add("Corn_01", 1, "Test");
        JourneySteps.All["place"]("Chicken_Basic_01 4 12");
        var hen = SceneObject.FindAll<MillStage>().Single(static one => one.Owner.Name.StartsWith("Chicken_Basic_01", StringComparison.Ordinal)).Owner;
        // The taps below go to places on the screen, so the hen has to be in view first.
        WQRtsCameraController.Instance!.FocusAtLocation(hen.Position, 0f, null, 1f);
        Game.Run(3f);
        // Tapping the sign with the hen's wish works like tapping the hen.
        Game.Tap($"{hen.Name}/Hungry/Wish");
        Game.Run(0.5f);
        Game.Tap("Field_Tool(Clone)");
        // The next tap comes 0.3 seconds after feeding and must be ignored. The one at the end
        // comes 2.8 seconds after feeding and must open the window.
        Game.Run(0.3f);
        Game.Tap(hen.Name);
        Game.Run(0.5f);
        Assert.Equal((true, false), (hen.Get<MillStage>()!.Wait, PickWindowManager.Instance!.IsPickWindowOpen()));
        Game.Run(2f);
        Game.Tap(hen.Name);
        Game.WaitFor("Pick_Window(Clone)");
    }

    [Fact]
    public void FoodCanBeDraggedToTheSignThatAsksForIt()
    {
        JourneySteps.All["level"]("12");
        InventoryHelper.Currency!.Add("Corn_01", 2, "Test");
        JourneySteps.All["place"]("Chicken_Basic_01 4 12");
        JourneySteps.All["place"]("Chicken_Basic_01 10 12");
        var hens = SceneObject.FindAll<MillStage>().Where(static one => one.Owner.Name.StartsWith("Chicken_Basic_01", StringComparison.Ordinal)).ToList();
        WQRtsCameraController.Instance!.FocusAtLocation(hens[0].Owner.Position, 0f, null, 1f);
        Game.Run(3f);
        Game.Tap(hens[0].Owner.Name);
        Game.Run(0.5f);
        Game.Grab("Field_Tool(Clone)");
        var sign = Camera.Main!.WorldToScreen(hens[1].GetInChildren<HungerSign>()!.sign.Position);
        // The pointer first stops 150 away from the sign and then moves onto it, so the food
        // arrives by dragging. The target is the sign's own position, not the hen's.
        InputQueue.Add(new InputEvent(InputKind.PointerMove, new Vector2(sign.X, sign.Y + 150f)));
        Game.Run(0.1f);
        InputQueue.Add(new InputEvent(InputKind.PointerMove, new Vector2(sign.X, sign.Y)));
        Game.Run(0.1f);
        Assert.True(hens[1].Wait);
    }

    [Fact]
    public void ReleasedSeedBagSowsNoMoreFields()
    {
        var (next, place) = SowOneField();
        // Queued events are handled in order. The bag is let go before the pointer reaches the
        // next field, so that field must stay empty.
        InputQueue.Add(new InputEvent(InputKind.PointerUp, Pointer.Position));
        InputQueue.Add(new InputEvent(InputKind.PointerMove, place));
        Game.Run(0.1f);
        Assert.Equal((true, true), (Field.Wait, next.Interact));
    }

    [Fact]
    public void QuickStrokeAlsoSowsTheFieldOnWhichItEnds()
    {
        var (last, place) = SowOneField();
        // The reverse order of the test above: the move and the release fall into the same short
        // run, and the move must still sow before the release ends the stroke.
        InputQueue.Add(new InputEvent(InputKind.PointerMove, place));
        InputQueue.Add(new InputEvent(InputKind.PointerUp, place));
        Game.Run(0.1f);
        Assert.Equal((true, true), (Field.Wait, last.Wait));
    }

    [Fact]
    public void BubbleOfAVisibleFieldStaysBelowTheHudCounters()
    {
        Field.OnInteract("coin");
        Field.OnPayToRush(0, 0, 1);
        // Looks 350 beside the field, so that it is in view but away from the middle, where its
        // bubble could run into the counters.
        WQRtsCameraController.Instance!.FocusAtLocation(Field.Owner.Position - new Vector3(0f, 0f, 350f), 0f, null, 1f);
        Game.Run(3f);
        var bubble = Field.Get<FastFinish>()!.Pick!.Get<WQUIFollowTarget>()!;
        var box = bubble.Get<BoxCollider>()!;
        // The last argument is a tolerance: the bubble may be covered by up to 1 in height.
        Assert.Equal(0f, bubble.HiddenBy(new Bounds(box.center, box.size)).Y, 1f);
    }

    [Fact]
    public void AFriendsSeedCostsNothingAndDoublesOneHarvest()
    {
        // A seed that arrives while nothing grows is not kept for the next crop.
        NeighborVisitManager.SpeedSeedReceived(0, Field.GetId());
        Assert.False(Field.HasFriendsHelp);
        Field.OnInteract("coin");
        // Only the first call brings a helper; the second has to return false.
        Assert.True(NeighbourHelp.Come() && !NeighbourHelp.Come());
        // The neighbour who helped stays on the farm for the day.
        Assert.Single(HeroManager.Instance!.FriHeroList);
        Assert.NotNull(Game.Find("friend"));
        Game.Run(1f);
        // With two helpers, the card shows their faces in turn.
        var before = Game.Find("HelpCard(Clone)/Face")!.Get<Sprite>()!.SpriteName;
        // Sends the second seed from whichever of the two neighbours is not on the card now: if
        // face-1003 is shown, 1002 sends it. The picture therefore has to change.
        NeighborVisitManager.SpeedSeedReceived(before == "face-1003" ? 1002 : 1003, Field.GetId());
        Game.WaitFor(() => Game.Find("HelpCard(Clone)/Face")!.Get<Sprite>()!.SpriteName != before, "The second helper is not seen", 5f);
        // A player who closes the window without using the seed can open it from the card again.
        Game.Tap("HelpCard(Clone)");
        Game.WaitFor("Pick_Window(Clone)");
        PickWindowManager.Instance!.ShutdownPickWindow();
        Game.Run(3f);
        Game.Tap("HelpCard(Clone)");
        Game.Tap("Pick_Window(Clone)/Grow");
        Game.Run(1f);
        Assert.True(Field.Tap);
        Field.Complete();
        Game.Run(4f);
        // A harvest is 2 wheat, so 4 is the doubled one. The help is used up with it, even though
        // two friends had sent seeds.
        Assert.Equal((4, false, 0), (Purse.GetCount(Wheat), Field.HasFriendsHelp, NeighborVisitManager.CurrentFriendshipFertilizerCount));
    }

    /// <summary>
    /// Growth takes 60 seconds and 5 pass before closing: 5 + 90 is enough, while 5 + 20 leaves
    /// more than half a minute.
    /// </summary>
    [Theory]
    [InlineData(90, true)]
    [InlineData(20, false)]
    public void CropsGrowWhileTheGameIsClosed(int secondsAway, bool isReady)
    {
        Field.OnInteract("coin");
        Game.Run(5f);
        Game.SaveAndRestart(secondsAway);
        Game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        Game.Run(1f);
        Assert.Equal(isReady, Field.Tap);

        // The clock was set back by a day. The wait is no longer than a full one.
        Field.RestoreFromBlobData(new OrderedMap { ["startTime"] = WQTime.CurrentUnix() + WQTime.DAY });
        // Taken at face value, the start time in the future would give a wait of a day and 60
        // seconds.
        Assert.InRange(Field.remainTime(), 58, 60);
    }

    [Fact]
    public void FinishingACropCostsASeedOrGemsButNothingOnceRipe()
    {
        WQProtoDatabase.GetSetting("GiftingLevelGate")!.stringValue = "1";
        Field.OnInteract("coin");
        Open();
        var gems = Purse.GetCount("key");
        // The first seeds are a present.
        Game.Tap("Pick_Window(Clone)/Grow");
        Assert.Equal((true, 2, gems), (Field.Tap, Purse.GetCount("speedseed"), Purse.GetCount("key")));

        Field.Complete();
        Field.OnInteract("coin");
        Open();
        Game.Tap("Pick_Window(Clone)/Finish");
        Assert.Equal((true, gems - 1), (Field.Tap, Purse.GetCount("key")));
        // The crop was ripened by the gem above, so paying once more must leave the count of gems
        // as it is.
        Field.Get<FastFinish>()!.PayToFinish();
        Assert.Equal(gems - 1, Purse.GetCount("key"));

        void Open()
        {
            // Lets a preceding harvest play out before the tap. Four seconds are far from the 60
            // the crop needs, so the window still has something to finish.
            Game.Run(4f);
            Field.OnTap();
            Game.Run(0.5f);
        }
    }

    [Fact]
    public void AFullSiloKeepsTheCropOnTheField()
    {
        var work = 0;
        WQEngineNotifications.DeedDone += (deed, _, _) => work += deed == DeedKind.CropHarvested ? 1 : 0;
        Field.OnInteract("coin");
        Field.OnPayToRush(0, 0, 1);
        // The silo holds 50 wheat and a harvest brings 2: 49 + 2 is too much, 48 + 2 just fits.
        Purse.Add(Wheat, 49);
        Field.Complete();
        // A refused harvest leaves the field ripe and the silo at 49, and must not be announced as
        // a deed either.
        Assert.Equal((true, 0, 49), (Field.Tap, work, FarmStorageManager.GetItemCount(Wheat)));
        Purse.Remove(Wheat, 1);
        Field.Complete();
        Game.Run(0.1f);
        Assert.Equal((true, 1, 50), (Field.Interact, work, FarmStorageManager.GetItemCount(Wheat)));
    }

    [Fact]
    public void ACropIsNeverRefusedBecauseACompanionWouldDoubleIt()
    {
        PetManager.GetPetById((int)JueseEnum.toboDa2)!.Level = MoneyTreeManager.MaxLevel;
        // Room for a single harvest.
        Purse.Add(Wheat, 48);
        // Doubling is a matter of luck, so one round would prove little. In each round a doubled
        // harvest would need room for 52 and must shrink to the 2 that fit, not be refused.
        for (var i = 0; i < 30; i++)
        {
            Field.OnInteract("coin");
            Field.OnPayToRush(0, 0, 1);
            Field.Complete();
            Game.Run(0.1f);
            Assert.Equal((true, 50), (Field.Interact, FarmStorageManager.GetItemCount(Wheat)));
            Game.Run(4f);
            // Back to 48, so that the next round again has room for exactly 2.
            Purse.Remove(Wheat, 2);
        }
    }

    [Fact]
    public void BuyingSeedsWithGemsWhenOutOfCoinsChargesOnce()
    {
        Purse.Remove("coin", Purse.GetCount("coin"));
        var gems = Purse.GetCount("key");
        Assert.False(Field.OnInteract("coin"));
        Game.Tap("InfoBuyoutNotice(Clone)/Buy");
        Assert.Equal((true, gems - 1), (Field.Wait, Purse.GetCount("key")));

        // The offer is accepted after the coins have arrived: it costs no gems.
        Field.OnPayToRush(0, 0, 1);
        Field.Complete();
        Game.Run(3f);
        Purse.Remove("coin", Purse.GetCount("coin"));
        Field.OnInteract("coin");
        Purse.Add("coin", 1);
        // The offer is still open while this sows with the new coin. Buy then meets a field that
        // already grows, and the gems stay at the count left by the first purchase.
        Assert.True(Field.OnInteract("coin"));
        Game.Tap("InfoBuyoutNotice(Clone)/Buy");
        Assert.Equal((true, gems - 1), (Field.Wait, Purse.GetCount("key")));
    }

    private static MillStage Find(string name) => SceneObject.FindActive(name)!.Get<MillStage>()!;

    private static void SetChestOdds(int percent) => WQProtoDatabase.GetSetting("HarvestChestOdds")!.stringValue = $"{percent}";

    /// <summary>Sows a field and keeps hold of the seed bag. Returns the last field that is still empty, and where it is in the window.</summary>
    private (MillStage Empty, Vector2 Place) SowOneField()
    {
        Game.Tap(Field.Owner.Name);
        Game.Grab("Field_Tool(Clone)");
        Game.CarryTo(Field.Owner.Name);
        // Field has just been sown, so this gives a different one. Last throws if no field in the
        // group is empty.
        var empty = WQEntitiesManager.GetWorldEntitiesByGroupName("Wheat_Crop_Group").Select(static field => field.Get<MillStage>()!)
            .Last(static field => field.Interact);
        // Aims at the middle of the collider, as the pointer has to hit it to sow.
        var place = Camera.Main!.WorldToScreen(empty.Get<Collider>()!.WorldBounds.Center);
        return (empty, new Vector2(place.X, place.Y));
    }
}
