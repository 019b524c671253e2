/*
 * Exercises the player's profile in a running game: photos, registration, experience, saved
 * fields, the mark on the portrait, and birthdays. One started game is shared by the tests through
 * the fixture, so preferences, levels, icons and static settings outlive the test that changed
 * them, and some tests put values back at their end. A test acts by a direct call or a tap, lets
 * game time pass through the driver where the answer comes later, and then reads the state.
 */
namespace Shopvane.HeroesTests;

public sealed class ProfileTests(StartedGame started) : IClassFixture<StartedGame>
{
    private sealed class Album : IPhotoSource
    {
        /// <summary>
        /// Reports success before it returns, so the photo is already on disk when the caller goes
        /// on.
        /// </summary>
        public void Take(string file, Action<bool> done)
        {
            File.WriteAllText(file, "a photo");
            done(true);
        }

        /// <summary>
        /// Accepts only the exact bytes that Take wrote, so a texture proves that the same photo
        /// came back.
        /// </summary>
        public Texture? Read(byte[] photo) => photo.AsSpan().SequenceEqual("a photo"u8) ? new Texture(1, 1, null) : null;
    }

    private readonly GameDriver game = started.Play;

    [Fact]
    public void AnUploadedPhotoIsShownToFriendsAndReplacesTheOlderOne()
    {
        HeadPhotos.Source = new Album();
        // The counter belongs to the shared game, so the test waits for one more than this instead
        // of for a fixed number.
        var before = IconManager.Uploads;
        HeadPhotos.Take(static () => { });
        HeadPhotos.Accept();
        IconManager.ChooseHead(5, IconManager.ICON_TYPE_UPLOAD);
        GameRegister.requestChange();
        game.WaitFor(() => IconManager.Uploads == before + 1, "The photo does not arrive");

        var id = Prefs.GetString("QxAddressKey");
        // Plants an older photo under the same id. Without it, the check for a single remaining
        // file would prove nothing about replacement.
        File.WriteAllText(Path.Combine(HeadPhotos.Folder, id + "_1.jpg"), "an older one");
        Texture? shown = null;
        HeadPhotos.ShowFriend((id, "2"), photo => shown = photo);
        game.WaitFor(() => shown != null, "The photo does not come back");
        Assert.Equal([id + "_2.jpg"], Directory.GetFiles(HeadPhotos.Folder, id + "_*").Select(Path.GetFileName));
        IconManager.ChooseHead(5);
    }

    [Theory]
    [InlineData("../7", "1")]
    [InlineData("7", "*")]
    public void PhotoRequestsWithNonNumericNamesAreIgnored(string id, string photo)
    {
        HeadPhotos.Source = new Album();
        // The callback fails the test if it is called at all, and the second of game time gives a
        // late answer the chance to arrive.
        HeadPhotos.ShowFriend((id, photo), static _ => Assert.Fail("shown"));
        game.Run(1f);
    }

    [Fact]
    public void RegisteringKeepsThePlayersNumber()
    {
        var (id, isDone) = (SocialNet.UserID, false);
        GameRegister.PlayerRegister(() => isDone = true);
        game.WaitFor(() => isDone, "Nobody answers");
        Assert.Equal((1, id), (Prefs.GetInt("QxRegister"), SocialNet.UserID));
    }

    [Fact]
    public void ExperienceBehindTheLevelIsToppedUpToItsInventoryLimit()
    {
        var (xp, purse) = (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>("xp")!, InventoryHelper.Currency!);
        purse.Add("xp", 1, "");
        var (usual, level) = (xp.maxInventoryCount, purse.GetCount("level"));
        // Leaves room for exactly one more point. Five extra levels put the experience far enough
        // behind that the limit decides where topping up stops.
        xp.maxInventoryCount = purse.GetCount("xp") + 1;
        purse.Add("level", 5, "");
        SceneObject.FindFirst<PlayerManager>()!.TopUpExperience();
        Assert.Equal(xp.maxInventoryCount, purse.GetCount("xp"));
        // The record is shared by the whole game, so its limit has to be put back, and the level
        // is reduced by whatever was really gained.
        xp.maxInventoryCount = usual;
        purse.Remove("level", purse.GetCount("level") - level);
    }

