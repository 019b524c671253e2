/*
 * Checks what two economy services send over HTTP and whether they accept the reply. Both tests go
 * through Ask, which points the HTTP handler at a local web server, makes one call and waits for
 * its callback. The server records the request as one line of text and returns the given body.
 */
using System.Text;
using Economy;
using Shopvane.LocalServices;

namespace Shopvane.EconomyTests;

/// <summary>Checks the requests to an online shop that has an address of its own.</summary>
public sealed class EconomyServiceCallsTests : GameTest
{
    /// <summary>
    /// Only the first body passes, because it is a JSON string whose text is itself a JSON object;
    /// the bare object fails although it is valid JSON. The request is the same each time, with the
    /// dot of the method name turned into a slash.
    /// </summary>
    [Theory]
    [InlineData("\"{\\\"reject\\\":true}\"", true)]
    [InlineData("{\"reject\":true}", false)]
    [InlineData("\"nonsense\"", false)]
    [InlineData("", false)]
    public void OnlyJsonWrappedInAStringIsAValidAnswer(string body, bool isGood)
    {
        var (asked, answer) = Ask(new EconomyServiceCalls(LocalWebServer.Address + "shop/", "tok"), "InAppPurchase.screen", new OrderedMap { ["a"] = 1 }, body);
        Assert.Equal(isGood, answer.IsGood);
        Assert.Equal("POST /shop/InAppPurchase/screen token tok {\"a\":1}", asked);
    }

    [Theory]
    [InlineData("InAppPurchase.finish", "POST /shop/transactions/finish  {\"transaction\":1}")]
    [InlineData("VirtualGoods.getStartupData", "GET /shop/startup  {\"checkpoint\":\"12\"}")]
    [InlineData("InAppPurchase.getTransactionHistory", "GET /shop/account  {\"transactions\":\"true\"}")]
    public void EconomyEndpointsMapEachCallToItsOwnAddress(string method, string expected)
    {
        var service = new EconomyEndpoints(LocalWebServer.Address + "shop/", new EconomyConfiguration { ClientReceiptKey = "", Qid = "7" });
        var parameters = new OrderedMap { ["purchase"] = 1, ["device"] = "x" };
        if (method == "VirtualGoods.getStartupData")
            parameters["checkpoint"] = 12;
        var (asked, answer) = Ask(service, method, parameters, "{}");
        Assert.True(answer.IsGood);
        Assert.Equal(expected, asked);
    }

    private (string Asked, EconomyAnswer Answer) Ask(IEconomyService service, string method, OrderedMap parameters, string body)
    {
        var web = new LocalWebServer();
        HTTP.Request.Handler = web;
        var asked = "";
        web.Add("shop/", request =>
        {
            // A request without an Authorization header leaves an empty place here, hence the two
            // spaces in the lines expected from EconomyEndpoints.
            asked = $"{request.Method} {request.RequestUri!.AbsolutePath} {request.Headers.Authorization} {request.Content?.ReadAsStringAsync().Result}";
            return Encoding.UTF8.GetBytes(body);
        });
        EconomyAnswer? answer = null;
        service.Call(method, parameters, told => answer = told);
        WaitFor(() => answer is not null);
        return (asked, answer!.Value);
    }
}
