/*
 * Plays the whole game through a GameDriver in a temporary player folder, and compares what is in
 * memory or in the file before and after a restart. A test changes the game, sets betweenRuns to
 * alter files while no game runs or atStart to interfere once the launch has begun, and then
 * restarts. Restart also waits for the world. Tests that expect the start to stop halfway call
 * SaveAndRestart themselves and call Enter later. ReadFile and WriteFile unpack and pack the save,
 * so that tests can change single values in it.
 */
using System.IO.Compression;
using System.Numerics;
using System.Text;
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>The whole game: started, played, closed and started again.</summary>
[Trait("Process", "Saves")]
public sealed class SavedGameTests : IDisposable
{
    private readonly PlayerFolder player = new();
    private readonly GameDriver game;
    /// <summary>
    /// Both are empty for the first start in the constructor. They aren't cleared after use, so a
    /// later restart runs them again unless the test replaces them.
    /// </summary>
    private Action? betweenRuns, atStart;

    public SavedGameTests()
    {
        // The driver calls this for each start. Files must be changed before Launch.Begin, while
        // atStart needs what the launch has set up.
        game = new GameDriver(() =>
        {
            betweenRuns?.Invoke();
            Launch.Begin();
            atStart?.Invoke();
            // This object must exist before the saved game is read.
            WQEngineNotifications.GameWillLoad += static () => new SceneObject("Forgetful").Add<Forgetful>();
        });
        Enter();
    }

    // Tests count gems, as customers bring coins all the time.
    private static int Gems => InventoryHelper.Currency!.GetCount("key");

    public void Dispose()
    {
        // The probe is static and may still throw after a failed test, so it is removed before the
        // game is closed.
        AtomicFile.Probe = null;
        game.Dispose();
        player.Dispose();
    }

    [Fact]
    public void GemsFlagsAndBuildingsAreRestoredAfterARestart()
    {
        InventoryHelper.Currency!.Add("key", 123);
        InventoryHelper.SetFlag("met the neighbour", 2);
        TuningManager.Instance!.SetTuningValue("luck", 0.5f);
        var gems = Gems;
        var mill = WQEntitiesManager.CreateEntity(Assets.Load<SceneObject>("farm/Loom_01")!, new Vector3(5.5f, 0f, -3.5f), 1f);
        mill.Get<WQDataScript>()!.ProtoInstanceName = "Loom_01";
        mill.Name = "Old Tom";
        mill.LocalEuler = new Vector3(0f, 90f, 0f);
        // Tells the manager the final place. The later shift by 90 is made without this call, so
        // it must not reach the save.
        WQEntitiesManager.Instance!.MoveEntity(mill);
        // Awake sets Memory to null in the next run, so the text can only come back from the save.
        Forgetful.Memory = "where the key lies";
        // If the game is closed while a building is being moved, the building stays where it was.
        EntityPlacementController.Instance!.SelectEntity(mill);
        mill.Position += new Vector3(90f, 0f, 0f);

        Restart();

        Assert.Equal(gems, Gems);
        Assert.Equal(2, InventoryHelper.GetFlag("met the neighbour"));
        Assert.Equal(0.5f, TuningManager.Instance!.GetTuningValue("luck"));
        mill = Assert.Single(WQEntitiesManager.GetWorldEntitiesByProtoId("Loom_01"));
        // The angle is rounded, as it may not come back from the save exactly.
        Assert.Equal(("Old Tom", new Vector3(5.5f, 0f, -3.5f), 90f), (mill.Name, mill.Position, MathF.Round(mill.LocalEuler.Y)));
        Assert.Equal("where the key lies", Forgetful.Memory);

        // A component that can't read its part of the save must not overwrite it.
        Forgetful.Fails = true;
        Restart();
        // Awake has cleared the text, and the restoring threw before it could set it.
        Assert.Null(Forgetful.Memory);
        Forgetful.Fails = false;
        // This restart saves the run in which Memory was null. The old text survives only if the
        // section that couldn't be read was kept as it was.
        Restart();
        Assert.Equal("where the key lies", Forgetful.Memory);
    }

