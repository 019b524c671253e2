/*
 * Checks how the local economy service treats receipts for a purchase with real money. The
 * constructor puts a LocalEconomy behind the client's calls, and Hand sends it a purchase through
 * Ask, which turns the client's callback into a returned DaduResponse. The tests then look at the
 * error of that answer, or at the transaction history that the service keeps.
 */
using Economy;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.EconomyTests;

/// <summary>The shop's service only accepts receipts that the till has signed.</summary>
public sealed class ReceiptTests : ServicesTest
{
    private const string Data = """{"transactionId":"t1","itemSku":"shopvane.13"}""";

    /// <summary>
    /// LocalEconomy gets a lambda that reads this field, so a test can change the player after
    /// construction.
    /// </summary>
    private string player = "7";

    public ReceiptTests()
    {
        Assets.Open(Assets.FindFolder());
        new LocalEconomy(() => player).AddTo(StandIns.Calls);
    }

    [Fact]
    public void AReceiptCountsOnceAndOnlyForOnePlayer()
    {
        Assert.Null(Hand("t1", "shopvane.13", Data).ErrorMessage);
        // The answer may have got lost, so asking again must give the same result.
        Assert.Null(Hand("t1", "shopvane.13", Data).ErrorMessage);
        var history = Ask("InAppPurchase.getTransactionHistory", []).Map!;
        // Single proves that handing in the receipt twice left one purchase in the history.
        var bought = Assert.Single(Parser.ParseRealMoneyPurchases(history, ["coin", "key"], new Signatures(LocalEconomy.ReceiptKey)));
        Assert.Equal(("13", 6m, 9), (bought.Purchase!.ItemCode, bought.Purchase.ItemPrice!.Value, bought.AdjustmentRecords.Single().Amount));
        player = "8";
        AssertRejected(Hand("t1", "shopvane.13", Data));
    }

    [Theory]
    [InlineData("t1", "shopvane.107", Data)]
    [InlineData("t2", "shopvane.13", Data)]
    [InlineData("t1", "no such thing", Data)]
    [InlineData("t1", "shopvane.107", """{"transactionId":"t1","itemSku":"shopvane.107"}""")]
    [InlineData("t1", "shopvane.13", "[]")]
    public void ReceiptsThatDoNotMatchTheirSignedDataAreRejected(string transaction, string sku, string data) => AssertRejected(Hand(transaction, sku, data));

    private static void AssertRejected(DaduResponse answer) => Assert.Equal($"{EconomyAnswer.RejectedForGood}", answer.ErrorType);

    /// <summary>
    /// The signature covers the constant Data, not the data argument. So a case with other data has
    /// a signature that doesn't fit, and in the remaining ones it fits but names another
    /// transaction or item.
    /// </summary>
    private DaduResponse Hand(string transaction, string sku, string data) => Ask("InAppPurchase.handle", new OrderedMap
    {
        ["purchase"] = new OrderedMap
        {
            ["transaction_identifier"] = transaction, ["processor_sku"] = sku,
            ["receipt_data"] = data, ["receipt_signature"] = LocalEconomy.Sign(Data),
        },
    });

    private DaduResponse Ask(string method, OrderedMap parameters) =>
        Answer<DaduResponse>(done => DaduClientV2.Singleton.CallImmediate(method, parameters, new DaduResponseCallback(done)));
}
