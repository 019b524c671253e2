/*
 * Checks the windows that depend on the network, on an account or on web pages of the publisher.
 * The tests reach them through static settings: they swap the addresses, the online state or the
 * function that opens a page, and then tap through the dialogs. Opened pages land in a list
 * instead of a browser. As the game is shared by all tests here, Dispose puts those settings back
 * after each one.
 */
using QX.Vdk;

namespace Shopvane.NoticesTests;

public sealed class SystemNoticeTests(StartedGame started) : IClassFixture<StartedGame>, IDisposable
{
    private readonly GameDriver game = started.Play;
    /// <summary>
    /// Starts empty for every test, because xUnit creates a new instance of the class each time
    /// while the game stays the same.
    /// </summary>
    private readonly List<string> pages = [];

    private static WQUIManager UI => WQUIManager.Instance!;

    /// <summary>
    /// Runs after each test. A page address, a flag or an open window left behind would change what
    /// the next test finds, and the last second lets the closing and logging out take effect.
    /// </summary>
    public void Dispose()
    {
        UI.CloseAllDialogs(immediately: true);
        QXMiSocial.Logout(VDKSNID.QXXorb);
        foreach (var page in (string[])["RateUsURLAndroid", "PlayerSupportURL", "BlogURLAndroid"])
            WQVRuntime.Current[page] = "";
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        UrlOpener.OpenWith = null;
        foreach (var flag in (string[])["MotdRateThisGameNeverAskAgain", "MotdRateThisGameRatedVersion"])
            InventoryHelper.SetFlag(flag, 0);
        game.Run(1f);
    }

    [Fact]
    public void LosingAndRegainingTheNetworkIsDetected()
    {
        var told = new List<bool>();
        var home = ServiceAddresses.Current;
        // A call in postfix order: the 0, then the name of the function, then the mark that calls
        // it.
        var isAskedToSignIn = new ProtoExpression { rpnStream = ["0", "isNotFacebookAuthenticated", "()"] };
        WQEngineNotifications.ConnectionEvent += told.Add;
        // Only the question whether the network is open gets another answer; all other addresses
        // are copied from the current ones.
        ServiceAddresses.Current = home with { IsNetworkOpen = static () => false };
        // One second more than the interval, so that at least one check of the network falls into
        // this time.
        game.Run(WQNetStatus.intervalInSeconds + 1f);
        // The default is the opposite of the expected value here and below, so an expression that
        // cannot be evaluated fails the test instead of passing by chance.
        Assert.Equal((false, false), (WQNetStatus.IsOnline(), isAskedToSignIn.EvaluateOrDefault(true)));
        ServiceAddresses.Current = home;
        game.Run(WQNetStatus.intervalInSeconds + 1f);
        Assert.Equal((true, true), (WQNetStatus.IsOnline(), isAskedToSignIn.EvaluateOrDefault(false)));
        // One message for each change, in order, and none for checks that found nothing new.
        Assert.Equal([false, true], told);
        // The event is static and would keep adding to this list in later tests. A second told.Add
        // equals the first, since both have the same target and method, so this does remove it.
        WQEngineNotifications.ConnectionEvent -= told.Add;
    }

    [Fact]
    public void ExistingAccountCanSignInOnlyWithTheRightPassword()
    {
        SignIn();
        Assert.Equal("Ann", game.Text("Account(Clone)/Player/Name"));
        game.Tap("Account(Clone)/Player/Logout");
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.False(SocialManager.IsConnected);
        // Only signing in is offered, as a new account with the same address would be refused.
        Assert.True(game.Find("Account(Clone)/Login/Connect")!.ActiveInHierarchy);
        Assert.False(game.Find("Account(Clone)/Login/New") is { ActiveInHierarchy: true });

        // The account exists by now, so this goes to the login page and fails there. The dialog
        // that reports it has to be answered before the next try.
        SignIn("wrong");
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.False(SocialManager.IsConnected);
        SignIn();
        Assert.True(SocialManager.IsConnected);
    }

    [Fact]
    public void SigningInClosesTheFriendsRequiredDialog()
    {
        var closings = 0;
        void Count() => closings++;
        // Counts how often the closing is announced: signing in must close the locked dialog by
        // itself and say so exactly once.
        GenericLockedPanel.DialogClose += Count;
        GenericLockedPanel.SpawnGenericLockedDialog(
            1, "AllianceInfoPanel_Title", "AllianceLockedPanel_LevelRequired", "AllianceLockedPanel_RebuildEmbassy",
            GenericLockedPanel.IconType.FarmHands, isSocialGated: true);
        game.Run(1f);
        Assert.True(game.Find("LockedPanel(Clone)/Friends")!.ActiveInHierarchy);
        SignIn();
        Assert.True(new ProtoExpression { rpnStream = ["0", "isFacebookAuthenticated", "()"] }.EvaluateOrDefault(false));
        game.Run(1f);
        Assert.Null(game.Find("LockedPanel(Clone)"));
        Assert.Equal(1, closings);
        GenericLockedPanel.DialogClose -= Count;
    }

