namespace Shopvane;

/// <summary>
/// The exchange with the field behind the hill: parcels go there by truck, and others come back. The other side saves what
/// is under way; this only keeps what it last said.
/// </summary>
public sealed class ZaduZorudManager : Component
{
    private const string IntroSeen = "ZaduZorudIntroDialog", Reason = "backfortypackage", Coin = "coin";

    private bool isAsking;

    /// <summary>Finds out from the truck's new state whether the player's last request was carried out, and acts on it; null when that is known.</summary>
    private Action? settle;

    /// <summary>The state has changed.</summary>
    public static event Action? Changed;

    /// <summary>Null until the other side has answered.</summary>
    [Runtime] public ZaduZorudState? State { get; private set; }

    public static ZaduZorudManager? Instance { get; private set; }

    public static bool IsUnlocked => WQLevelManager.CurLevel >= WQProtoDatabase.GetSetting("ZaduZorudLevelLock");

    /// <summary>Whether the first letter from the back field still has to be read.</summary>
    public static bool IsIntroDue => IsUnlocked && InventoryHelper.GetFlag(IntroSeen) == 0;

    public static int Places => WQProtoDatabase.GetSetting("ZaduZorudOfferSlots");

    private IEnumerable<ZaduZorudPackage> Sellable => State?.incoming.Where(static package => package.Item is { offerPrice: > 0 }) ?? [];

    public override void Attached() => Instance = this;

    public override void Start() => StartRoutine(Listen());

    /// <summary>Opens what a tap on the truck or its bubble leads to now.</summary>
    public void ShowDialog()
    {
        if (!IsUnlocked)
            GenericLockedPanel.SpawnGenericLockedDialog(
                WQProtoDatabase.GetSetting("ZaduZorudLevelLock"), "zaduzorud_locked_title", "zaduzorud_locked_msg1", "zaduzorud_locked_msg2",
                GenericLockedPanel.IconType.WebConnect);
        else if (State is not { } state || settle is not null)
            Tell("zaduzorud_spinningup_title", "zaduzorud_spinningup_body", "zaduzorud_spinningup_button");
        else if (IsIntroDue)
        {
            InventoryHelper.SetFlag(IntroSeen, 1);
            Changed?.Invoke();
            Tell("zaduzorud_intro_title", "zaduzorud_intro_body", "zaduzorud_spinningup_button", ShowDialog);
        }
        else if (state.incoming.Count > 0)
            WQUIManager.Instance?.OpenCustomDialog<ZaduZorudCongratsDialog>()?.Setup();
        else if (state.packagesWaiting)
            Tell("zaduzorud_locked_title", "zaduzorud_goodswaiting_title", "zaduzorud_disabled_button");
        else if (WQTime.SecondsUntil(state.nextSendTime) > 0f)
            Tell("zaduzorud_cooldown_title", "zaduzorud_cooldown_body", "zaduzorud_spinningup_button");
        else
            WQUIManager.Instance?.OpenCustomDialog<ZaduZorudDialog>()?.Setup();
    }

    public int GetLimit(ProtoInventoryItem item) => State?.limits.GetValueOrDefault($"{item.difficulty}", 3) ?? 3;

    public bool IsAvailableOnWeb(ProtoInventoryItem item) => State is { } state && item.levelUnlock <= state.webFarmLevel;

