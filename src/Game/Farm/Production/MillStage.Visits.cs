using System.Globalization;

namespace Shopvane;

/// <summary>Visits: the player may pick from what is ripe on a friend's farm, once a visit. The server tells how things stand there.</summary>
public partial class MillStage
{
    private const float StorageSeconds = 3f;

    // Pickups spring up to about twice this size, and visitors see the farm from near.
    private const float PickupSize = 20f;

    private static readonly PerRun<bool> hasRoom = new(static () => true);

    /// <summary>The picked crops that the server has not answered for yet. They need room, too.</summary>
    private static readonly PerRun<List<KeyValuePair<string, int>>> unanswered = new(static () => []);

    /// <summary>Whether visitors can't pick here.</summary>
    public bool visitDisabled;

    private int canStealFromServerNum;

    /// <summary>False from the first pick that found no room until the player goes home.</summary>
    public static bool isCanSteal
    {
        get => hasRoom.Value;
        set => hasRoom.Value = value;
    }

    /// <summary>The notice that the player's own storage is full.</summary>
    public static SceneObject? goHomeDialog { get; set; }

    /// <summary>The record's name and the mill's own. The server knows the mill by both.</summary>
    public string Key => $"{ProtoId}|{Owner.Name}";

    /// <summary>Offers to go home and make room.</summary>
    public static void TellStorageFull()
    {
        if (goHomeDialog == null)
            goHomeDialog = ToasterHelper.ShowGenericActionToaster(
                GameText.Of("visit_storage_full"), GameText.Of("visit_go_upgrade"), GoHome, StorageSeconds);

        static void GoHome()
        {
            goHomeDialog = null;
            WQUIManager.Instance?.CurrentHud.Alive()?.Get<HUD>()?.GoHome();
        }
    }

    private void ShowForVisitor()
    {
        if (Get<WQTouchDelegate>() is { } touch)
            touch.visitEnabled = !visitDisabled;
        var state = SocialNet.friendEntityDic.GetValueOrDefault(Key, "").Split(',');
        if (state is ["-2", ..])
        {
            hideGuitarPick = true;
            return;
        }
        // However soon its owner can harvest it, a visitor can only pick it again on another day.
        _waitTimeOverride = int.TryParse(state[0], CultureInfo.InvariantCulture, out var seconds) && seconds > 0 ? seconds : BuiltInFarm.SecondsToRipen;
        if (!visitDisabled
            && state is ["0", var amount, ..]
            && int.TryParse(amount, NumberStyles.None, CultureInfo.InvariantCulture, out canStealFromServerNum)
            && canStealFromServerNum > 0)
            HUD.vistMillStages.Add(this);
        ShowWhatIsLeft();
    }

    /// <summary>Picks what is ripe, and offers to help what grows with a speed seed.</summary>
    private bool Steal()
    {
        var offered = canStealFromServerNum;
        if (Mill is not { lootItem: { } item })
            return false;
        if (!NeighborVisitManager.isFriend)
        {
            if (offered > 0)
                ToasterHelper.ShowInfoToaster(GameText.Of("visit_friends_only"), 1.5f);
            return offered > 0;
        }
        if (offered == 0)
            return Wait ? OfferSeed() : TellLevel(item);
        var crop = KeyValuePair.Create(item, offered);
        if (!FarmStorageManager.CheckForOverflowForSteel([.. unanswered.Value, crop]).success)
        {
            isCanSteal = false;
            TellStorageFull();
            return true;
        }
        canStealFromServerNum = 0;
        HUD.vistMillStages.Remove(this);
        ShowWhatIsLeft();
        unanswered.Value.Add(crop);
        SocialNet.send(request => stealResponse(request, crop), "logic=Steal&fid={0}&key={1}", NeighborVisitManager.curFriendInfo?.id ?? "", Key);
        return true;
    }

    private bool OfferSeed()
    {
        if (fastFinishComponent.Alive() is not { SpeedSeedVisitUsed: false } waiting)
            return false;
        waiting.OnFastFinish = (_, _, _) => RipenForVisitor();
        waiting.Setup("FastFinish_SpeedSeedTitle_FF", InventoryHelper.HardCurrency, 0, null);
        waiting.ShowFastFinishPrompt("farm/finish/visit-seed");
        NeighborVisitManager.ShowIntro(forceIt: false);
        return true;
    }

    /// <summary>Shows what the player's seed has done. Where visitors may pick, the server now has something for them, as on the next visit.</summary>
    private void RipenForVisitor()
    {
        _startTime = Ready;
        if (!SocialNet.friendEntityDic.ContainsKey(Key))
            return;
        canStealFromServerNum = 1;
        HUD.vistMillStages.Add(this);
        ShowWhatIsLeft();
    }

    /// <summary>Visitors can't pick late crops before they can grow them, even if a seed of theirs has ripened some.</summary>
    private bool TellLevel(string crop)
    {
        if (SocialNet.friendEntityDic.ContainsKey(Key))
            return false;
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "Mill_Locked", "level", ItemManager.Instance?.GetItem(crop)?.levelUnlock) ?? "", 1.5f);
        return true;
    }

    /// <summary>Gives the player what was picked, but no more than was offered. That also works when the player has left meanwhile.</summary>
    private void stealResponse(HTTP.Request? request, KeyValuePair<string, int> crop)
    {
        unanswered.Value.Remove(crop);
        var (item, offered) = crop;
        if (SocialNet.checkRequestForErrors(request, isTip: true))
        {
            if (this == null)
                return;
            // It can be picked again: the server gives the same answer, even if it has heard of the first try.
            canStealFromServerNum = offered;
            HUD.vistMillStages.Add(this);
            ShowWhatIsLeft();
            return;
        }
        var answer = request!.response!.Text.Split(':');
        if (answer is ["ok", var text, ..] && int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount))
        {
            amount = Math.Min(amount, offered);
            if (this == null)
            {
                InventoryHelper.Currency?.Add(item, amount, "Steal");
                return;
            }
            var pickup = WQUIManager.Instance!.CreateDooberForResource(item, amount, Owner.Position, 0f).Get<WQDoober>()!;
            pickup.customSize = new Vector3(PickupSize, PickupSize, 1f);
            return;
        }
        WQToaster.DismissAllToasters();
        ToasterHelper.ShowInfoToaster(answer.ElementAtOrDefault(1) ?? "", 1.5f);
    }

    /// <summary>Shows what is there for a visitor. What has been picked looks as if it had just been sown.</summary>
    private void ShowWhatIsLeft()
    {
        hideGuitarPick = canStealFromServerNum == 0;
        _startTime = hideGuitarPick ? WQTime.CurrentUnix() : Ready;
        RefreshWaiting();
    }
}
