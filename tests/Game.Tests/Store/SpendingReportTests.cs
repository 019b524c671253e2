using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

/// <summary>What the publisher is told about coins and gems, and what it can publish for the shop.</summary>
public sealed class SpendingReportTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private sealed class Reader : IPhotoSource
    {
        public void Take(string file, Action<bool> done) => done(false);

        public Texture? Read(byte[] photo) => photo.Length == "a picture".Length ? new Texture(40, 30, null) : null;
    }

    [Theory]
    [InlineData("FastFinish:Wheat", "key", -50, "ConsumeItemId 114, ConsumeDistance -9999, ConsumeCardNum 0, ConsumeDiamondNum 50")]
    [InlineData("CraftStart:Beachfront_Grill_01", "coin", -7, "ConsumeItemId 107, ConsumeDistance -9999, ConsumeCardNum 7, ConsumeDiamondNum 0")]
    [InlineData("MagicCardRemove", "coin", -30, "ConsumeItemId 118, ConsumeDistance -9999, ConsumeCardNum -30, ConsumeDiamondNum 0")]
    [InlineData("UpgradeSumpermarket", "energy", -3, "ConsumeItemId 360, ConsumeDistance -9999, ConsumeCardNum 0, ConsumeDiamondNum 0")]
    [InlineData("FastFinish:Wheat", "energy", -3, null)]
    [InlineData("a walk", "key", -3, null)]
    public void SpendingIsReportedToThePublisherByItsReason(string reason, string currency, int amount, string? expected)
    {
        game.Run(0.1f);
        var lines = new List<string>();
        void Listen(LogLevel level, string text) => lines.Add(text);
        Log.AddSink(Listen);
        WQEngineNotifications.RaiseInventoryCurrencyChanged(reason, currency, amount);
        Log.RemoveSink(Listen);
        Assert.Equal(expected is null ? 0 : 1, lines.Count(line => line.Contains("ConsumeItemId")));
        Assert.True(expected is null || lines.Exists(line => line.Contains(expected)));
        if (reason.StartsWith("CraftStart"))
            Assert.Contains(lines, static line => line.Contains("ConsumePath 31"));
    }

    [Fact]
    public void APublishedShopTableOverridesThePackedOneUnlessItIsDamaged()
    {
        var packed = IAPManager_New.GetGift(1)!.name;
        var text = Assets.Load<TextAsset>("config/shop/Asset_GiftPackage")!.Text;
        StandIns.Web.Add("published/shop/Asset_GiftPackage.xml", _ => System.Text.Encoding.UTF8.GetBytes(text));

        text = text.Replace($"id=\"1\" name=\"{packed}\"", "id=\"1\" name=\"spring\"");
        Refresh();
        Assert.Equal("spring", IAPManager_New.GetGift(1)!.name);
        text = "<Hotsells><Hotsell id=\"1\" price=\"cheap\"/></Hotsells>";
        Refresh();
        Assert.Equal(packed, IAPManager_New.GetGift(1)!.name);
        text = "<html>";
        Refresh();
        Assert.Equal(packed, IAPManager_New.GetGift(1)!.name);
    }

    [Fact]
    public void PublishedMaterialPricesApplyToAnAlreadyFilledShelf()
    {
        MaterialShelf.RefillIfDue();
        var text = Assets.Load<TextAsset>("config/shop/Asset_StoreMaterial")!.Text.Replace("price=\"", "price=\"7");
        StandIns.Web.Add("published/shop/Asset_StoreMaterial.xml", _ => System.Text.Encoding.UTF8.GetBytes(text));
        var before = MaterialShelf.Materials.ConvertAll(static material => $"7{material.price}");
        Refresh();
        Assert.Equal(before, MaterialShelf.Materials.ConvertAll(static material => $"{material.price}"));
    }

    [Fact]
    public void ANewPictureIsDownloadedTogetherWithItsShopTable()
    {
        var text = Assets.Load<TextAsset>("config/shop/Asset_StoreCurrency")!.Text.Replace("icon=\"gems-jar\"", "icon=\"spring-basket\"");
        HeadPhotos.Source = new Reader();
        StandIns.Web.Add("published/shop/Asset_StoreCurrency.xml", _ => System.Text.Encoding.UTF8.GetBytes(text));
        StandIns.Web.Add("published/shop/icons/spring-basket.png", static _ => "a picture"u8.ToArray());
        Refresh();
        Assert.Equal(40f, WQUIManager.Instance!.GetSpriteWithName("spring-basket")?.Size.X);
        HeadPhotos.Source = null;
    }

    private void Refresh()
    {
        var isDone = false;
        CoroutineHelper.Instance.StartRoutine(Steps());
        game.WaitFor(() => isDone, "the tables never came");

        System.Collections.IEnumerator Steps()
        {
            yield return ShopTables.Refresh();
            isDone = true;
        }
    }
}
