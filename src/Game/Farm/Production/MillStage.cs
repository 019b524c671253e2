using System.Globalization;

namespace Shopvane;

/// <summary>A field, tree or animal that gives something. So far it does so on friends' farms: whoever visits may pick what is ripe there.</summary>
public class MillStage : WQTouchBehavior
{
    private const float StorageSeconds = 3f;

    // It springs up to about twice this, and the farm is seen from near.
    private const float PickupSize = 20f;

    private static readonly PerRun<bool> hasRoom = new(static () => true);

    /// <summary>Shown over what is ripe.</summary>
    public SceneObject? readyBubble;

    public Prop? readyIcon;

    private int canStealFromServerNum;

    /// <summary>False from the first refused pick until the player goes home.</summary>
    public static bool isCanSteal
    {
        get => hasRoom.Value;
        set => hasRoom.Value = value;
    }

    /// <summary>The notice that the own storage is full.</summary>
    public static SceneObject? goHomeDialog { get; set; }

    private ProtoMill? Mill => Get<WQDataScript>()?.Data as ProtoMill;

    /// <summary>The record's name and the thing's own: so the server knows it.</summary>
    private string Key => $"{Get<WQDataScript>()?.ProtoInstanceName}|{Owner.Name}";

    public override void Start()
    {
        if (WQGameManager.VisitMode && Get<WQTouchDelegate>() is { } touch)
            touch.visitEnabled = true;
        var state = WQGameManager.VisitMode ? SocialNet.friendEntityDic.GetValueOrDefault(Key, "").Split(',') : [];
        if (state is ["0", var amount, ..] && int.TryParse(amount, NumberStyles.None, CultureInfo.InvariantCulture, out canStealFromServerNum) && canStealFromServerNum > 0)
            HUD.vistMillStages.Add(this);
        ShowReady();
    }

    public override bool OnTouch(WQGestureEvent gesture) => WQGameManager.VisitMode && gesture is WQTapEvent && OnTap();

    /// <summary>Picks what is ripe, once a visit.</summary>
    public bool OnTap()
    {
        if (canStealFromServerNum == 0 || !NeighborVisitManager.isFriend || Mill is null)
            return false;
        if (!FarmStorageManager.CheckForOverflowForSteel([KeyValuePair.Create(Mill.lootItem ?? "", canStealFromServerNum)]).success)
        {
            isCanSteal = false;
            TellStorageFull();
            return true;
        }
        canStealFromServerNum = 0;
        HUD.vistMillStages.Remove(this);
        ShowReady();
        SocialNet.send(stealResponse, "logic=Steal&fid={0}&key={1}", NeighborVisitManager.curFriendInfo?.id ?? "", Key);
        return true;
    }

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

    private void stealResponse(HTTP.Request? request)
    {
        if (this == null || SocialNet.checkRequestForErrors(request, true))
            return;
        var answer = request!.response!.Text.Split(':');
        if (answer is ["ok", var text, ..] && int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount))
        {
            var pickup = WQUIManager.Instance!.CreateDooberForResource(Mill!.lootItem!, amount, Owner.Position, 0f);
            pickup.Get<WQDoober>()!.customSize = new Vector3(PickupSize, PickupSize, 1f);
            return;
        }
        WQToaster.DismissAllToasters();
        ToasterHelper.ShowInfoToaster(answer.ElementAtOrDefault(1) ?? "", 1.5f);
    }

    private void ShowReady()
    {
        if (WQGameManager.VisitMode && canStealFromServerNum == 0)
            foreach (var plant in Owner.GetAllInChildren<Prop>())
                plant.Sprite = plant.Sprite.Replace("-ripe", "-sprout");
        if (readyBubble == null || readyIcon == null)
            return;
        readyBubble.Active = canStealFromServerNum > 0;
        if (!readyBubble.Active || WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(Mill?.lootItem ?? "")?.icon is not { } icon)
            return;
        readyIcon.kit = WQUIManager.Instance?.GetAtlasForSpriteName(icon)?.AssetPath ?? readyIcon.kit;
        readyIcon.Sprite = icon;
    }
}
