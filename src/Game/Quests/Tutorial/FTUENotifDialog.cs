namespace Shopvane;

/// <summary>Somebody speaks to the player, with a voice where the line has one. There is one speaker at a time.</summary>
public class FTUENotifDialog : Component
{
    private const float RiseSeconds = 0.25f;
    private const float Rise = 60f;

    /// <summary>How much room speaker and bubble take, measured from the corner.</summary>
    private static readonly Vector2 SpeakerRoom = new(370f, 320f), BubbleRoom = new(930f, 210f);

    /// <summary>Above most targets, but below the counters at the top of the screen.</summary>
    private static readonly Vector2 HigherUp = new(0f, 340f);

    /// <summary>Speakers without a record: the shop's own people.</summary>
    private const string Teacher = "teacher", Cashier = "cashier";

    private const string TeacherHero = "Quenna_01";

    public Label BodyText;
    public Label SpeakerName;
    public SceneObject Hero;

    /// <summary>The player's own face, shown when the cashier speaks.</summary>
    public SceneObject ownFace;

    public SceneObject speaker;
    public SceneObject bubble;

    /// <summary>Shown while a tap goes on.</summary>
    public SceneObject next;

    /// <summary>Holds speaker and bubble.</summary>
    public SceneObject room;

    /// <summary>The speaker's place, if the lesson sets one. If not, the speaker stands where the target of the arrow can be seen.</summary>
    private Vector3? wantedPlace;

    private AudioSource? voice;
    private string? spoken;

    public static FTUENotifDialog? Instance { get; private set; }

    public static bool IsShown => Instance is { Owner.Active: true };

    /// <summary>Whether a speaker waits for a tap from the player.</summary>
    public static bool OffersNext => IsShown && Instance!.next.ActiveInHierarchy;

    /// <summary>Whether the player has asked for the next line with a key.</summary>
    public static bool IsRead { get; private set; }

    /// <summary>Whether the arrow points at one of these buttons, or at something that it unfolds.</summary>
    public static bool IsAbout(SceneObject buttons) => BouncyArrow.Target is { } target && Fold.WayTo(target).IsPartOf(buttons);

    public override void Attached()
    {
        Instance = this;
        WQTouchManager.SpeakerTakes = static gesture => OffersNext && !IsPointedAt(gesture);
    }

    public static void ShowDialog(string locPackage, string locKey, string? heroName, OrderedMap? replacement = null, Vector3? place = null) =>
        ShowText(VLoc.T(locPackage, locKey, replacement) ?? "", locKey, heroName ?? "", place);

    /// <param name="key">The name of the recording, if there is one.</param>
    /// <param name="place">The speaker's place, measured from the lower left corner; null to keep clear of the arrow's target.</param>
    public static void ShowText(string text, string key, string heroName, Vector3? place = null)
    {
        if (Instance == null)
            return;
        Instance.Say(text, key, heroName);
        Instance.wantedPlace = place;
    }

    public static void HideDialog()
    {
        if (!IsShown)
            return;
        Instance!.voice.Alive()?.Stop();
        Instance.Owner.Active = false;
        Pointer.NoteChange();
    }

    /// <summary>Goes on as a tap does, if the speaker waits for one.</summary>
    /// <returns>Whether that is so.</returns>
    public static bool GoOn() => IsRead = OffersNext;

    /// <summary>Sets whether a tap anywhere goes on, once the player has read the line.</summary>
    public static void OfferNext(bool isOffered)
    {
        if (IsShown)
            Instance!.next.Active = isOffered;
    }

    /// <summary>
    /// Keeps the speaker out of the way of what the arrow points at, and of a window that hides it. While the view is on its way there, the speaker stays put.
    /// </summary>
    public override void LateUpdate()
    {
        room.Active = !BouncyArrow.IsAttached() || !BouncyArrow.IsBehindWindow(BouncyArrow.Target);
        if (WQRtsCameraController.IsOnItsWay)
            return;
        if (wantedPlace is { } wanted)
        {
            room.LocalPosition = wanted;
            return;
        }
        var place = Vector2.Zero;
        if (BouncyArrow.Target is { } target)
        {
            var box = target.Get<Collider>().Alive()?.WorldBounds ?? new Bounds(target.Position, Vector3.Zero);
            var (low, high) = (InRoom(box.Min, target), InRoom(box.Max, target));
            var width = Screen.UnitWidth / room.Parent!.LocalScale.X;
            var otherCorner = new Vector2(width - BubbleRoom.X, 0f);
            // In a window, the cards beside the one that the arrow points at should be seen, too. A place that fills the screen has buttons there instead.
            var isLeftInWindow = low.X < width / 2f && target.GetInParents<WQDialog>() is { isModal: true };
            Vector2[] corners = isLeftInWindow ? [otherCorner, Vector2.Zero] : [Vector2.Zero, otherCorner];
            place = Array.Find([.. corners, HigherUp], corner => corner == HigherUp || !Covers(corner, low, high));
        }
        room.LocalPosition = new Vector3(place, room.LocalPosition.Z);
    }

    private static bool IsPointedAt(WQGestureEvent gesture) =>
        BouncyArrow.Target is { } target && EntityTouchController.Instance.Alive()?.GestureHitsObject(gesture, target) == true;

    private Vector3 InRoom(Vector3 point, SceneObject target) => room.Parent!.ToLocal(LessonOverlay.PlaceOf(point, target.Layer));

    private static bool Covers(Vector2 place, Vector3 low, Vector3 high) =>
        high.X > place.X && (low.X < place.X + SpeakerRoom.X && low.Y < SpeakerRoom.Y || low.X < place.X + BubbleRoom.X && low.Y < BubbleRoom.Y);

    private void Say(string text, string key, string heroName)
    {
        var isNew = !Owner.Active;
        Owner.Active = true;
        Pointer.NoteChange();
        BodyText.Text = text;
        next.Active = IsRead = false;
        ownFace.Active = heroName == Cashier;
        UIHelper.RemoveAllChildren(Hero);
        var hero = heroName == Teacher ? TeacherHero : heroName;
        if (heroName != Cashier)
            UIHelper.AttachSpeaker(Hero, hero);
        UIHelper.MoveToLayer(Hero, Owner.Layer);
        SpeakerName.Text = heroName == Cashier ? GameRegister.getPlayerName() : WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(hero)?.GetItemTitle() ?? "";
        Speak(key);
        if (isNew)
        {
            WQTooltip.DismissAllTooltips();
            room.LocalPosition = room.LocalPosition with { X = 0f, Y = 0f };
            speaker.LocalPosition = speaker.LocalPosition with { Y = -Rise };
            Tween.Y(speaker, 0f, RiseSeconds).InRealTime();
        }
        bubble.LocalScale = new Vector3(0.6f);
        Tween.Scale(bubble, Vector3.One, RiseSeconds).With(Ease.OutBack).InRealTime();
    }

    /// <summary>Plays the recording of a line. If the line is shown again, the voice just goes on.</summary>
    private void Speak(string key)
    {
        if (spoken == key && voice.Alive()?.IsPlaying == true)
            return;
        voice.Alive()?.Stop();
        spoken = key;
        voice = Assets.Exists<SoundClip>("Sounds/" + key) ? Sound.PlayOnce(Assets.Load<SoundClip>("Sounds/" + key)) : null;
        if (voice == null)
            WQEngineNotifications.RaiseSound("sndCoopRecvMessage");
    }
}
