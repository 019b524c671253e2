namespace Shopvane;

/// <summary>A banner with news of a star: face, name and what happened.</summary>
public class StarNpcIncommingShow : TimedToaster
{
    public Sprite headIcon, nameIcon, itemIcon;
    public Label text;

    public static void Show(MarketStarNpcConf npcConfig, StarNews news, MarketGoodConf? good = null)
    {
        var notice = WQToaster.SpawnToaster(WQAssetManager.Load<WQToaster>("ui/notices/star-news"));
        if (notice != null)
            notice.Get<StarNpcIncommingShow>()!.Setup(npcConfig, news, good ?? npcConfig.preferecesItemGood);
    }

    private void Setup(MarketStarNpcConf npcConfig, StarNews news, MarketGoodConf? good)
    {
        headIcon.SetSpriteToFit(npcConfig.headIcon);
        nameIcon.SetSpriteToFit(npcConfig.nameIcon);
        itemIcon.Owner.Active = news == StarNews.Bought;
        itemIcon.SetSpriteToFit(good?.IconForCurrentLanguage());
        text.Text = GameText.Of("StarNews_" + news);
    }
}