    [Fact]
    public void RatingTheGameNeedsTheNetworkAndStopsFurtherRequests()
    {
        UrlOpener.OpenWith = pages.Add;
        WQVRuntime.Current["RateUsURLAndroid"] = "https://rate.example/shop";
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = false };
        UI.OpenDialogByName("RateThisGame");
        game.Tap("RateThisGame(Clone)/Rate");
        // Without the network the tap opens no page and must not count as a rating either, so the
        // game may still ask again.
        Assert.Empty(pages);
        Assert.Equal(true, RateThisGamePanel.canShowRateGameMotd([]));

        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        game.Tap("RateThisGame(Clone)/Rate");
        Assert.Equal(["https://rate.example/shop"], pages);
        // Once the page was opened, the request is no longer shown and its window closes.
        Assert.Equal(false, RateThisGamePanel.canShowRateGameMotd([]));
        game.Run(1f);
        Assert.False(UI.AnyOpenDialogs());
    }

    [Fact]
    public void SettingsLeadToThePagesThatThePublisherHas()
    {
        UrlOpener.OpenWith = pages.Add;
        WQVRuntime.Current["BlogURLAndroid"] = "https://blog.example/";
        UI.OpenDialogByName("GameSettings");
        game.Run(1f);
        // Only the blog has an address, so its button must be the only active one. This relies on
        // the other addresses being empty, as Dispose leaves them.
        Assert.Equal("Blog", Assert.Single(game.Find("GameSettings(Clone)/Pages")!.Children.ToList(), static page => page.Active).Name);
        game.Tap("GameSettings(Clone)/Pages/Blog");
        // Leaving the game for a page has to be confirmed first.
        game.Tap("GenericDialog(Clone)/First");
        Assert.Equal(["https://blog.example/"], pages);
    }

    [Theory]
    [InlineData("")]
    [InlineData("https://help.example/")]
    public void HelpIsOnlyOfferedWhereThereIsASupportPage(string page)
    {
        WQVRuntime.Current["PlayerSupportURL"] = page;
        UI.OpenCustomDialog<MissingEntity>();
        game.Run(1f);
        // The pattern is false for a missing button as well as for a hidden one, so either way of
        // not offering help is accepted.
        Assert.Equal(page.Length > 0, game.Find("MissingEntity(Clone)/Help") is { ActiveInHierarchy: true });
    }

    [Theory]
    [InlineData("Mail", false)]
    [InlineData("Mail,Photos", true)]
    public void SeveralAccountConflictsOpenTheHelpPageButOneDoesNot(string conflicts, bool leadsToHelp)
    {
        UrlOpener.OpenWith = pages.Add;
        WQVRuntime.Current["PlayerSupportURL"] = "https://help.example/";
        UI.OpenCustomDialog<OopsLoginFailedDialog>()!.Setup("Chat", conflicts.Split(','));
        game.Run(1f);
        // Answers the dialog on top, the last in the list, by message rather than by a tap on a
        // button.
        UI.GetOpenDialogs()[^1].Owner.SendMessage("OnTapOK");
        game.Run(1f);
        // True only if exactly one page was opened, at the support address and with the language
        // attached. With a single conflict the list stays empty and the pattern fails.
        var isHelpOpen = pages is [var page]
            && page.StartsWith("https://help.example/", StringComparison.Ordinal)
            && page.Contains("?locale=", StringComparison.Ordinal);
        Assert.Equal(leadsToHelp, isHelpOpen);
        Assert.False(UI.AnyOpenDialogs());
    }

    /// <summary>Signs in to our own network, creating the account the first time.</summary>
    private void SignIn(string password = "secret")
    {
        // The window may still be open from a failed try and is then used again.
        if (game.Find("Account(Clone)") is null)
            AccountDialog.Open();
        game.Run(1f);
        // The quick page, if it is shown, stands before the form and has to be left first.
        if (game.Find("Account(Clone)/Quick/Other") is { ActiveInHierarchy: true })
            game.Tap("Account(Clone)/Quick/Other");
        // The account outlasts a logout, so whichever test signs in first creates it and later
        // ones log in. The first call therefore needs the right password: with a wrong one, the
        // account would be created with that.
        var isNew = Secrets.Get("account:ann@shop.example") is null;
        if (isNew)
        {
            game.Tap("Account(Clone)/Login/New");
            Write("Create/Name", "Ann");
            Write("Create/Again", password);
        }
        // Both pages name their address, password and button alike, so the rest is the same for
        // either.
        var page = isNew ? "Create" : "Login";
        Write(page + "/Email", "ann@shop.example");
        Write(page + "/Password", password);
        game.Tap($"Account(Clone)/{page}/Connect");
        game.Run(2f);

        void Write(string field, string text) => game.Find("Account(Clone)/" + field)!.Get<TextField>()!.Text = text;
    }
}
