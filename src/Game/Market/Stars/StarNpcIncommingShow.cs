namespace Shopvane;

/// <summary>A banner with news of a star: face, name and what happened.</summary>
public class StarNpcIncommingShow : TimedToaster
{
    private const double ComingSeconds = 20.0, NewsSeconds = 600.0;

    public Sprite headIcon, nameIcon, itemIcon;
    public Label text;

    private static bool HasRoom => !Attention.IsCovered && !MarketShelf.IsMenuOpen && !Attention.HoldsBuilding;

    /// <summary>Shows news of a star. It waits while a window, a celebration or a building being placed is in the way, and is dropped when too old.</summary>
    public static void Show(MarketStarNpcConf npcConfig, StarNews news, MarketGoodConf? good = null) =>
        MarketStarNpcManager.Instance.Alive()?.StartRoutine(ShowWithRoom(npcConfig, news, good));

    /// <summary>Makes way as soon as the player opens something.</summary>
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
