namespace Shopvane;

/// <summary>Shows what was drawn, one prize after the other, and then all ten together. The player has all of it already.</summary>
public class LuckDrawResultDialog : Component, IHardwareBackButtonHandler
{
    private const float PopSeconds = 0.4f, PlateSeconds = 0.2f, PlateSize = 2.1f;

    public Sprite qualityBg;
    public LuckDrawRewardItem rewardShow;

    /// <summary>The part with one prize, and the one with all.</summary>
    public SceneObject one, all;

    public Grid grid, dots;
    public SceneObject fireworks, oneMoreObj;

    /// <summary>The button that leads to all prizes at once.</summary>
    public SceneObject allButton;

    public Sprite costIcon;
    public Label costNum, luckDesc, okLabel;

    private List<LuckDrawCategoryConf> prizes = [];
    private Action oneMore = static () => { };
    private int index;

    private bool IsTen => prizes.Count > 1;

    /// <param name="cost">The price of another draw, which what was won can change.</param>
    public void Show(List<LuckDrawCategoryConf> drawn, Action again, Func<(string Item, int Price)> cost)
    {
        // This window covers the counters.
        LuckDrawDataManager.instance!.HandOver();
        (prizes, oneMore) = (drawn, again);
        var (item, price) = cost();
        PriceTag.Show(costIcon, costNum, item, price);
        luckDesc.Text = VLoc.T("Dialogs", IsTen ? "Luck_TenMore" : "Luck_OnceMore") ?? "";
        ShowReward();
    }

    /// <summary>The back key leads on to the next prize, and closes the window after the last.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnOk();
    }

    [Callable]
    public void OnOk()
    {
        if (index < prizes.Count)
            ShowReward();
        else if (IsTen && one.Active)
            LoadMultiResults();
        else
            WQUIManager.CloseDialog(Owner);
    }

    [Callable]
    public void ShowAll()
    {
        index = prizes.Count;
        LoadMultiResults();
    }

    [Callable]
    public void OneMore()
    {
        WQUIManager.CloseDialog(Owner, immediately: true);
        oneMore();
    }

    private void ShowReward()
    {
        var prize = prizes[index++];
        one.Active = true;
        all.Active = false;
        rewardShow.Show(prize);
        var isSuper = prize.classification == LuckDrawClassification.SuperRare;
        qualityBg.SpriteName = "rays-" + LuckDrawRewardItem.NameOf(prize.classification);
        fireworks.Active = false;
        fireworks.Active = isSuper;
        oneMoreObj.Active = !IsTen;
        allButton.Active = IsTen && index < prizes.Count;
        okLabel.Text = VLoc.T("Dialogs", IsTen ? "Luck_Next" : "Luck_Lovely") ?? "";
        var pages = prizes.Select((_, i) => i == index - 1).Where(_ => IsTen);
        dots.Fill<Sprite, bool>(pages, static (dot, isOpen) => dot.SpriteName = isOpen ? "page-mark-on" : "page-mark");
        WQSoundManager.Instance?.PlaySoundEvent(prize.classification switch
        {
            LuckDrawClassification.SuperRare => "sndSSR",
            LuckDrawClassification.Rare => "sndSR",
            _ => "sndR",
        });
        var (picture, plate) = (rewardShow.icon.Owner.Parent!, rewardShow.titleBg.Owner.Parent!);
        picture.LocalScale = new Vector3(0.01f, 0.01f, 1f);
        Tween.Scale(picture, Vector3.One, PopSeconds).With(Ease.OutBack);
        plate.LocalScale = new Vector3(0.01f, 0.01f, 1f);
        Tween.Scale(plate, new Vector3(PlateSize, PlateSize, 1f), PopSeconds).After(PlateSeconds).With(Ease.OutBack);
    }

    private void LoadMultiResults()
    {
        one.Active = fireworks.Active = allButton.Active = false;
        all.Active = true;
        dots.Owner.Active = false;
        qualityBg.SpriteName = "rays-common";
        grid.Fill<LuckDrawRewardItem, LuckDrawCategoryConf>(prizes, static (cell, prize) => cell.Show(prize));
        oneMoreObj.Active = true;
        okLabel.Text = VLoc.T("Dialogs", "Luck_Thanks") ?? "";
        WQSoundManager.Instance?.PlaySoundEvent("sndRewardRain");
    }
}
