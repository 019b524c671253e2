namespace Shopvane;

/// <summary>Somebody speaks to the player, with a voice where the line has one. There is one speaker at a time.</summary>
public class FTUENotifDialog : Component
{
    private const float RiseSeconds = 0.25f;
    private const float Rise = 60f;

    /// <summary>Seen from the corner, speaker and bubble take so much room; higher up they are out of the way.</summary>
    private static readonly Vector2 SpeakerRoom = new(370f, 320f), BubbleRoom = new(930f, 210f);

    private const float OutOfTheWay = 390f;

    /// <summary>Where the speaker has no record: the shop's own people.</summary>
    private const string Teacher = "teacher", Cashier = "cashier";

    private const string TeacherHero = "Quenna_01";

    public Label BodyText;
    public Label SpeakerName;
    public SceneObject Hero;

    /// <summary>The player's own face, for what the cashier says.</summary>
    public SceneObject ownFace;

    public SceneObject speaker;
    public SceneObject bubble;

    /// <summary>Holds speaker and bubble.</summary>
    public SceneObject room;

    private AudioSource? voice;
    private string? spoken;

    public static FTUENotifDialog? Instance { get; private set; }

    public static bool IsShown => Instance is { Owner.Active: true };

    public override void Attached() => Instance = this;

    public static void ShowDialog(string locPackage, string locKey, string? heroName, OrderedMap? replacement = null) =>
        ShowText(VLoc.T(locPackage, locKey, replacement) ?? "", locKey, heroName ?? "");

    /// <param name="key">Names the voice, if there is one.</param>
    public static void ShowText(string text, string key, string heroName)
    {
        if (Instance != null)
            Instance.Say(text, key, heroName);
    }

    public static void HideDialog()
    {
        if (!IsShown)
            return;
        Instance!.voice.Alive()?.Stop();
        Instance.Owner.Active = false;
    }

    /// <summary>Nobody stands before what he speaks of.</summary>
    public override void LateUpdate()
    {
        var isInTheWay = BouncyArrow.Target is { } target
            && room.Parent!.ToLocal(LessonOverlay.PlaceOf(target.Get<Collider>().Alive()?.WorldBounds.Center ?? target.Position, target.Layer)) is var place
            && (place.X < SpeakerRoom.X && place.Y < SpeakerRoom.Y || place.X < BubbleRoom.X && place.Y < BubbleRoom.Y);
        room.LocalPosition = room.LocalPosition with { Y = isInTheWay ? OutOfTheWay : 0f };
    }

    private void Say(string text, string key, string heroName)
    {
        var isNew = !Owner.Active;
        Owner.Active = true;
        BodyText.Text = text;
        ownFace.Active = heroName == Cashier;
        UIHelper.RemoveAllChildren(Hero);
        var hero = heroName == Teacher ? TeacherHero : heroName;
        if (heroName != Cashier)
            UIHelper.AttachVisual(Hero, hero);
        UIHelper.MoveToLayer(Hero, Owner.Layer);
        SpeakerName.Text = heroName == Cashier ? GameRegister.getPlayerName() : WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(hero)?.GetItemTitle() ?? "";
        Speak(key);
        if (isNew)
        {
            speaker.LocalPosition = speaker.LocalPosition with { Y = -Rise };
            Tween.Y(speaker, 0f, RiseSeconds).InRealTime();
        }
        bubble.LocalScale = new Vector3(0.6f);
        Tween.Scale(bubble, Vector3.One, RiseSeconds).With(Ease.OutBack).InRealTime();
    }

    /// <summary>A line that is shown again goes on speaking.</summary>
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
