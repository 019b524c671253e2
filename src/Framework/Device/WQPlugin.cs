using System.Text;

namespace Shopvane;

/// <summary>Things that the game asks of the device: facts, memory, contacts, web pages.</summary>
public static class WQPlugin
{
    private const float GCDelayDuration = 2f;

    private static readonly PerRun<IPhone> phone = new(() => new NoPhone());
    private static double _nextGCTime;

    /// <summary>The player's phone. A desktop has none.</summary>
    public static IPhone Phone
    {
        get => phone.Value;
        set => phone.Value = value;
    }

    public static string GetManufacturer() => DeviceInfo.Current.Manufacturer;

    public static string GetModel() => DeviceInfo.Current.Model;

    public static string GetBundleVersion() => DeviceInfo.Current.AppVersion;

    /// <summary>The language and the country, such as "en_US".</summary>
    public static string GetDefaultLocale() => DeviceInfo.Current.Locale;

    /// <summary>Sends the contacts that have a name and a number to a method of an object, as JSON; an empty text when there are none.</summary>
    public static void GetContacts(string callbackObject, string callbackMethod)
    {
        var contacts = new List<object?>();
        foreach (var (fullName, fullNumber) in Phone.Contacts.OrderBy(contact => contact.Name, StringComparer.OrdinalIgnoreCase))
        {
            var (name, number) = (fullName.Trim(), fullNumber.Trim());
            if (name.Contains('#') || number.Length <= 6)
                continue;
            var parts = name.Split(' ', 2);
            contacts.Add(Json.Write(new OrderedMap { ["first"] = parts[0], ["last"] = parts.Length > 1 ? parts[1] : "", ["mobile"] = number }));
        }
        var text = contacts.Count == 0 ? "" : Json.Write(contacts);
        App.Post(() =>
        {
            var receiver = SceneObject.FindActive(callbackObject);
            if (receiver != null)
                receiver.SendMessage(callbackMethod, text);
        });
    }

    public static uint GetMemoryResidentBytes() => (uint)Math.Min(Environment.WorkingSet, uint.MaxValue);

    /// <summary>Collects garbage, but not more often than every 2 seconds.</summary>
    public static void AttemptToFreeMemory()
    {
        if (Clock.Time > _nextGCTime)
        {
            GC.Collect();
            _nextGCTime = Clock.Time + GCDelayDuration;
        }
    }

    public static void ReturnToHomescreen() => Phone.ReturnToHomescreen();

    public static void OpenWebView(string url, bool fullscreen = false) => UrlOpener.Show(url);

    /// <param name="to">Phone numbers in any notation, separated by commas.</param>
    public static void ComposeSMS(string to, string message)
    {
        var numbers = to.Split(',').Select(static entry => string.Concat(entry.Where(static c => !"()-+ ".Contains(c))));
        Phone.ComposeSms("smsto:" + string.Join(';', numbers), message);
    }
}
