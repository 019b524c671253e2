namespace QX.Vdk;

/// <summary>A reminder in the form that the operating system takes.</summary>
public record struct UILocalNotification
{
    public string? firedateunixts, alertBody, alertTitle, alertLaunchImage, soundName, ticker, id;
    public bool hasAction;
    public OrderedMap? userInfo;

    public readonly OrderedMap ToDictionary()
    {
        var map = new OrderedMap { ["hasAction"] = hasAction ? "True" : "False" };
        Add("firedateunixts", firedateunixts);
        Add("alertBody", alertBody);
        Add("alertLaunchImage", alertLaunchImage);
        Add("soundName", soundName);
        if (userInfo is { Count: > 0 })
            map["userInfo"] = userInfo;
        Add("alertTitle", alertTitle);
        Add("ticker", ticker);
        Add("id", id);
        return map;

        void Add(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                map[key] = value;
        }
    }
}