    /// <summary>
    /// Nothing here asks for a save directly. Each change of the gems must lead to one by itself,
    /// and SavedGems reads the result from the file.
    /// </summary>
    [Fact]
    public void ARequestedSaveIsWrittenSoonAndAFullDiskOnlyDelaysIt()
    {
        InventoryHelper.Currency!.Add("key", 1);
        game.Run(20);
        Assert.Equal(Gems, SavedGems());

        // Moody throws when it is first asked, so one attempt to save fails. The longer run leaves
        // time for another.
        WQGameManager.Instance!.SetSingleUserBlobSummaryObject(new Moody());
        InventoryHelper.Currency.Add("key", 1);
        game.Run(40);
        Assert.Equal(Gems, SavedGems());

        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        InventoryHelper.Currency.Add("key", 1);
        game.Run(20);
        var message = game.WaitFor("GenericDialog(Clone)");
        // The disk must work again before the message is closed, so that the next attempt can
        // succeed.
        AtomicFile.Probe = null;
        WQUIManager.CloseDialog(message, isCancel: false, immediately: true);
        game.Run(20);
        Assert.Equal(Gems, SavedGems());
    }

    /// <summary>
    /// Each reason starts a save whose first step on the disk waits for a signal that this test
    /// gives only afterwards. If the game waited for the disk, the signal could never come in time.
    /// </summary>
    [Theory]
    [InlineData("an important save")]
    [InlineData("the computer wakes up")]
    [InlineData("the game is minimised")]
    public void TheGameGoesOnWhileASlowDiskSaves(string reason)
    {
        using var isAwake = new ManualResetEventSlim();
        var hasHeldUp = false;
        AtomicFile.Probe = () =>
        {
            // After ten seconds without the signal the save goes on, so a game that waits makes
            // the test fail and not hang.
            if (!isAwake.Wait(TimeSpan.FromSeconds(10)))
                hasHeldUp = true;
            // Later steps of the save then pass at once and don't each wait ten seconds.
            isAwake.Set();
        };
        // On a clock that is moved by hand, each frame waits for all work in the background.
        var time = Clock.Source;
        Clock.Source = new ClockSource();
        InventoryHelper.Currency!.Add("key", 1);
        switch (reason)
        {
            case "the computer wakes up":
                App.Wake(TimeSpan.FromMinutes(1));
                break;
            case "the game is minimised":
                App.Pause(true);
                break;
            default:
                // Posted, so that the save starts within a frame, as it would in the running game.
                App.Post(static () => WQGameManager.Instance!.SaveUserBlob(saveImmediate: true));
                break;
        }
        // A paused game gets no frame. The other two cases need one to go on while the disk is
        // still waiting.
        if (!App.IsPaused)
            App.Frame(0.02f);
        isAwake.Set();
        Clock.Source = time;
        Assert.False(hasHeldUp);
        Assert.Equal(Gems, SavedGems());
        // Ends the pause of the minimised case. For the others the game wasn't paused.
        App.Pause(false);
    }

    [Fact]
    public void WhatTheDiskRefusedWhenTheGameWasMinimisedIsSavedAfterTheReturn()
    {
        InventoryHelper.Currency!.Add("key", 1);
        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        // The save on minimising meets the full disk. The probe is gone before the return, so a
        // later attempt can succeed.
        App.Pause(true);
        AtomicFile.Probe = null;
        App.Pause(false);
        game.Run(30f);
        Assert.Equal(Gems, SavedGems());
    }

    [Fact]
    public void ASaveThatIsInterruptedOrPausedIsCompletedLater()
    {
        var manager = WQGameManager.Instance!;
        InventoryHelper.Currency!.Add("key", 1);
        Assert.True(manager.SaveUserBlob());
        // The first save is still under way here. No frame runs before the file is read, so this
        // call must have completed the save when it returns.
        Assert.True(manager.SaveUserBlob(saveImmediate: true));
        Assert.Equal(Gems, SavedGems());

        // The handle is held until the test ends, so the modal wait further down has to finish its
        // save in spite of it.
        using var busy = WQGameManager.GetBlobSavePauseHandle();
        Assert.True(manager.SaveUserBlob());
        // Cleared by hand, so that only the pause on the next line can have set it again.
        WQGameManager.UserBlobSaveRequested = false;
        manager.OnApplicationPause(true);
        Assert.True(WQGameManager.UserBlobSaveRequested);

        // A dialog covers the whole screen until the save is finished.
        InventoryHelper.Currency.Add("key", 1);
        var answers = 0;
        manager.ModalWaitForSaveToComplete(() => answers++);
        Assert.NotNull(game.Find("GenericDialog(Clone)"));
        manager.OnApplicationPause(true);
        game.Run(1);
        // The callback must come exactly once, although the pause has also asked for a save during
        // the wait.
        Assert.Equal((1, Gems), (answers, SavedGems()));
        Assert.Null(game.Find("GenericDialog(Clone)"));
    }

