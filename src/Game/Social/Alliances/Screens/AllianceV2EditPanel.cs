using QX.Vdk.GuildsModelV2;

namespace Shopvane;

/// <summary>Founds an alliance, or changes the rules of the player's own.</summary>
public sealed class AllianceV2EditPanel : AllianceV2BasePanel
{
    public TextField NameInput, DescriptionInput;

    /// <summary>Shows the banner as it will look, with name and motto below.</summary>
    public AllianceBanner Preview;
    public Label PreviewName, PreviewMotto, KeptNameLabel;

    public Grid Banners;

    /// <summary>Shows the name of an existing alliance, where it can't be changed any more.</summary>
    public SceneObject KeptName;

    public Slider MinimumLevelSlider;
    public Label MinimumLevelLabel, LanguageLabel, CommitLabel;
    public Checkbox Open, ByRequest;
    public SceneObject CoinIcon;

    /// <summary>The alliance whose rules are being changed; null while a new one is founded.</summary>
    private AllianceInfo? edited;
    private int banner = 1, minimumLevel;
    private string locale = "";
    private bool isBusy;

    public override bool HidesTabs => true;

    public override string TitleKey => edited is null ? "Alliances_New" : "AllianceManager_EditTitle";

    /// <summary>The highest level that an alliance can ask for: that of its founder, and later that of its lowest member.</summary>
    private int HighestLevel => Math.Max(
        AllianceManager.AllianceEligibilityLevel,
        edited is null ? WQLevelManager.CurLevel : (int)edited.Members.Select(static member => member.Stars).DefaultIfEmpty(0).Min());

    public void Found()
    {
        // Nothing is saved on a visit, so a new alliance could not be paid for.
        var obstacle = WQGameManager.VisitMode ? "AllianceCreateTab_OnlyAtHome"
            : Manager.Alliance is not null ? "AllianceCreateTab_MustLeaveFirst"
            : null;
        if (obstacle is not null)
        {
            WQGenericDialog.OpenLocalized("AllianceCreateTab_PopupTitle", obstacle, "AllianceCommon_OK", null);
            return;
        }
        edited = null;
        Begin("", "", AllianceBanner.NameOf(banner), AllianceManager.AllianceEligibilityLevel, AllianceLanguages.Own, isOpen: true);
    }

    public void Edit(AllianceInfo alliance)
    {
        edited = alliance;
        var isOpen = alliance.InviteStatus == GuildInviteStatus.OPEN;
        Begin(alliance.Name, alliance.Description, alliance.BannerIcon, (int)alliance.LevelRequirement, alliance.Language, isOpen);
    }

    public override void Update()
    {
        PreviewName.Text = KeptNameLabel.Text = NameInput.Text;
        PreviewMotto.Text = DescriptionInput.Text;
    }

    public void ChooseBanner(int number)
    {
        banner = number;
        Preview.Show(AllianceBanner.NameOf(number));
        Banners.Fill<AllianceV2FlagCard, int>(Enumerable.Range(1, AllianceBanner.Count), (card, one) => card.Setup(this, one, one == banner));
    }

    [Callable]
    public void OnLanguage() => AllianceLanguages.Choose(withAll: false, ShowLanguage);

    [Callable]
    public void OnBack()
    {
        if (edited is null)
            Manager.BrowsePanel.Show(AllianceV2BrowsePanel.Page.Browse);
        else
            Manager.ShowInfo(edited);
    }

    [Callable]
    public void OnCommit()
    {
        if (isBusy)
            return;
        if (edited is not null)
        {
            isBusy = true;
            edited.EditDetails(
                DescriptionInput.Text.Trim(), AllianceBanner.NameOf(banner), minimumLevel, locale, Open.IsOn,
                args => Finish(args, () => Manager.ShowInfo(edited)));
            return;
        }
        var name = NameInput.Text.Trim();
        var cost = AllianceManager.AllianceCreationCost;
        if (name.Length == 0)
            Tell(VLoc.T("Dialogs", "AllianceCreateTab_NoName"));
        else if (NameManager.Instance is { } words && words.ReplaceDisallowStrs(name + DescriptionInput.Text) != name + DescriptionInput.Text)
            AllianceManager.ShowErrorDialog("PROFANITY");
        else if (InventoryHelper.CountOf("coin") < cost)
            Tell(VLoc.T2("Dialogs", "AllianceCreateTab_NotEnoughMoney", "amount", LocaleFormatter.formatNumber(cost)));
        else
        {
            isBusy = true;
            var icon = AllianceBanner.NameOf(banner);
            AllianceInfo.Create(name, DescriptionInput.Text.Trim(), icon, minimumLevel, locale, !Open.IsOn, args =>
            {
                // The alliance is founded even if the window was closed meanwhile.
                if (args.Result == GuildsV2.Result.Success)
                {
                    var allianceId = args.ResponseContainer!.SingleItem!.Object!.Guild!.GuildId!;
                    AllianceManager.SendCustomMessageToChat(allianceId, new AllianceChatMessage(AllianceChatMessage.kTypePlayerJoined));
                    AllianceBannerScreen.Open(icon, VLoc.T("Dialogs", "AllianceCreation_Body"));
                }
                Finish(args, static () => { });
            });
        }

        static void Tell(string? text) =>
            WQGenericDialog.Open(VLoc.T("Dialogs", "AllianceCreateTab_PopupTitle"), text, VLoc.T("Dialogs", "AllianceCommon_OK"), null);
    }

    private void Finish(GuildsV2.CallbackArgs args, Action done)
    {
        if (this == null)
            return;
        isBusy = false;
        if (!Manager.HandleFatalError(args) && !AllianceManager.IsError(args))
            done();
    }

    private void Begin(string name, string motto, string icon, int level, string language, bool isOpen)
    {
        (NameInput.Text, DescriptionInput.Text) = (name, motto);
        MinimumLevelSlider.OnChanged = ShowLevel;
        NameInput.Owner.Active = CoinIcon.Active = edited is null;
        KeptName.Active = edited is not null;
        CommitLabel.Text = (edited is null
            ? VLoc.T2("Dialogs", "Alliances_FoundFor", "amount", LocaleFormatter.formatNumber(AllianceManager.AllianceCreationCost))
            : VLoc.T("Dialogs", "Alliances_Keep")) ?? "";
        ChooseBanner(AllianceBanner.NumberOf(icon));
        var (lowest, highest) = (AllianceManager.AllianceEligibilityLevel, HighestLevel);
        MinimumLevelSlider.Value = highest > lowest ? (level - lowest) / (float)(highest - lowest) : 0f;
        ShowLanguage(language);
        (isOpen ? Open : ByRequest).IsOn = true;
        Manager.Switch(this);
    }

    private void ShowLevel(float value)
    {
        var lowest = AllianceManager.AllianceEligibilityLevel;
        minimumLevel = lowest + (int)MathF.Round((HighestLevel - lowest) * value);
        MinimumLevelLabel.Text = VLoc.T2("Dialogs", "AllianceCreateTab_MinimumLevel", "level", minimumLevel) ?? "";
    }

    private void ShowLanguage(string chosen)
    {
        locale = chosen;
        LanguageLabel.Text = AllianceLanguages.NameOf(chosen);
    }
}
