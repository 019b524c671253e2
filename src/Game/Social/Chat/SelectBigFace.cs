namespace Shopvane;

/// <summary>Large pictures for chats: small talk, and shows for everybody to see. Each is unlocked once, and each use costs a little.</summary>
public class SelectBigFace : Component
{
    /// <summary>From this number on a picture is a show rather than a message.</summary>
    public const int ENTER_SHOW_START_INDEX = 9;

    private const string Unlocked = "suo";

    private static readonly string[] Pictures =
        ["1f602", "1f60d", "1f62d", "1f621", "1f44d", "1f634", "1f914", "1f973", "fireworks", "1f308", "1f680", "1f451"];

    /// <summary>Its first child is the template of all pictures.</summary>
    public Grid faces;

    /// <summary>Shows a picture large while its button is held.</summary>
    public Sprite preview;

    private Func<int, bool>? selectCall;

    public static int Count => Pictures.Length;

    /// <summary>The picture with a number; the first one if the number is unknown.</summary>
    public static string PictureOf(string number) => Pictures[int.TryParse(number, out var known) && known > 0 && known <= Pictures.Length ? known - 1 : 0];

    /// <param name="call">Posts a picture by its number, and says whether that went well.</param>
    public void Setup(Func<int, bool> call) => selectCall = call;

    public override void Start()
    {
        Unlock(1);
        Unlock(ENTER_SHOW_START_INDEX);
        Show();
        ItemDraged(null);
    }

    public static int UnlockPrice(int index) => index switch { 10 or 11 => 200, 12 => 400, _ => 80 };

    public static int UsePrice(int index) => index < ENTER_SHOW_START_INDEX ? 5 : 20;

    public static bool IsUnlocked(int index) => Prefs.GetInt(Unlocked + index) == 1;

    /// <summary>Posts a picture, or offers to unlock it first. Shows are dear, so the player is asked.</summary>
    public void Choose(int index, string title)
    {
        var gems = InventoryHelper.HardCurrency;
        var left = InventoryHelper.CountOf(gems) - UsePrice(index);
        if (!IsUnlocked(index))
            Question.Ask("", GameText.Of("sticker_unlock", UnlockPrice(index), title, UsePrice(index)), () =>
            {
                if (IsUnlocked(index) || !InventoryHelper.Pay(gems, UnlockPrice(index), "unlockBigFace"))
                    return;
                Unlock(index);
                Show();
            });
        else if (left < 0)
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("", "", UsePrice(index));
        else if (index >= ENTER_SHOW_START_INDEX)
            Question.Ask(
                title, GameText.Of("ui_LargeSumLeaves", Currency.Words(gems, UsePrice(index)), Currency.Words(gems, left)),
                () => Post(index), picture: Pictures[index - 1]);
        else
            Post(index);
    }

    /// <summary>Closes the dialog, and says whether the picture was posted.</summary>
    public bool OnFace(int index)
    {
        OnClose();
        return selectCall?.Invoke(index) == true;
    }

    /// <param name="item">The picture to show large; null for none.</param>
    public void ItemDraged(SelectBigFaceItem? item)
    {
        preview.Owner.Active = item is { index: < ENTER_SHOW_START_INDEX };
        if (item == null)
            return;
        preview.SetSprite(Pictures[item.index - 1], keepOldScale: true);
        preview.Owner.Position = item.Owner.Position + new Vector3(0f, 112f * item.Owner.WorldScale.Y, 0f);
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private void Post(int index)
    {
        if (this != null && InventoryHelper.CountOf(InventoryHelper.HardCurrency) >= UsePrice(index) && OnFace(index))
            InventoryHelper.Pay(InventoryHelper.HardCurrency, UsePrice(index), "useBigFace");
    }

    private static void Unlock(int index)
    {
        Prefs.SetInt(Unlocked + index, 1);
        Prefs.Save();
    }

    private void Show() => faces.Fill<SelectBigFaceItem, (int Number, string Picture)>(
        Pictures.Select(static (picture, i) => (i + 1, picture)),
        (item, face) => item.Setup(this, face.Number, face.Picture));
}
