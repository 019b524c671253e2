using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// A person, the robot or an animal. The object's yaw says where it looks: 0 away from the player, 90 to the right, 180 towards
/// the player; the figure shows its back, side or front by that and always faces the camera. It moves by the clips of the
/// <see cref="Animation"/> beside it. One unit is one UI unit; an adult is 88 high.
/// </summary>
public sealed class Figure : Renderer
{
    private const float FadeSeconds = 0.12f;

    private readonly FigurePose pose = new();
    private readonly Dictionary<(FigureView View, string Face, FigureClip Clip), FigureDrawing?[]> drawings = [];

    /// <summary>The outfit's colours in the order of the rig's channels.</summary>
    private ColorSet[] tones = [];

    /// <summary>The tones as they are shown: first for the near side of the body, then for the far side.</summary>
    private MixedTones[] mixed = [];

    /// <summary>The light and colour that the tones were mixed for; null when they must be mixed again.</summary>
    private ((Color, ColorEffect), Color)? mixedFor;

    private FigureRig? rig;
    private FigureKind? kind;
    private FigureLook look = null!;
    private Animation player = null!;
    private FigureClip? clip;
    private AtlasSprite? shadow;
    private Vector3 lastPlace;
    private float sinceChange = 1f, pace, blinkIn;
    private int lookVersion = -1;

    /// <summary>An outfit of the rig, "robot", or an animal.</summary>
    public string outfit = "clerk";

    /// <summary>The clip to begin with; empty takes the outfit's own.</summary>
    public string startClip = "";

    public bool hasShadow = true;

    /// <summary>What it wears and holds; change it at any time.</summary>
    public FigureLook Look
    {
        get => look;
        set
        {
            look = value;
            lookVersion = -1;
        }
    }

    /// <summary>Plays the clips, by their own names or by those of the game.</summary>
    public Animation Animation => player;

    private FigureBody Body => rig?.Bodies.GetValueOrDefault(look["body"] ?? "adult", FigureBody.Adult) ?? FigureBody.Adult;

    private AtlasSprite? Shadow => shadow ??= Assets.Load<Atlas>("market")?["shadow-round"];

    public override void Awake()
    {
        player = Owner.GetOrAdd<Animation>();
        blinkIn = Rng.Range(1f, 4f);
        lastPlace = Owner.Position;
        rig = Assets.Load<FigureRig>("rig");
        if (rig == null)
            return;
        look ??= rig.Outfits.GetValueOrDefault(outfit)?.Copy() ?? new FigureLook(new Dictionary<string, string>(), new Dictionary<string, string>());
        kind = rig.Kinds.GetValueOrDefault(outfit) ?? rig.Kinds[FigureRig.PeopleKind];
        foreach (var one in kind.Clips.Values)
            player.AddClip(ClipFor(one, one.Name));
        foreach (var name in rig.ClipNames)
            if (kind.Clips.TryGetValue(rig.ClipOf(name), out var named))
                player.AddClip(ClipFor(named, name));
        var first = startClip.Length > 0 ? startClip : look["clip"] ?? (kind.Clips.ContainsKey("idle") ? "idle" : "stand");
        if (player.Leading == null && player.Play(first))
            // At a random time, or a crowd that begins together would march in step.
            player.Leading!.Time = Rng.Range(0f, player.Leading.Length);
    }

    public override void LateUpdate()
    {
        if (kind is null || player.Leading is not { } state)
            return;
        var dt = Clock.Delta;
        sinceChange += dt;
        blinkIn -= dt;
        if (blinkIn < -0.12f)
            blinkIn = Rng.Range(2f, 5f);
        var place = Owner.Position;
        var scale = MathF.Max(1e-6f, MathF.Abs(Owner.WorldScale.Y));
        if (dt > 0f)
            pace += ((place - lastPlace).Length() / scale / dt - pace) * MathF.Min(1f, dt * 12f);
        lastPlace = place;
        // The steps are as fast as the figure moves, so that its feet don't slide.
        if (clip is { Speed: > 0f } && state.IsPlaying)
            state.Speed = pace < 1f ? 1f : Maths.Clamp(pace / (clip.Speed * (ViewOf(out _) == FigureView.Side ? 1f : 0.5f)), 0.4f, 3f);
    }

