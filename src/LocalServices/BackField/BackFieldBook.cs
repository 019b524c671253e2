using System.Collections.Specialized;
using Shopvane.Engine;
using QX.Vdk.VLocalization;

namespace Shopvane.LocalServices;

/// <summary>Aunt Odile's side of the parcels: what she will send back, what waits on the truck, and how her field has grown.</summary>
public sealed class BackFieldBook : SavedComponent
{
    private const int MostOfAKind = 30;

    private static readonly PerRun<BackFieldRules> rules = new(static () => Valley.Read<BackFieldRules>("trade/back-field.json"));

    private readonly List<ZaduZorudPackage> answer = [], truck = [];
    private int parcelsEver, trips;
    private long nextSendTime, carriedInAt, answersAt;

    public static BackFieldBook? Instance { get; private set; }

    private static BackFieldRules Rules => rules.Value;

    private int Level
    {
        get
        {
            var grown = Rules.Level.First + (int)(parcelsEver * Rules.Level.PerParcel);
            return Math.Min(Rules.Level.Most, Math.Min(WQLevelManager.CurLevel + Rules.Level.AheadOfPlayer, grown));
        }
    }

    public override void Attached() => Instance = this;

    /// <summary>Carries out a request and returns how things stand afterwards, or an error.</summary>
    public string Answer(NameValueCollection form)
    {
        // While parcels are unloaded, no others arrive: the game sees from their number whether one was taken.
        var isUnloading = form["type"] is "2" or "3";
        if (!isUnloading && answersAt > 0 && answersAt <= Clock.UnixNow)
        {
            truck.AddRange(answer);
            answer.Clear();
            answersAt = 0;
        }
        var isDone = form["type"] switch
        {
            "1" => Take(form["json"] ?? ""),
            "2" => Unload(form.Number("index", -1)),
            "3" => truck.RemoveAll(static parcel => parcel.Item is { offerPrice: > 0 }) > 0,
            _ => true,
        };
        WQGameManager.RequestSaveUserBlob();
        return Json.Write(isDone ? Describe() : new OrderedMap { ["error"] = GameText.Of("truck_trouble") });
    }

    protected override void Exchange(SavedFields fields)
    {
        fields.Records("answer", answer);
        fields.Records("truck", truck);
        parcelsEver = fields.Value("parcelsEver", parcelsEver);
        trips = fields.Value("trips", trips);
        nextSendTime = fields.WaitEnd("nextSendTime", nextSendTime, Rules.Cooldown);
        carriedInAt = fields.WaitEnd("carriedInAt", carriedInAt, Rules.CarriedInAfter);
        answersAt = fields.WaitEnd("answersAt", answersAt, Rules.AnswersAfter[1]);
    }

    private object Describe()
    {
        var state = new ZaduZorudState
        {
            webFarmName = VLoc.T("Dialogs", "zaduzorud_defaultwebfarmname") ?? "", webFarmLevel = Level,
            nextSendTime = nextSendTime, packagesWaiting = carriedInAt > Clock.UnixNow, limits = Rules.LimitByDifficulty,
        };
        state.incoming.AddRange(truck);
        return state.Save();
    }

    private bool Unload(int index)
    {
        if (index < 0 || index >= truck.Count)
            return false;
        truck.RemoveAt(index);
        return true;
    }

    private bool Take(string json)
    {
        var parcels = (Json.Read(json) as List<object?> ?? []).OfType<OrderedMap>().Select(SavedRecord.Load<ZaduZorudPackage>).ToList();
        if (parcels.Count == 0 || parcels.Count > ZaduZorudManager.Places || nextSendTime > Clock.UnixNow || !parcels.TrueForAll(IsWelcome))
            return false;
        var now = Clock.UnixNow;
        (nextSendTime, carriedInAt) = (now + Rules.Cooldown, now + Rules.CarriedInAfter);
        answersAt = now + Rng.Range(Rules.AnswersAfter[0], Rules.AnswersAfter[1] + 1);
        parcelsEver += parcels.Count;
        Pack(parcels.Sum(static parcel => (long)parcel.Item!.offerPrice * parcel.amount) * Rules.Returns.Worth);
        if (++trips == 1)
        {
            TuningManager.Instance?.SetTuningValue("WebLevel", Level);
            var gems = Math.Max(1, TuningManager.GetDynamicTuningValue("WelcomeWagonReward"));
            answer.Add(new ZaduZorudPackage { itemId = InventoryHelper.HardCurrency, amount = gems });
        }
        else if (trips % Rules.Presents.EveryTrip == 0)
            answer.Add(Present());
        return true;
    }

    private bool IsWelcome(ZaduZorudPackage parcel) =>
        parcel.Item is { canSendToZaduZorud: true } item
        && item.levelUnlock <= Level
        && parcel.amount >= 1
        && parcel.amount <= Rules.LimitByDifficulty[$"{item.difficulty}"];

    /// <summary>
    /// Packs goods of the kinds that she sends, as far as the player knows them, worth about this much together. Where full parcels aren't, coins are added.
    /// </summary>
    private void Pack(float worth)
    {
        var kinds = Rules.Returns.Kinds.SelectMany(static kind => NeighbourStall.Rules.Kinds[kind]).ToHashSet();
        var known = WQProtoDatabase.All<ProtoInventoryItem>()
            .Where(static item => item is { offerPrice: > 0, maxSeafaringAmount: > 0 } && item.levelUnlock <= WQLevelManager.CurLevel)
            .Where(item => kinds.Contains(item.source1 ?? ""))
            .OrderBy(static item => item.offerPrice)
            .ToList();
        var parcels = Rng.Range(Rules.Returns.Parcels[0], Rules.Returns.Parcels[1] + 1);
        var goods = known.FindAll(item => item.offerPrice <= worth / parcels);
        // Expensive goods come first, so that cheap ones can make up the rest.
        var chosen = goods.OrderBy(static _ => Rng.Value).Take(parcels).OrderByDescending(static item => item.offerPrice).ToList();
        foreach (var (i, item) in (goods.Count > 0 ? chosen : known[..1]).Index())
        {
            var amount = Math.Clamp((int)(worth / Math.Max(1, Math.Min(parcels, goods.Count) - i) / item.offerPrice), 1, MostOfAKind);
            worth -= amount * item.offerPrice;
            answer.Add(new ZaduZorudPackage { itemId = item.id, amount = amount });
        }
        if (answer[^1].amount == MostOfAKind && worth >= 1f)
            answer.Add(new ZaduZorudPackage { itemId = InventoryHelper.SoftCurrency, amount = (int)worth });
    }

    private static ZaduZorudPackage Present()
    {
        var present = Weighted.Pick(Rules.Presents.Gifts, static gift => gift.Chance)!;
        return new ZaduZorudPackage { itemId = present.Item, amount = present.Amount };
    }
}
