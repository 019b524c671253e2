using System.Globalization;

namespace Shopvane;

public partial class GameCenter
{
    private const float CodePatience = 15f;

    private static readonly PerRun<Action<string>?> codeAsked = new(static () => null);

    /// <summary>Asks the publisher what a gift code brings, and gives it, even if the answer comes after the player was told that there is none.</summary>
    /// <param name="cdkey">As the player typed it.</param>
    /// <param name="answered">Told once whether the code was good.</param>
    public static void ExchangeCDKey(string cdkey, Action<bool> answered)
    {
        var (isTold, isGiven) = (false, false);
        if (GoogleSymble.isGoogle && Overseas is { } abroad)
        {
            codeAsked.Value = Take;
            abroad.getCDKey(cdkey);
        }
        else if (Sdk is { } sdk)
            sdk.getCDKeyT(cdkey, Take);
        else
            Tell(isGood: false);
        if (!isTold)
            Instance.Alive()?.StartRoutine(GiveUp());

        void Take(string text)
        {
            if (isGiven)
                return;
            isGiven = true;
            var answer = Json.ReadMap(text) ?? [];
            var isGood = SavedValue.Read(answer, "status", 0) == 1;
            if (isGood)
                DooberReward(Presents(answer));
            Tell(isGood);
        }

        void Tell(bool isGood)
        {
            if (!isTold)
                answered(isGood);
            isTold = true;
        }

        IEnumerator GiveUp()
        {
            yield return Wait.RealSeconds(CodePatience);
            Tell(isGood: false);
        }
    }

    /// <param name="gifts">Each as "any_number_count", with the publisher's number of the item.</param>
    internal static void DooberReward(IEnumerable<string> gifts)
    {
        var flying = new List<(string Item, MarketGoodConf? Good, int Count)>();
        foreach (var gift in gifts)
        {
            if (gift.Split('_') is not [_, var number, var amount, ..]
                || IAPManager_New.ItemsList.GetValueOrDefault(Whole(number))?.id is not { } thing
                || thing == "null"
                || Whole(amount) is not (> 0 and var count))
                Log.Warning($"The gift {gift} is unknown");
            else if (thing == "levelup")
                LevelUp();
            else if (thing.StartsWith("buyrole", StringComparison.Ordinal))
                PetManager.GetPetById(Whole(thing["buyrole".Length..]))?.IsLock = false;
            else if (thing.StartsWith("icon", StringComparison.Ordinal))
                IconManager.getIconById(Whole(thing["icon".Length..]))?.IsLock = false;
            else if (thing.StartsWith("goods", StringComparison.Ordinal)
                && MarketConfManager.instance?.GetGoodDataById(Whole(thing["goods".Length..])) is { } good)
                flying.Add((thing, good, count));
            else
                flying.Add((thing, null, count));
        }
        for (var i = 0; i < flying.Count; i++)
            Fly(flying[i].Item, flying[i].Good, flying[i].Count, i, flying.Count);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
    }

    private static void Fly(string item, MarketGoodConf? good, int count, int index, int batch)
    {
        var pickup = WQUIManager.Instance!.CreateMyDoober(item, count, -Vector3.UnitZ, 0f, grantImmediate: false, batch, index, OnTheFarm.IsFar)
            .Get<MyDoober>()!;
        (pickup.pauseTime, pickup.enableDooberSize, pickup.addInventory) = (1f, false, false);
        if (good is null)
        {
            Prizes.Give(item, count, nameof(GameCenter));
            return;
        }
        (pickup.spriteName, pickup.customDesc) = (good.IconForCurrentLanguage(), " " + good.NameForCureentLanguage());
        StoreHouseManager.Give(good, count);
    }

    private static void LevelUp()
    {
        if (WQLevelManager.Instance is { } levels && WQProtoDatabase.GetProtoLevelForLevel(levels.Level + 1) is { } next && next.xpRequirement > levels.XP)
            InventoryHelper.AddItem("currency", "xp", next.xpRequirement - levels.XP, "");
    }

    private static int Whole(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