    [Fact]
    public void ADamagedSaveIsRestoredFromBackupOrSetAsideForANewGame()
    {
        InventoryHelper.Currency!.Add("key", 77);
        var gems = Gems;

        // Only the main file is damaged, so the gems have to come from the backup.
        betweenRuns = () => Damage(Path.Combine(Paths.Data, "MarketRecord"));
        Restart();
        Assert.Equal(gems, Gems);

        // Searches all folders of the player, so the backups are damaged along with the main file.
        // Enter isn't called after this start, since the world must not load until the player has
        // answered.
        betweenRuns = () => Array.ForEach(Directory.GetFiles(player.Outer, "MarketRecord*", SearchOption.AllDirectories), Damage);
        game.SaveAndRestart();

        // The player is told before any lesson begins. Trying again then starts a new game, which is saved as usual.
        game.WaitFor("GenericDialog(Clone)/First");
        game.Run(20);
        Assert.False(WQEntityChunkManager.AllEntitiesLoaded, "The game goes on");
        Assert.False(File.Exists(Path.Combine(Paths.Data, "MarketRecord")));
        game.Tap("GenericDialog(Clone)/First");
        Enter();
        // A new game has 20 gems, so the 77 added before are gone. With one more, the file must
        // say 21 below.
        Assert.Equal(20, Gems);
        Assert.True(StoreHouseManager.storageTotalCount > 0, "A new shop has nothing to sell");
        // The damaged save is kept under another name with its content unchanged.
        Assert.Equal("not what it was", File.ReadAllText(Path.Combine(Paths.Data, "MarketRecord.corrupt")));
        InventoryHelper.Currency!.Add("key", 1);
        game.Run(20);
        Assert.Equal(21, SavedGems());
    }

    /// <summary>
    /// The folder is lost either as soon as the launch has begun or just before the save is read.
    /// In both cases the start must wait, and then go on with the real data, not with an empty
    /// game.
    /// </summary>
    [Theory]
    [InlineData("from the first frame")]
    [InlineData("before the save is read")]
    public void TheStartWaitsForAPlayersFolderThatIsOutOfReach(string when)
    {
        GameRegister.Rename("Ann");
        InventoryHelper.Currency!.Add("key", 77);
        ChatManager.Instance.AddChat(ChatMsg.FromPlayer(1001, "Hello"));
        var gems = Gems;
        var folder = Paths.Data;
        if (when == "from the first frame")
            atStart = Lose;
        else
            atStart = () => WQEngineNotifications.GameWillLoad += Lose;
        game.SaveAndRestart();
        game.WaitFor("FolderWait(Clone)");
        game.Run(3f);
        // Otherwise the next load would lose the folder again. Removing a handler that was never
        // added, as in the other case, does nothing.
        WQEngineNotifications.GameWillLoad -= Lose;
        Paths.Data = folder;
        // There is no restart in between: the same start must notice that the folder is back and
        // finish.
        Enter();
        Assert.Equal((gems, "Ann"), (Gems, GameRegister.getPlayerName()));
        Assert.Contains(1001ul, ChatManager.Instance.ChatMsgDatas.Keys);

        void Lose()
        {
            // Nothing can be opened or created below a file.
            Paths.Data = Path.Combine(folder, "MarketRecord", "player");
            // The chat must not be loaded yet at this point, or the test wouldn't show that it is
            // read after the wait.
            Assert.Empty(ChatManager.Instance.ChatMsgDatas);
        }
    }