    protected internal override void Draw(DrawList list)
    {
        if (rig is null || kind is null || player.Leading is not { } state)
            return;
        var playing = kind.Clips[rig.ClipOf(state.Name)];
        if (!ReferenceEquals(playing, clip))
        {
            if (clip != null)
            {
                pose.Remember();
                sinceChange = 0f;
            }
            clip = playing;
        }
        var view = ViewOf(out var isMirrored);
        if (!clip.Views.TryGetValue(view, out var tracks))
            (view, tracks) = (FigureView.Side, clip.Views[FigureView.Side]);
        var skeleton = kind.Views[view];
        var body = Body;
        var t = clip.Loops ? Maths.Repeat(state.NormalizedTime, 1f) : Maths.Clamp01((float)state.NormalizedTime);
        var pole = look["near-item"] is { } item && rig.PoleItems.Contains(item) && clip.Name is "idle" or "walk"
            ? kind.Clips["pole"].Views.GetValueOrDefault(view)
            : null;
        pose.Set(skeleton, tracks, t, pole, Maths.Clamp01(1f - sinceChange / FadeSeconds), view == FigureView.Side ? body.Lean : 0f);

        list.FaceCamera();
        var shown = DrawingsFor(view, t);
        MixTones(list);
        if (hasShadow && Shadow is { } shadow)
            list.Quad(shadow.Texture, Rect.Whole, Rect.Around(Vector2.Zero, new Vector2(42f, 15f) * body.Scale), color);
        // Front and back views are drawn as they are; only the side turns round.
        var side = isMirrored && view == FigureView.Side ? -body.Scale : body.Scale;
        foreach (var drawing in shown)
            if (drawing is not null)
                DrawPart(list, drawing, body, side);
    }

    private static Clip ClipFor(FigureClip from, string name) =>
        new() { Name = name, Length = from.Length, Wrap = from.Loops ? ClipWrap.Loop : ClipWrap.Once };

    private FigureView ViewOf(out bool isMirrored)
    {
        var yaw = Owner.Euler.Y;
        isMirrored = yaw is > 0.5f and < 179.5f;
        if (yaw is > 315f or < 45f)
            return FigureView.Back;
        return yaw is > 135f and < 225f ? FigureView.Front : FigureView.Side;
    }

    private void DrawPart(DrawList list, FigureDrawing part, FigureBody body, float side)
    {
        var joint = pose.Points[part.Joint];
        var angle = pose.Angles[part.Joint];
        // How far one unit of the picture reaches, to the right and downwards.
        var scale = part.IsHead ? body.Head : 1f;
        var (sin, cos) = MathF.SinCos(angle * Maths.DegreesToRadians);
        var x = new Vector2(cos * side, -sin * body.Scale) * (part.IsFlipped ? -scale : scale);
        var y = new Vector2(-sin * side, -cos * body.Scale) * scale;
        var corner = new Vector2(joint.X * side, -joint.Y * body.Scale) - x * part.Pivot.X - y * part.Pivot.Y;
        (x, y) = (x * part.Size.X, y * part.Size.Y);
        if (!list.BeginLayers(corner, corner + x, corner + x + y, corner + y))
            return;
        var tint = part.IsFar ? color * rig!.FarTint : color;
        if (part.Base is { } picture)
            list.Layer(picture.Texture, Rect.Whole, tint);
        foreach (var (mask, channel) in part.Masks)
            list.ChannelLayer(mask.Texture, Rect.Whole, mixed[part.IsFar ? channel + tones.Length : channel]);
    }

    /// <summary>Mixes the tones for the current light. All parts share them, and they hardly ever change from one frame to the next.</summary>
    private void MixTones(DrawList list)
    {
        var now = (list.Light, color);
        if (mixedFor == now)
            return;
        mixedFor = now;
        if (mixed.Length == 0)
            mixed = new MixedTones[tones.Length * 2];
        for (var i = 0; i < tones.Length; i++)
            (mixed[i], mixed[i + tones.Length]) = (list.Mix(tones[i], color), list.Mix(tones[i], color * rig!.FarTint));
    }

    /// <summary>The pictures for a view and the current face. Each combination is looked up once.</summary>
    private FigureDrawing?[] DrawingsFor(FigureView view, float t)
    {
        if (lookVersion != look.Version)
        {
            lookVersion = look.Version;
            drawings.Clear();
            mixedFor = null;
            if (tones.Length == 0)
                tones = new ColorSet[rig!.Channels.Count];
            for (var i = 0; i < tones.Length; i++)
                tones[i] = rig!.Colour(rig.Channels[i], look.Colour(rig.Channels[i]));
        }
        var face = clip!.Faces.Length > 0 ? clip.Faces[(int)MathF.Min(t * clip.Faces.Length, clip.Faces.Length - 1)] : "smile";
        if (blinkIn < 0f && face == "smile")
            face = "blink";
        var key = (view, face, clip);
        if (drawings.TryGetValue(key, out var found))
            return found;
        var lines = kind!.Views[view].Lines;
        found = new FigureDrawing?[lines.Length];
        for (var i = 0; i < lines.Length; i++)
            found[i] = lines[i].Of(rig!, look, clip, face);
        return drawings[key] = found;
    }
}
