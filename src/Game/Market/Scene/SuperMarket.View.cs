using QXFamily;

namespace Shopvane;

/// <summary>The view of the market, its sounds and how it closes.</summary>
public partial class SuperMarket : IGestureListener
{
    public const float LeastCameraSize = 1.1f;
    public const float LargestCameraSize = 2.8f;

    /// <summary>How much room the hall's posts take up beside its walls.</summary>
    private const float BesideHall = 24f;

    private const float SoundVolume = 0.3f;

    /// <summary>The semitones by which a coin can sound higher, or lower, and both its notes still fit the market's tune at any moment.</summary>
    private static readonly int[] Scale = [-2, 0, 5, 7];

    /// <summary>The notes of five coins, as indexes of the scale. Each sale plays the next row.</summary>
    private static readonly int[][] CoinRuns = [[0, 1, 2, 3, 4], [1, 0, 2, 3, 4], [2, 1, 2, 3, 2], [0, 2, 1, 3, 4], [1, 2, 3, 4, 3], [3, 2, 1, 2, 4]];

    private static readonly PerRun<bool> TakesGestures = new(() => true);

    private readonly SmoothZoom zoom = new();
    private Camera? huCamera;
    private int coinRuns;

    /// <summary>The point that stays in place while the view zooms, in UI units from the middle of the window.</summary>
    private Vector2 zoomPlace;

    private SceneObject? m_LiyiGirlObj;

    /// <summary>How smoothly the zoom follows the fingers.</summary>
    public float smoothZoom = 0.05f;

    /// <summary>Raised when the size of the view changes. The values are the new size, the smallest and the largest one.</summary>
    public static event Action<float, float, float>? CameraPinchEvent;

    /// <summary>While decorating, taps on shops and cars do nothing.</summary>
    public DecorateMode curDecorateMode { get; private set; } = DecorateMode.None;

    public static bool handleGesture
    {
        get => TakesGestures.Value && FamilyNetTip.instance == null;
        set => TakesGestures.Value = value;
    }

    public override void LateUpdate()
    {
        Zoom(zoom.Next(smoothZoom));
        if (curDecorateMode != DecorateMode.Decorate)
            return;
        if (WQUIManager.Instance?.TopWindow is { } window && window.Get<DecorationConfirmDialog>() == null)
            Clock.TimeScale = 1f;
        else if (Clock.TimeScale > 0f)
            // Hides whoever has come meanwhile, and stops the time again.
            MarketNotifications.RaiseDecorateEditorMode(true);
    }

    public bool HandleGesture(WQGestureEvent gesture)
    {
        if (!handleGesture)
            return true;
        // On a visit the friend's market is the one that moves.
        if (!isVisited && MarketHud.isVisitMode)
            return false;
        if (gesture is WQDragEvent drag)
        {
            if (Bg != null && IsOnMarket(drag))
                Bg.Drag(drag);
            return true;
        }
        if (gesture is WQPinchEvent { Phase: not GesturePhase.End, CurrentDistance: > 0f } pinch)
        {
            if (!IsOnMarket(pinch))
                return true;
            smoothZoom = 0.05f;
            zoomPlace = (pinch.Position - new Vector2(Screen.Width, Screen.Height) / 2f) / Screen.PixelsPerUnit;
            zoom.Target = Maths.Clamp((pinch.CurrentDistance - pinch.DistanceDelta) / pinch.CurrentDistance, 0.85f, 1.15f);
            return true;
        }
        return false;
    }

    /// <summary>Zooms slowly, for lessons that show the player something.</summary>
    public void setZoom(float z)
    {
        zoom.Target = z;
        zoomPlace = Vector2.Zero;
        smoothZoom = 0.45f;
    }

    /// <summary>Moves something to the middle of the screen. On the way, nothing can be touched.</summary>
    /// <param name="lockTarget">Keeps following the object until the next call.</param>
    /// <param name="zoom">The size of the view at the beginning and at the end of the movement.</param>
    public void CameraFollow(SceneObject target, float second, bool lockTarget = false, Action? callback = null, (float From, float To)? zoom = null)
    {
        MarketNotifications.RaiseMarketMask(true);
        MarketSpringBg.Get(Bg)?.DoAction(target, second, lockTarget, Arrive, zoom);

        void Arrive()
        {
            MarketNotifications.RaiseMarketMask(false);
            callback?.Invoke();
        }
    }