    [Fact]
    public void ASavedGameIncludesThePlayersProfile()
    {
        GameRegister.Rename("Clover");
        var saved = SceneObject.FindFirst<Player>()!.GetBlobDataToSave()!;
        // The sequences are compared in order, so a field that is added, dropped or moved fails
        // here.
        Assert.Equal(["id", "isFirst", "sex", "iconType", "iconId", "name", "isRegister", "vip", "recharge"], saved.Keys.Cast<string>());

        // A second player reads the data, which leaves the running one alone. The trip through
        // JSON text shows that the values survive being written.
        var reader = new SceneObject("Reader").Add<Player>();
        reader.RestoreFromBlobData(Json.ReadMap(Json.Write(saved))!);
        Assert.Equal(("Clover", (int)SocialNet.UserID), (reader.name, reader.id));
        // An empty map has to bring back the defaults, not keep the values just read: "Clover"
        // gives way to the guest name.
        reader.RestoreFromBlobData([]);
        Assert.Equal((-1, true, 1, GameText.Of("profile_guest")), (reader.id, reader.isFirst, reader.iconId, reader.name));
        EngineObject.Destroy(reader.Owner);
    }

    [Theory]
    [InlineData("0A 1f", "0a 1f ")]
    [InlineData(" null ", null)]
    [InlineData("", null)]
    public void BytesAreReadAndWrittenAsHexadecimalDigits(string text, string? written) =>
        Assert.Equal(written, IconManager.HexStringToByteArray(text) is { } bytes ? IconManager.ByteArrayToHexString(bytes) : null);

    [Fact]
    public void EveryRewardForInvitationsHasAPicture() =>
        Assert.All(IAPManager_New.InviteRewardList, static reward => Assert.NotNull(WQUIManager.Instance!.GetAtlasForSpriteName(reward.spriteName)));

    [Fact]
    public void TheMarkOfNewFacesLeavesThePortraitOnceTheProfileWasSeen()
    {
        const string portrait = "Market_HUD(Clone)/Corner/Own/New", photos = "Profile(Clone)/New/Mark";
        // The list is fixed before the first face is won, since winning changes what the filter
        // looks at. The second round shows that the mark returns for another new face.
        foreach (var face in MarketConfManager.instance!.userIcons.Where(static face => !face.unlock).Take(2).ToList())
        {
            face.Win();
            game.WaitFor(portrait);
            game.Tap("Market_HUD(Clone)/Corner/Who");
            game.Run(1f);
            Assert.NotNull(game.Find(photos));
            game.Strike(Key.Escape);
            game.Run(1f);
            Assert.Null(game.Find(portrait));
        }
    }

    /// <summary>
    /// 1900 is divisible by 100 but not by 400 and so has no 29 February, while 2000 has one. The
    /// others fail on a three-digit year and on a day that is no number.
    /// </summary>
    [Theory]
    [InlineData("1900", "2", "29", false)]
    [InlineData("2000", "2", "29", true)]
    [InlineData("999", "1", "1", false)]
    [InlineData("2000", "1", "x", false)]
    public void OnlyRealBirthdaysAreSaved(string year, string month, string day, bool isReal)
    {
        // A known earlier date makes a refusal visible: it must still be there after saving.
        GameRegister.PlayerBirthday = "1990-1-1";
        var editor = WQUIManager.Instance!.OpenCustomDialog<RoleInfoEditor>()!;
        game.Run(1f);
        foreach (var (input, text) in editor.birthdayInput.Zip([year, month, day]))
            input.Text = text;
        editor.Save();
        Assert.Equal(isReal ? $"{year}-{month}-{day}" : "1990-1-1", GameRegister.PlayerBirthday);
        editor.CloseEditor();
        game.Run(1f);
    }
}