    /// <summary>Sends parcels with the truck. Goods that it doesn't take come back.</summary>
    public void SendOutgoingPackages(List<ZaduZorudPackage> packages)
    {
        var isShort = packages.GroupBy(static package => package.itemId)
            .Any(static kind => InventoryHelper.CountOf(kind.Key) < kind.Sum(static package => package.amount));
        if (packages.Count == 0 || isShort || settle is not null)
            return;
        var before = State!.nextSendTime;
        foreach (var package in packages)
            InventoryHelper.Currency!.Remove(package.itemId, package.amount, Reason);
        var json = Json.Write(packages.Select(static object? (package) => package.Save()).ToList());
        Ask(CountSent, TakeBack, WaitForState, "logic=BackField&type=1&json={0}", json);

        void CountSent()
        {
            foreach (var package in packages)
                InventoryHelper.Flags?.Add("sentZaduzorud" + package.itemId, package.amount, "Flag");
        }

        void TakeBack()
        {
            foreach (var package in packages)
                InventoryHelper.Currency!.Add(package.itemId, package.amount, Reason, allowMaxOverflow: true);
        }

        // The truck may have left with the goods, or not.
        void WaitForState()
        {
            foreach (var package in packages)
                InventoryHelper.Promise(package.itemId, package.amount);
            settle = () =>
            {
                settle = null;
                foreach (var package in packages)
                    InventoryHelper.KeepPromise(package.itemId, package.amount);
                if (State.nextSendTime > before)
                    CountSent();
                else
                    TakeBack();
            };
        }
    }

    /// <summary>Takes a parcel off the truck, if there is room for it.</summary>
    /// <param name="place">Where the goods fly from.</param>
    /// <returns>False if there is no room.</returns>
    public bool UnloadPackage(ZaduZorudPackage package, Vector3 place)
    {
        if (!FarmStorageManager.CheckForOverflow(package.itemId, package.amount).success)
            return false;
        if (State!.incoming.IndexOf(package) is >= 0 and var index)
            Take(package.itemId, package.amount, place, "logic=BackField&type=2&index={0}", index);
        return true;
    }

    public int GetBarnFullSellPrice() => Sellable.Sum(static package => package.Item!.offerPrice * package.amount);

    /// <summary>Sells the goods on the truck when the barn is full. Those without a price stay there.</summary>
    public void SellGoods(Vector3 place)
    {
        if (GetBarnFullSellPrice() is > 0 and var coins)
            Take(Coin, coins, place, "logic=BackField&type=3");
    }

    /// <summary>Gives the player an item for parcels that leave the truck. If the answer is lost, the truck's next state tells whether they have.</summary>
    private void Take(string item, int amount, Vector3 place, string form, params object[] args)
    {
        if (isAsking || settle is not null)
            return;
        var before = State!.incoming.Count;
        InventoryHelper.Promise(item, amount);
        settle = () =>
        {
            settle = null;
            InventoryHelper.KeepPromise(item, amount);
            if (State.incoming.Count < before)
                Prizes.Give(item, amount, "BackField", place);
        };
        Ask(null, settle, null, form, args);
    }

    private IEnumerator Listen()
    {
        while (true)
        {
            var isEnabled = SavedValue.Read(WQVRuntime.Current, "ZaduZorudEnabled", false);
            if (isEnabled && IsUnlocked && !WQGameManager.VisitMode && WQEntityChunkManager.AllEntitiesLoaded && !isAsking)
                Ask(null, null, null, "logic=BackField&type=0");
            yield return Wait.Seconds(SavedValue.Read(WQVRuntime.Current, "ZaduZorudUpdateSeconds", 10));
        }
    }

    private void Ask(Action? done, Action? failed, Action? lost, string form, params object[] args)
    {
        isAsking = true;
        SocialNet.Ask(this, Json.ReadMap, answer =>
        {
            isAsking = false;
            State = SavedRecord.Load<ZaduZorudState>(answer);
            done?.Invoke();
            settle?.Invoke();
            Changed?.Invoke();
        }, problem => Fail(problem, failed), problem => Fail(problem, lost), form, args);

        void Fail(string problem, Action? then)
        {
            isAsking = false;
            then?.Invoke();
            if (args.Length > 0)
                ToasterHelper.ShowInfoToaster(problem, 2f);
        }
    }

    private void Tell(string title, string body, string button, Action? then = null)
    {
        var seconds = Math.Max(0, (int)WQTime.SecondsUntil(State?.nextSendTime ?? 0));
        var text = VLoc.T2("Dialogs", body, "playerName", State?.webFarmName ?? "", "time", WQTime.SecondsAsFormattedString(seconds, 2));
        WQGenericDialog.Open(VLoc.T("Dialogs", title), text, VLoc.T("Dialogs", button), then);
    }
}