    /// <summary>
    /// Tries a database without content, then a good bundle, and then removes the folder of the
    /// good bundle. The gems must survive both kinds of damage.
    /// </summary>
    [Fact]
    public void BrokenOrMissingDownloadedContentDoesNotBlockTheGame()
    {
        InventoryHelper.Currency!.Add("key", 77);
        var gems = Gems;
        var bundles = WQAssetManager.BundleCachingPath;

        betweenRuns = () => Publish("ProtoDB:data");
        Restart();
        Assert.Equal(gems, Gems);
        Assert.Empty(WQAssetManager.DownloadedProtoDBPaths);

        betweenRuns = () => Publish("Bundle:content");
        Restart();
        Assert.Equal(["content"], WQAssetManager.LoadedManifest!.AllFiles);
        // The manifest disappears some time after a good start. The folder is removed only then,
        // so the next start meets content that it has accepted before.
        game.WaitFor(() => !File.Exists(WQAssetManager.ManifestPathDLC), "Nobody remembers that it is good", 60f);
        betweenRuns = () => Directory.Delete(bundles, recursive: true);
        Restart();
        Assert.Equal(gems, Gems);

        void Publish(string file)
        {
            Directory.CreateDirectory(bundles);
            File.WriteAllBytes(Path.Combine(bundles, "data"), BlobScramble.doEncrypt([]));
            // Update mode creates the archive if there is none yet, and otherwise adds to it.
            using (var content = ZipFile.Open(Path.Combine(bundles, "content"), ZipArchiveMode.Update))
                content.CreateEntry("new.txt");
            // The build time is the present moment, and the manifest lists only the file under
            // test, though both are written.
            File.WriteAllText(WQAssetManager.ManifestPathDLC, $"BuildTime:{DateTime.UtcNow.Ticks}\nAppVersionRequiredByDLC:6\n{file}\nEndOfFile\n");
        }
    }

    [Fact]
    public void InvalidValuesInTheSaveDoNotAffectTheRest()
    {
        InventoryHelper.Currency!.Add("key", 77);
        var gems = Gems;
        // Each value has a wrong type or is out of range for its key. The family 77777 must not
        // turn into one of the player's own.
        var odd = new OrderedMap
        {
            ["RequiredAppVersion"] = "new", ["StockUnlockCount"] = -5L, ["family"] = 77_777L,
            ["ownName"] = "Larks", ["news"] = 5L, ["buyQueue"] = 5L,
        };
        betweenRuns = () =>
        {
            var saved = ReadFile();
            // This is the local function below, which walks through the map, not the method of the
            // same name that overwrites a file.
            Damage(saved);
            WriteFile(saved);
        };
        // Takes away the errors from before the restart, so that the later call returns only new
        // ones.
        game.TakeErrors();
        Restart();
        game.Run(3f);
        Assert.Equal(gems, Gems);
        Assert.Null(Shopvane.LocalServices.FamilyBook.Instance!.Own);
        // An error with a stack trace means that something threw an exception.
        Assert.DoesNotContain(game.TakeErrors(), static error => error.Contains("   at ", StringComparison.Ordinal));

        // Visits lists and maps at any depth and replaces values by their key, wherever it occurs.
        // The keys are copied first because the map changes during the loop.
        void Damage(object? part)
        {
            if (part is List<object?> list)
                list.ForEach(Damage);
            else if (part is OrderedMap map)
                foreach (var key in map.Keys.ToList())
                {
                    Damage(map[key]);
                    // A key without an odd value keeps its own.
                    map[key] = odd.GetValueOrDefault(key) ?? map[key];
                }
        }
    }

