using System.Globalization;
using System.Text;
using Economy;
using HTTP;

namespace Shopvane;

/// <summary>Calls an economy service at an address of its own, with one request for each call.</summary>
/// <param name="address">Ends with "/".</param>
/// <param name="token">The player's session, if there is one.</param>
public sealed class EconomyServiceCalls(string address, string? token) : IEconomyService
{
    public void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer)
    {
        var request = new Request("POST", address + method.Replace('.', '/'), Encoding.UTF8.GetBytes(Json.Write(parameters))) { staysOnServer = true };
        if (token is not null)
            request.headers.Add("Authorization", "token " + token);
        request.headers.Add("Content-Type", "application/json");
        request.Send(done => answer(Read(done.response)));
    }

    /// <summary>Reads a response. Its body is a JSON string, which contains the JSON itself.</summary>
    private static EconomyAnswer Read(Response? response)
    {
        if (response is null)
            return new EconomyAnswer(null, -1, "nobody answers");
        var data = Json.ReadMap(Json.Read(response.Text) as string);
        if (response.status is >= 200 and < 400)
            return new EconomyAnswer(data);
        // A code of 0 would mean success.
        var code = int.TryParse(response.headers.Get("Error-Category"), CultureInfo.InvariantCulture, out var category) && category != 0 ? category : -1;
        return new EconomyAnswer(data, code, response.headers.Get("Error-Message"));
    }
}
