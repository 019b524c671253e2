namespace Shopvane;

/// <summary>A banner with news of a star: face, name and what happened.</summary>
public class StarNpcIncommingShow : TimedToaster
{
    private const double ComingSeconds = 20.0, NewsSeconds = 600.0;

    public Sprite headIcon, nameIcon, itemIcon;
    public Label text;

    /// <summary>
    /// Beside a window, a celebration or a building in the hand there is no room for them: they wait until it has
    /// gone, as long as they are news.
    /// </summary>
    public static void Show(MarketStarNpcConf npcConfig, StarNews news, MarketGoodConf? good = null) =>
        MarketStarNpcManager.Instance.Alive()?.StartRoutine(ShowWithRoom(npcConfig, news, good));

    private static bool HasRoom => !Attention.IsCovered && !MarketShelf.IsMenuOpen && !Attention.HoldsBuilding;

    /// <summary>Whoever opens something wants to see that.</summary>
    public override void Update()
    {
        if (!HasRoom)
            Leave();
        else
            base.Update();
    }

    private static IEnumerator ShowWithRoom(MarketStarNpcConf npcConfig, StarNews news, MarketGoodConf? good)
    {
        var end = Clock.RealTime + (news == StarNews.Coming ? ComingSeconds : NewsSeconds);
        while (!HasRoom)
        {
            if (Clock.RealTime > end)
                yield break;
            yield return null;
        }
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
