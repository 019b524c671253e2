using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.TradeTests;

/// <summary>The exchange of goods with the field behind the hill.</summary>
[Trait("Process", "Streets")]
public sealed class BackFieldTests : IDisposable
{
    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public BackFieldTests()
    {
        game = started.Play;
        HUD.SetCurrency("level", 20);
        HUD.SetCurrency("Carrot_01", 30);
        game.GoToTheFarm();
        game.Run(15f);
    }

    private static ZaduZorudManager Truck => ZaduZorudManager.Instance!;

    public void Dispose() => started.Dispose();

    [Fact]
    public void ParcelsAreSentOnceAndReturnGoodsOfSimilarValueOnce()
    {
        Truck.SendOutgoingPackages([Carrots(10), Carrots(10), Carrots(5)]);
        Truck.SendOutgoingPackages([Carrots(5)]);
        game.Run(1f);
        // The second delivery can't leave yet, so its goods are back in the barn.
        Assert.Equal(5, InventoryHelper.CountOf("Carrot_01"));

        game.SaveAndRestart(2 * 3600);
        game.GoToTheFarm();
        game.Run(15f);
        var parcels = Truck.State!.incoming;
        var sent = 25 * ItemManager.Instance!.GetItem("Carrot_01")!.offerPrice;
        var worth = parcels.Sum(static parcel => parcel.Item!.offerPrice * parcel.amount);
        Assert.InRange(worth, sent * 0.6f, sent * 1.4f);

        var first = parcels[0];
        var before = InventoryHelper.CountOf(first.itemId);
        Assert.True(Truck.UnloadPackage(first, Vector3.Zero));
        Truck.UnloadPackage(first, Vector3.Zero);
        game.Run(4f);
        Truck.UnloadPackage(first, Vector3.Zero);
        game.Run(4f);
        Assert.Equal(before + first.amount, InventoryHelper.CountOf(first.itemId));
    }

    [Fact]
    public void AParcelIsNotLostIfOthersArriveWhileItIsUnloaded()
    {
        for (var trip = 0; trip < 2; trip++)
        {
            Truck.SendOutgoingPackages([Carrots(10)]);
            game.Run(15f);
            game.Skip(5 * 3600);
        }
        var parcel = Truck.State!.incoming[0];
        var before = InventoryHelper.CountOf(parcel.itemId);
        Truck.UnloadPackage(parcel, Vector3.Zero);
        game.Run(4f);
        Assert.Equal(before + parcel.amount, InventoryHelper.CountOf(parcel.itemId));
    }

    [Fact]
    public void EscapeLeavesAParcelOnTheTruckWhileTheBarnIsFull()
    {
        HUD.SetCurrency("Planks_01", 1000);
        Truck.State!.incoming.Add(new ZaduZorudPackage { itemId = "Bread_01", amount = 3 });
        var parcels = WQUIManager.Instance!.OpenCustomDialog<ZaduZorudCongratsDialog>()!;
        parcels.Setup();
        game.Run(1f);
        game.Tap("ZaduZorudCongrats(Clone)/Parcels/" + parcels.ItemGrid.Owner.GetInChildren<ZaduZorudSendCell>()!.Owner.Name);
        game.WaitFor("GenericDialog(Clone)");
        game.Run(1f);
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Null(game.Find("GenericDialog(Clone)"));
        Assert.Single(Truck.State.incoming);
    }

    [Fact]
    public void TheTruckOffersNoSaleOfPlanksThatHaveNoPrice()
    {
        HUD.SetCurrency("Planks_01", 1000);
        Truck.State!.incoming.Add(new ZaduZorudPackage { itemId = "Planks_01", amount = 2 });
        var parcels = WQUIManager.Instance!.OpenCustomDialog<ZaduZorudCongratsDialog>()!;
        parcels.Setup();
        game.Run(1f);
        game.Tap("ZaduZorudCongrats(Clone)/Parcels/" + parcels.ItemGrid.Owner.GetInChildren<ZaduZorudSendCell>()!.Owner.Name);
        game.Run(1f);
        Assert.Null(game.Find("GenericDialog(Clone)"));
        Assert.Equal("The barn has no room for 2 planks.", game.Text("ActionNotice(Clone)/Text"));
    }

