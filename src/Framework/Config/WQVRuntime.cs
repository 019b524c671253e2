using System.Globalization;

namespace Shopvane;

/// <summary>
/// Values by which a server steers the running game: fetched at the start and every ten minutes. The last answer is kept, so
/// that a start without a server has them too.
/// </summary>
public sealed class WQVRuntime : Component
{
    public const string kPrefsKey = "LastVRTResponse";
    public const int kSecondsBetweenChecks = 600;

    private const float StartSeconds = 6f;
    private const float LaterSeconds = 90f;
    private const int FirstError = 400;

    /// <summary>The longest answer that is accepted, in characters. A real one has a few thousand.</summary>
    private const int LongestAnswer = 1 << 18;

    private static readonly PerRun<OrderedMap> current = new(() => []);
    private static readonly PerRun<OrderedMap> values = new(() => []);

    // Static, so that a reload of the game goes on with the values that this run has fetched.
    private static bool hasFetched;

    private double nextCheck;

    public delegate void VRuntimeChangedHandler(OrderedMap newData, OrderedMap oldData);

    /// <returns>Whether it changed the values in force.</returns>
    public delegate bool VRuntimeUpdateProcessorHandler(OrderedMap newData, OrderedMap currentData);

    public static event VRuntimeChangedHandler? OnVRuntimeChanged;

    public static WQVRuntime? Instance { get; private set; }

    /// <summary>Decides which values of a later answer apply at once; without it, none do.</summary>
    public static VRuntimeUpdateProcessorHandler? VRuntimeUpdateProcessor { get; set; }

    /// <summary>The latest answer of the server.</summary>
    public static OrderedMap Current => current.Value;

    /// <summary>The values in force. They stay the same throughout a run, except for what <see cref="VRuntimeUpdateProcessor"/> changes.</summary>
    public static OrderedMap Values => values.Value;

    /// <summary>Whether the first fetch of this run has ended, with or without an answer.</summary>
    public static bool NotWaiting { get; private set; }

    /// <summary>The revision of the last answer; -1 before the first.</summary>
    public int LiveRev { get; private set; } = -1;

    /// <param name="endpointPage">The page, with {0} and so on in place of the arguments.</param>
    public static string FormatUrl(string endpointPage, params object[] args) =>
        ServiceAddresses.Current.RuntimeValues + string.Format(CultureInfo.InvariantCulture, endpointPage, args);

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        NotWaiting = false;
        if (Prefs.HasKey(kPrefsKey))
            LoadValuesFromJSON(Prefs.GetString(kPrefsKey));
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQNetStatus));
    }

    /// <summary>Fetches within the next second.</summary>
    public void CheckNow() => nextCheck = Clock.RealTime;

    /// <summary>Fetches at once, even while another fetch is under way.</summary>
    public void ForceFetchValues() => StartRoutine(FetchValues(LaterSeconds));

    /// <summary>Applies an answer. False when it isn't a JSON object, or far too long: then nothing changes.</summary>
    internal static bool LoadValuesFromJSON(string json)
    {
        if (json.Length > LongestAnswer || Json.ReadMap(json) is not { } document)
            return false;
        current.Value = document;
        if (!NotWaiting)
        {
            values.Value = document;
            return true;
        }
        var before = new OrderedMap(Values);
        if (VRuntimeUpdateProcessor?.Invoke(document, Values) == true)
            OnVRuntimeChanged?.Invoke(document, before);
        return true;
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit()
    {
        Register<bool>("getVRuntimeBool", SavedValue.Read);
        Register<int>("getVRuntimeInt", SavedValue.Read);
        Register<string>("getVRuntimeString", SavedValue.Read);
    }

    private static void Register<T>(string name, Func<OrderedMap, string, T, T> read) =>
        ProtoExpression.RegisterFunction(name, "'vruntimeKey', defaultvalue", args =>
        {
            ProtoExpression.CheckArgCount(name, args, "vruntimeKey", "defaultValue");
            return read(Values, (string)args[0]!, (T)args[1]!);
        });

    private IEnumerator StartupInitializer()
    {
        if (hasFetched)
            NotWaiting = true;
        else
            yield return FetchValues(StartSeconds);
        if (WQGameManager.VisitMode)
            yield break;
        nextCheck = Clock.RealTime + kSecondsBetweenChecks;
        StartRoutine(PeriodicCheck());
    }

    private IEnumerator PeriodicCheck()
    {
        while (true)
        {
            if (Clock.RealTime < nextCheck)
            {
                yield return Wait.RealSeconds(1f);
                continue;
            }
            yield return FetchValues(LaterSeconds);
            nextCheck = Clock.RealTime + kSecondsBetweenChecks;
        }
    }

    private IEnumerator FetchValues(float seconds)
    {
        if (Uri.TryCreate(ServiceAddresses.Current.RuntimeValues, UriKind.Absolute, out _))
        {
            var deadline = Clock.RealTime + seconds;
            var revision = Ask(FormatUrl("liveRev.JSON"), seconds);
            // The request's own time limit doesn't run while it waits behind others.
            while (!revision.isDone && Clock.RealTime < deadline)
                yield return null;
            if (revision.response is { status: < FirstError } answer
                && int.TryParse(answer.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
                && number != LiveRev)
                yield return FetchRuntimeConfig(number, deadline);
        }
        NotWaiting = true;
    }

    private IEnumerator FetchRuntimeConfig(int revision, double deadline)
    {
        var request = Ask(FormatUrl("{0}.runtimeConfig.JSON", revision), (float)Math.Max(0.1, deadline - Clock.RealTime));
        while (!request.isDone && Clock.RealTime < deadline)
            yield return null;
        if (request.response is not { status: < FirstError } answer || !LoadValuesFromJSON(answer.Text))
            yield break;
        // Only now: a revision whose values did not arrive is asked for again.
        LiveRev = revision;
        hasFetched = Values.Count > 0;
        Prefs.SetString(kPrefsKey, answer.Text);
        Prefs.Save();
    }

    private static HTTP.Request Ask(string address, float seconds)
    {
        var request = new HTTP.Request("GET", address) { patience = seconds };
        request.Send();
        return request;
    }
}