    /// <summary>Plays a sound of the market in tune with the music, unless the player is on the farm or on a visit.</summary>
    public static void PlaySound(string soundName, string path, float pitch = 1f)
    {
        if (MarketHud.showAllDoober)
            Sound.PlayOnce(WQAssetManager.Load<SoundClip>(path + soundName), SoundVolume, pitch * WQSoundManager.MusicPitch);
    }

    /// <summary>The pitch of a note of the scale, from 0. Four notes further up is an octave higher.</summary>
    internal static float PitchOf(int note) => MathF.Pow(2f, note / Scale.Length + Scale[note % Scale.Length] / 12f);

    /// <summary>Plays the sound of five coins that reach the counter one after another.</summary>
    public void PlayCoinSound() => StartRoutine(PlayCoinSoundDealy());

    public void DestroyMarket(float duration) => StartRoutine(destroyMarketDelay(duration));

    /// <summary>Whether a gesture began on this market. Those that begin on a dialog or the HUD don't move it.</summary>
    private bool IsOnMarket(WQGestureEvent gesture) => gesture.StartedOn != null && gesture.StartedOn.GetInParents<SuperMarket>() == this;

    /// <summary>Zooms out far enough to show the hall from the cashier to the storehouse, even in a narrow window.</summary>
    private void ShowWholeHall()
    {
        if (WQUIManager.Instance?.HudCamera is { } camera && Bg != null)
            camera.size = MathF.Max(1f, (walls.Y - walls.X + 2f * BesideHall) * Bg.target.LocalScale.X / Screen.UnitWidth);
    }

    private void Zoom(float growth)
    {
        if (growth == 1f)
            return;
        if (huCamera == null)
            huCamera = WQUIManager.Instance?.HudCamera;
        if (huCamera == null)
            return;
        var before = huCamera.size;
        // The first view of a small hall is nearer than this limit: looking closer must not move it away.
        huCamera.size = Maths.Clamp(before * growth, MathF.Min(before, LeastCameraSize), LargestCameraSize);
        if (Bg != null)
            Bg.target.LocalPosition += new Vector3(zoomPlace * (huCamera.size - before), 0f);
        CameraPinchEvent?.Invoke(huCamera.size, LeastCameraSize, LargestCameraSize);
    }

    private IEnumerator PlayCoinSoundDealy()
    {
        var run = CoinRuns[coinRuns++ % CoinRuns.Length];
        yield return Wait.Seconds(0.5f);
        foreach (var note in run)
        {
            yield return Wait.Seconds(0.2f);
            PlaySound("jinbi", "Sounds/ZaziZazuSound/", PitchOf(note));
        }
    }

    private IEnumerator destroyMarketDelay(float duration)
    {
        yield return Wait.Seconds(duration);
        WQUIManager.CloseDialog(Owner);
    }

    /// <summary>
    /// Switches the editing mode. Time stands still while the player decorates, but goes on in windows about anything else: a lucky draw would never end.
    /// </summary>
    private void DecorateEditorModeCallback(bool isEditor)
    {
        curDecorateMode = isEditor ? DecorateMode.Decorate : DecorateMode.None;
        Clock.TimeScale = isEditor ? 0f : 1f;
        foreach (var one in arryEditorHideObj)
            one.Active = !isEditor;
        foreach (var dropped in marketRubbishPool)
            dropped.Owner.Active = !isEditor;
    }

    private void InitLiyiGirl()
    {
        if (m_LiyiParent == null || WQAssetManager.Load<SceneObject>("prefabs/characters/Role_Liyi_Girl") is not { } template)
            return;
        m_LiyiGirlObj = MarketTools.AddChild(template, m_LiyiParent);
        m_LiyiGirlObj.LocalPosition = Vector3.Zero;
    }
}