    /// <summary>
    /// Of the keys a, b, c and d, parity 0 drops a and c, and parity 1 drops b and d. Together the
    /// two cases leave out each value once, without emptying a component that has several.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void AnOlderSaveLoadsAlthoughItLacksLaterValues(int parity)
    {
        var dropped = 0;
        betweenRuns = () =>
        {
            var saved = ReadFile();
            foreach (var (_, values) in Components(saved))
                foreach (var key in values.Keys.Where((_, place) => place % 2 == parity).ToList())
                    dropped += values.Remove(key) ? 1 : 0;
            WriteFile(saved);
        };
        game.TakeErrors();
        Restart();
        game.Run(3f);
        // Makes sure that the save really had many values to lose. Unlike the test with invalid
        // values, this one allows no errors at all.
        Assert.True(dropped > 150);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>
    /// A save without the preference EntriesWait stands for one from an older version. In such a
    /// game the entry for the land is open at once, while in a new one it still waits.
    /// </summary>
    [Fact]
    public void APlayerOfAnOlderVersionKeepsWhatItHadOpened()
    {
        Restart();
        Assert.False(IsLandOnTheMap());
        betweenRuns = () =>
        {
            var saved = ReadFile();
            Assert.True(((OrderedMap)((OrderedMap)saved["MetaData"]!)["Preferences"]!).Remove("EntriesWait"));
            WriteFile(saved);
        };
        Restart();
        Assert.True(IsLandOnTheMap());
        Assert.False(HudEntry.Find("Glurb", HudPlace.Farm).IsOpen, "Nobody lives under the bridge yet");
        betweenRuns = null;
        // The save is no longer changed here, so what was opened must stay open by itself.
        Restart();
        Assert.True(IsLandOnTheMap());

        static bool IsLandOnTheMap()
        {
            // The level is set again on each call, as a restart brings back the saved one.
            HUD.SetCurrency("level", 6);
            return HudEntry.Find("Land", HudPlace.Farm) is { IsOpen: true, IsKnown: true };
        }
    }

    /// <summary>
    /// Each case spoils the main file at another stage: it can't be unscrambled, can't be opened,
    /// has no entities or can't be unpacked. The backup must serve for them all, and later saves
    /// must work again.
    /// </summary>
    [Theory]
    [InlineData("damaged, on a full disk")]
    [InlineData("a folder")]
    [InlineData("without a world")]
    [InlineData("unpacks to a device error")]
    public void TheBackupIsLoadedWhenTheSaveIsUnusable(string what)
    {
        InventoryHelper.Currency!.Add("key", 77);
        var gems = Gems;
        betweenRuns = () =>
        {
            var file = Path.Combine(Paths.Data, "MarketRecord");
            // The file has to go first, or no folder could be created in its place. The folder has
            // something in it, so it can't be removed as an empty one.
            File.Delete(file);
            if (what == "a folder")
                Directory.CreateDirectory(Path.Combine(file, "holiday"));
            else if (what == "without a world")
                File.WriteAllBytes(file, BlobScramble.Encode(Zip.Compress("""{"MetaData":{"TimeStamp":"now"}}"""u8)));
            else if (what == "unpacks to a device error")
                // The header asks for a preset dictionary, which doesn't exist.
                File.WriteAllBytes(file, BlobScramble.Encode([0x78, 0xBB, 1, 2, 3, 4, 5, 6, 7, 8]));
            else
                Damage(file);
        };
        // Each run of the game begins with a disk that works.
        if (what.EndsWith("full disk", StringComparison.Ordinal))
            atStart = static () => AtomicFile.Probe = static () => throw new IOException("The disk is full");
        Restart();
        Assert.Equal(gems, Gems);
        AtomicFile.Probe = null;
        InventoryHelper.Currency.Add("key", 1);
        game.Run(20);
        // The damaged file or folder must not stand in the way of the next save.
        Assert.Equal(gems + 1, SavedGems());
    }

    /// <summary>
    /// Copies the save, changes three things, and puts the copy back after the regular save on
    /// closing. What was only in memory must not leak into the next run through static fields.
    /// </summary>
    [Fact]
    public void UnsavedProgressIsGoneAfterARestart()
    {
        var file = Path.Combine(Paths.Data, "MarketRecord");
        GameRegister.Rename("Ann");
        // The name Ann is in this save and must return. The changes after the copy must not.
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        var asKilled = File.ReadAllBytes(file);
        MarketConfManager.instance!.GetGoodDataById(1000)!.level++;
        SignInRecord.Sign(1, Clock.LocalNow);
        PetManager.GetPetById((int)JueseEnum.KVH1)!.Level++;
        betweenRuns = () =>
        {
            File.WriteAllBytes(file, asKilled);
            // The settings belong to this computer, not to the saved game.
            Array.ForEach(Directory.GetFiles(Paths.Data, "settings.json*"), File.Delete);
        };
        Restart();
        Assert.Equal((1, 0), (MarketConfManager.instance!.GetGoodDataById(1000)!.level, SignInRecord.SignedDays));
        Assert.Equal(("Ann", 0), (GameRegister.getPlayerName(), JueseDataManager.LevelOf(JueseEnum.KVH1)));
    }

    /// <summary>
    /// The copy is from early in the run and replaces the save made on closing, so the next start
    /// must work out the sales from the older one.
    /// </summary>
    [Fact]
    public void OfflineSalesContinueAfterTheGameWasKilled()
    {
        game.Run(2);
        var file = Path.Combine(Paths.Data, "MarketRecord");
        var asKilled = File.ReadAllBytes(file);
        betweenRuns = () => File.WriteAllBytes(file, asKilled);
        game.SaveAndRestart(3600);
        Enter();
        Assert.True(InventoryHelper.Doobers!.GetCount("coin") > 0);
    }

    /// <summary>
    /// Fails if the world isn't there within 60 seconds.
    /// </summary>
    private void Enter() => game.WaitFor(() => WQEntityChunkManager.AllEntitiesLoaded, "The world does not load", 60f);

    private void Restart()
    {
        game.SaveAndRestart();
        Enter();
    }

    /// <summary>
    /// Reads with a blob of its own, so the result is what the disk holds and not what the game has
    /// in memory.
    /// </summary>
    private static OrderedMap ReadFile()
    {
        var blob = new WQBlobIO();
        blob.ReadContentsFromLocalStorageImmediate(decompress: true);
        return Json.ReadMap(blob.Contents)!;
    }

    /// <summary>The saved components of all objects, with what each has saved.</summary>
    private static IEnumerable<(string Name, OrderedMap Values)> Components(OrderedMap saved) =>
        from entity in ((OrderedMap)saved["entities"]!).Values.OfType<List<object?>>().SelectMany(static objects => objects).OfType<OrderedMap>()
        from component in entity.GetValueOrDefault("members") as OrderedMap ?? []
        where component.Value is OrderedMap
        select (component.Key, (OrderedMap)component.Value!);

    /// <summary>
    /// Packs in the reverse order of reading: text to bytes, then zipped, then scrambled. Another
    /// order couldn't be read back.
    /// </summary>
    private static void WriteFile(OrderedMap saved) =>
        File.WriteAllBytes(Path.Combine(Paths.Data, "MarketRecord"), BlobScramble.Encode(Zip.Compress(Encoding.UTF8.GetBytes(Json.Write(saved)))));

    /// <summary>
    /// Reads the gems from the summary in the metadata, not from the inventory's own section.
    /// </summary>
    private static long SavedGems() => (long)((OrderedMap)((OrderedMap)ReadFile()["MetaData"]!)["Details"]!)["key"]!;

    private static void Damage(string file) => File.WriteAllText(file, "not what it was");

    /// <summary>Fails the first time it is asked.</summary>
    private sealed class Moody : IUserBlobSummaryCallbacks
    {
        private int asked;

        /// <summary>
        /// The first call sees 0 and throws, but has already counted itself, so each later call
        /// returns an empty map.
        /// </summary>
        public OrderedMap GetBlobSummaryDataToSave() => asked++ == 0 ? throw new InvalidDataException("Not now") : [];
    }

    /// <summary>A component with a section of its own in the saved game.</summary>
    private sealed class Forgetful : Component, IUserBlobCallbacks2
    {
        /// <summary>
        /// Static, so that tests reach it without the object, which is created anew for each run.
        /// </summary>
        public static string? Memory;
        public static bool Fails;

        public override void Awake()
        {
            // Runs before the save is read, since the object is added when the load is announced.
            Memory = null;
        }

        public BlobSaveDictionary? GetBlobDataToSave()
        {
            var saved = new BlobSaveDictionary();
            saved.Add("memory", Memory);
            return saved;
        }

        public void RestoreFromBlobData(OrderedMap membersAndValues)
        {
            // Throws before Memory is touched, so it stays null as Awake has left it.
            if (Fails)
                throw new InvalidDataException("Where was I?");
            Memory = membersAndValues.GetValueOrDefault("memory") as string;
        }
    }
}
