namespace Shopvane;

/// <summary>Lets the player choose how many goods to throw away, beginning with all of them.</summary>
public class StoreHouseCountSelector : Component, IHardwareBackButtonHandler
{
    public Label CountText;
    public Label DescText;
    public Slider CountSlider;

    private int count;
    private int m_totalCount;
    private MarketGoodConf goods;

    public void ShowCountSelector(MarketGoodConf goods)
    {
        this.goods = goods;
        count = m_totalCount = StoreHouseManager.HaveStorageCount(goods);
        Owner.Active = true;
        CountSlider.steps = m_totalCount + 1;
        CountSlider.OnChanged = value =>
        {
            count = (int)MathF.Round(m_totalCount * value);
            Refresh();
        };
        ShowOnSlider();
    }

    [Callable]
    public void OnAdd() => Step(1);

    [Callable]
    public void OnDesc() => Step(-1);

    [Callable]
    public void OnConfirm()
    {
        StoreHouseManager.ThrowAway(goods, count);
        HideCountSelector();
    }

    [Callable]
    public void HideCountSelector() => Owner.Active = false;

    /// <summary>Closes before the window that it lies over. That window gets the key and passes it on.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = !Owner.Active;
        HideCountSelector();
    }

    private void Step(int by)
    {
        count = Math.Clamp(count + by, 0, m_totalCount);
        ShowOnSlider();
    }

    // The slider then calls back with the same count.
    private void ShowOnSlider()
    {
        CountSlider.Value = m_totalCount > 0 ? count / (float)m_totalCount : 0f;
        Refresh();
    }

    private void Refresh()
    {
        CountText.Text = $"{count}";
        DescText.Text = GameText.Of("VaultDelete_xDiscardLabel", "item", goods.NameForCureentLanguage(), "amount", count);
    }
}