    [Fact]
    public void ParcelsWorthMoreThanTheReturningGoodsAlsoBringCoins()
    {
        BackFieldBook.Instance!.RestoreFromBlobData(new OrderedMap { ["parcelsEver"] = 60L });
        HUD.SetCurrency("Cheese_01", 36);
        Truck.SendOutgoingPackages([.. Enumerable.Repeat(0, 6).Select(static _ => new ZaduZorudPackage { itemId = "Cheese_01", amount = 6 })]);
        game.Run(1f);
        game.Skip(2 * 3600);
        game.Run(15f);
        var parcels = Truck.State!.incoming;
        var sent = 36 * ItemManager.Instance!.GetItem("Cheese_01")!.offerPrice;
        var worth = parcels.Sum(static parcel => parcel.amount * (parcel.itemId == "coin" ? 1 : parcel.Item!.offerPrice));
        Assert.InRange(worth, sent * 0.95f, sent);
        var (coins, coin) = (InventoryHelper.CountOf("coin"), parcels.Find(static parcel => parcel.itemId == "coin")!);
        Assert.True(Truck.UnloadPackage(coin, Vector3.Zero));
        game.Run(4f);
        Assert.Equal(coins + coin.amount, InventoryHelper.CountOf("coin"));
    }

    [Fact]
    public void TheFirstLetterFloatsOverTheTruckUntilItIsRead()
    {
        Assert.True(HasLetter());
        Truck.ShowDialog();
        game.Run(0.5f);
        Assert.False(HasLetter());

        static bool HasLetter() => SceneObject.FindAll<WQGuitarPick>().Exists(static bubble => bubble.ReadyIconName == "1f48c");
    }

    /// <summary>If the answer is lost, the truck still shows whether the parcel was unloaded.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void UnloadingAParcelWithALostAnswerDeliversItOnceOrNotAtAll(bool isHeard)
    {
        Truck.SendOutgoingPackages([Carrots(10), Carrots(10)]);
        game.SaveAndRestart(2 * 3600);
        game.GoToTheFarm();
        game.Run(15f);
        var (parcel, count) = (Truck.State!.incoming[0], Truck.State.incoming.Count);
        var before = InventoryHelper.CountOf(parcel.itemId);
        var line = SocialNet.Forms!;
        SocialNet.Forms = new BadLine(isHeard ? line : null);
        Truck.UnloadPackage(parcel, Vector3.Zero);
        game.Run(1f);
        SocialNet.Forms = line;
        Truck.UnloadPackage(parcel, Vector3.Zero);
        Truck.SellGoods(Vector3.Zero);
        game.Run(15f);
        Assert.Equal(
            isHeard ? (before + parcel.amount, count - 1) : (before, count),
            (InventoryHelper.CountOf(parcel.itemId), Truck.State!.incoming.Count));
    }

    /// <summary>If the answer is lost, the truck's next state shows whether it has left with the goods.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SendingGoodsWithALostAnswerNeitherLosesNorDoublesThem(bool isHeard)
    {
        var line = SocialNet.Forms!;
        SocialNet.Forms = new BadLine(isHeard ? line : null);
        Truck.SendOutgoingPackages([Carrots(10), Carrots(10)]);
        game.Run(1f);
        // While nobody knows, the truck can't be loaded again.
        InventoryHelper.SetFlag("ZaduZorudIntroDialog", 1);
        Truck.ShowDialog();
        Assert.Null(game.Find("ZaduZorud(Clone)"));
        SocialNet.Forms = line;
        game.Run(15f);
        Assert.Equal((isHeard, isHeard ? 10 : 30), (Truck.State!.packagesWaiting, InventoryHelper.CountOf("Carrot_01")));
    }

    private static ZaduZorudPackage Carrots(int amount) => new() { itemId = "Carrot_01", amount = amount };
}
