using System.Numerics;

namespace Shopvane.Tests;

public sealed class DrawingTests : EngineTest
{
    private static readonly Texture Dot = new(1, 1, [255, 255, 255, 255]);
    private int pictures;

    [Fact]
    public void GroundIsDrawnFirstThenStandingObjectsThenFloatingOnes()
    {
        AddCamera();
        Add(6, new Vector3(0f, 3f, -5f)).Add<Floats>();
        var near = Add(4, new Vector3(0f, -2f, 0f));
        near.Add<Stands>();
        Add(5, new Vector3(0f, 3f, 9f), near);
        Add(3, new Vector3(0f, 2f, 0f)).Add<Stands>();
        Add(2, new Vector3(0f, 0f, 1f), depth: 1);
        Add(1, new Vector3(0f, 0f, 1f));

        // A child of a standing object is drawn with it, however far up it is.
        Assert.Equal([1, 2, 3, 4, 5, 6], Marks());
    }

    [Fact]
    public void OverlappingBubblesAreEachDrawnTogetherWithTheirText()
    {
        AddCamera();
        var lower = Add(3, new Vector3(0f, -1f, 0f));
        lower.Add<Floats>();
        Add(4, new Vector3(0f, 0f, -1f), lower, depth: 1);
        var upper = Add(1, Vector3.Zero);
        upper.Add<Floats>();
        Add(2, new Vector3(0f, 0f, -1f), upper, depth: 1);

        Assert.Equal([1, 2, 3, 4], Marks());
    }

    [Fact]
    public void WithAPerspectiveCameraTheFarthestStandingObjectIsDrawnFirst()
    {
        AddCamera(orthographic: false);
        foreach (var (mark, z) in new[] { (3, 5f), (1, 60f), (2, 30f) })
            Add(mark, new Vector3(0f, 0f, z)).Add<Stands>();

        Assert.Equal([1, 2, 3], Marks());
    }

    [Fact]
    public void NestedDrawGroupsFadeAndClipEverythingInsideThem()
    {
        AddCamera();
        var outer = new SceneObject("Outer").Add<Group>();
        (outer.alpha, outer.clip) = (0.5f, new Rect(0f, 0f, 0.75f, 10f));
        var inner = new SceneObject("Inner", outer.Owner) { LocalPosition = new Vector3(0.25f, 0f, 0f) }.Add<Group>();
        (inner.alpha, inner.clip) = (0.5f, new Rect(0f, 0f, 10f, 0.5f));
        Add(255, Vector3.Zero, inner.Owner);

        var drawn = Drawn();

        Assert.All(drawn, v => Assert.Equal(64u, v.Color >> 24));
        var unit = new Vector2(10f * Screen.Aspect, 10f);
        Assert.Equal(0.25f / unit.X, drawn.Min(v => v.X), 4);
        Assert.Equal(0.75f / unit.X, drawn.Max(v => v.X), 4);
        Assert.Equal(0.5f / unit.Y, drawn.Max(v => v.Y), 4);
        Assert.Equal(0.5f, drawn.Max(v => v.U), 4);
    }

    [Fact]
    public void GroundReachingBehindTheCameraIsClippedNotDropped()
    {
        var camera = AddCamera(orthographic: false);
        camera.Owner.LocalPosition = new Vector3(0f, 5f, 0f);
        var ground = new SceneObject("Ground").Add<MeshRenderer>();
        ground.mesh = new Mesh
        {
            vertices = [new(-100f, 0f, -100f), new(-100f, 0f, 100f), new(100f, 0f, 100f), new(100f, 0f, -100f)],
            triangles = [0, 1, 2, 0, 2, 3],
        };

        var drawn = Drawn();

        Assert.NotEmpty(drawn);
        Assert.All(drawn, v => Assert.True(v.W > 0f));
    }

    [Fact]
    public void CachedGroundLooksTheSameAsFreshlyDrawnGround()
    {
        var camera = AddCamera();
        var color = Color.White;
        var resting = Ground();
        foreach (var change in (Action[])[static () => { }, () => camera.Owner.LocalPosition += new Vector3(2f, 0f, 0f), () => color = Color.Black])
        {
            change();
            resting.color = color;
            Drawn();
            var kept = Drawn();
            Assert.NotEmpty(kept);
            resting.Owner.Active = false;
            var anew = Ground();
            Assert.Equal(Drawn(), kept);
            SceneObject.Destroy(anew.Owner);
            resting.Owner.Active = true;
        }

        GroundShape Ground()
        {
            var shape = new SceneObject("Ground").Add<GroundShape>();
            (shape.lines, shape.bands, shape.color) = (["0 0, 3 0, 3 2"], [new GroundBand { width = 1f }], color);
            shape.Owner.LocalEuler = new Vector3(-90f, 0f, 0f);
            return shape;
        }
    }

    [Fact]
    public void APathsRimFadesOutAcrossItsEdge()
    {
        var path = new Mesh();
        Shapes.AddStroke(path, [Vector2.Zero, new Vector2(5f, 0f), new Vector2(9f, 0f)], 2f, closed: false, 1f, 0.4f);
        var rims = path.vertices.Zip(path.colors)
            .Where(static corner => corner.First.X is >= 0f and <= 9f && corner.First.Z > 0.7f)
            .Select(static corner => (MathF.Round(corner.First.Z, 2), corner.Second.A)).Where(static rim => rim.Item1 is 0.8f or 1.2f).Distinct().Order();
        Assert.Equal([(0.8f, 1f), (1.2f, 0f)], rims);
    }

    [Fact]
    public void MaterialsTintFadeAndHighlightWhatUsesThem()
    {
        AddCamera();
        var material = new Material();
        Add(255, Vector3.Zero).Get<Square>()!.material = material;
        material.SetColor("_Tint", new Color(0.5f, 1f, 1f));
        material.SetFloat("_Fade", 0.5f);
        var own = new Material(material);
        own.SetColor("_HighlightColor", new Color(0.2f, 0f, 0f));
        own.SetFloat("_Fade", 1f);

        Assert.Equal(0x80000040u, Drawn()[0].Color);
        SceneObject.FindFirst<Square>()!.material = own;
        var lit = Drawn()[0];
        Assert.Equal((0xFF000080u, 51u), (lit.Color, lit.Extra0));
    }

    [Fact]
    public void AHighlightedFigureIsLitOnceThoughItsColoursLieOnABasePicture()
    {
        AddCamera();
        var part = new SceneObject("Part").Add<FigurePart>();
        var plain = Drawn()[^1];
        part.material = new Material();
        part.material.SetColor("_HighlightColor", new Color(0.2f, 0f, 0f));
        var lit = Drawn();
        Assert.Equal(51u, lit[0].Extra0);
        Assert.Equal(plain, lit[^1]);
    }

    [Fact]
    public void ParticlesSpawnMoveAndExpireAndThenTheirSystemStops()
    {
        var system = new SceneObject("Sparks") { LocalPosition = new Vector3(5f, 0f, 0f), LocalScale = new Vector3(9f) }.Add<ParticleSystem>();
        (system.burst, system.rate, system.duration, system.unit) = (3, 10f, 0.5f, 1f);
        (system.life, system.speed, system.direction, system.spread) = (new Vector2(1f), new Vector2(2f), 0f, 0f);
        system.Play();
        Assert.Equal(3, system.Count);

        Frames(10, 0.1f);

        // The burst was 1 s ago, and the last particle was born 0.5 s ago.
        Assert.Equal(5, system.Count);
        Assert.Equal(6f, system.Particles.ToArray().Min(p => p.Position.X), 3);
        Assert.True(system.IsPlaying);
        Frames(10, 0.1f);
        Assert.False(system.IsPlaying || system.IsAlive());
    }

    [Fact]
    public void LargePlainPicturesGetTheirOwnDrawCallWithTheSimpleShader()
    {
        AddCamera();
        var lit = new Material();
        lit.SetColor("_HighlightColor", new Color(0.2f, 0f, 0f));
        Add(1, Vector3.Zero);
        Add(2, Vector3.Zero).Get<Square>()!.material = lit;
        Add(3, Vector3.Zero);
        var last = Add(4, Vector3.Zero);
        Assert.Equal([(true, 6), (false, 18)], Calls());

        last.LocalScale = new Vector3(5f);
        Assert.Equal([(true, 6), (false, 12), (true, 6)], Calls());

        List<(bool, int)> Calls()
        {
            Frames();
            var list = SceneDrawing.List;
            return [.. Enumerable.Range(0, list.BatchCount).Select(i => (list.Batch(i).IsSimple, list.Batch(i).IndexCount))];
        }
    }

    [Fact]
    public void PicturesTakeRoomOnTheSharedPageOnlyOnceTheyAreSeen()
    {
        AddCamera();
        var (first, second) = (Picture(8, Vector3.Zero), Picture(16, new Vector3(1000f, 0f, 0f)));
        Assert.Equal([8], Shown());

        // A picture that is out of sight keeps its room on the page until that room is needed: it may come back.
        (first.LocalPosition, second.LocalPosition) = (second.LocalPosition, first.LocalPosition);
        Assert.Equal([8, 16], Shown());
        App.FreeMemory();
        Assert.Equal([16], Shown());
    }

    [Fact]
    public void AFullSharedPageIsRefilledWithOnlyTheVisiblePictures()
    {
        AddCamera(size: 0.1f);
        var pictures = Array.ConvertAll([1500, 1400, 1300], side => Picture(side, Vector3.Zero));
        Assert.Equal([1500], Seen(0));
        Assert.Equal([1500, 1400], Seen(1));
        Assert.Equal([1300], Seen(2));

        // All three at once need a second page.
        foreach (var picture in pictures)
            picture.Active = true;
        Frames();
        var list = SceneDrawing.List;
        Assert.Equal(2, Enumerable.Range(0, list.BatchCount).Select(i => list.Batch(i).Pictures).Distinct().Count());

        int[] Seen(int which)
        {
            for (var i = 0; i < pictures.Length; i++)
                pictures[i].Active = i == which;
            return Shown();
        }
    }

    [Fact]
    public void VisiblePicturesAreRepackedBeforeASecondPageIsOpened()
    {
        AddCamera(size: 0.1f);
        // Laid out in this order, the last picture would find no room beside the others.
        foreach (var side in (int[])[424, 424, 424, 424, 424, 1600, 1896])
            Picture(side, Vector3.Zero);
        Frames();
        Assert.Equal(7, Assert.IsType<SharedPage>(SceneDrawing.List.Batch(0).Pictures).Pictures.Count);
    }

    [Fact]
    public void DistantPicturesAreStoredAtHalfSizeUntilTheCameraZoomsIn()
    {
        var camera = AddCamera(size: 50f);
        Picture(16, Vector3.Zero);
        Assert.Equal([8], Shown());

        camera.size = 10f;
        Assert.Equal([8, 16], Shown());
        camera.size = 50f;
        Assert.Equal([8, 16], Shown());
    }

    [Fact]
    public void SharedPicturesFillAPageWithoutOverlapping()
    {
        var (page, rng) = (new SharedPage(SharedPage.Side), new Random(1));
        var taken = new bool[page.Width / 4, page.Height / 4];
        while (page.Take(new StoredPicture("", 0, rng.Next(2, 50) * 8, rng.Next(2, 50) * 8), rng.Next(2)) is not null)
        {
            var (picture, halvings, left, top) = page.Pictures[^1];
            for (var x = left; x < left + (picture.Width >> halvings); x += 4)
                for (var y = top; y < top + (picture.Height >> halvings); y += 4)
                {
                    Assert.False(taken[x / 4, y / 4]);
                    taken[x / 4, y / 4] = true;
                }
        }
        Assert.InRange(taken.Cast<bool>().Count(static t => t), taken.Length * 2 / 3, taken.Length);
    }

    private sealed class Square : Renderer
    {
        protected internal override void Draw(DrawList list) => list.Quad(Dot, Rect.Whole, new Rect(0f, 0f, 1f, 1f), color);
    }

    private sealed class Pictured : Renderer
    {
        [Runtime] public AtlasSprite? picture;

        protected internal override void Draw(DrawList list) =>
            list.Quad(picture!.Texture, Rect.Whole, new Rect(0f, 0f, 1f, 1f), color);
    }

    private sealed class FigurePart : Renderer
    {
        protected internal override void Draw(DrawList list)
        {
            list.BeginLayers(Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY);
            list.Layer(Dot, Rect.Whole, color);
            var skin = new Color(0.5f, 0.4f, 0.3f);
            list.ChannelLayer(Dot, Rect.Whole, list.Mix(new ColorSet(skin, skin, skin), color));
        }
    }

    private sealed class Group : DrawGroup
    {
        public float alpha = 1f;
        public Rect? clip;

        public override float GroupAlpha => alpha;

        public override Rect? Clip => clip;
    }

    /// <summary>Adds a square whose red value is its mark, so that the drawing order can be read.</summary>
    private static SceneObject Add(int mark, Vector3 place, SceneObject? parent = null, int depth = 0)
    {
        var o = new SceneObject("Square", parent) { LocalPosition = place };
        var square = o.Add<Square>();
        (square.color, square.depth) = (new Color(mark / 255f, 0f, 0f), depth);
        return o;
    }

    private static Camera AddCamera(bool orthographic = true, float size = 10f)
    {
        var camera = new SceneObject("Camera") { LocalPosition = new Vector3(0f, 0f, -20f) }.Add<Camera>();
        (camera.orthographic, camera.size) = (orthographic, size);
        return camera;
    }

    /// <summary>The vertices in the order in which they are drawn, six for each quad.</summary>
    private List<Vertex> Drawn()
    {
        Frames();
        var all = new List<Vertex>();
        foreach (var i in SceneDrawing.List.Indices)
            all.Add(SceneDrawing.List.Vertices[(int)i]);
        return all;
    }

    private int[] Marks() => Drawn().Where((_, i) => i % 6 == 0).Select(v => (int)(v.Color & 0xFF)).ToArray();

    private SceneObject Picture(int side, Vector3 place)
    {
        var o = new SceneObject("Picture") { LocalPosition = place };
        o.Add<Pictured>().picture = new AtlasSprite
        {
            Name = "", Size = new Vector2(side), Texture = new SharedPicture(new StoredPicture("", pictures++, side + 8, side + 8), new Vector2(side)),
        };
        return o;
    }

    /// <summary>The sizes of the pictures on the page. Also checks that the latest one is drawn from its own pixels, inside the edge around them.</summary>
    private int[] Shown()
    {
        var corners = Drawn();
        var page = Assert.IsType<SharedPage>(SceneDrawing.List.Batch(0).Pictures);
        var latest = page.Pictures[^1];
        var edge = 4 >> latest.Halvings;
        Assert.Equal(latest.X + edge, corners.Min(static c => c.U) * page.Width, 2);
        Assert.Equal(latest.X + (latest.Picture.Width >> latest.Halvings) - edge, corners.Max(static c => c.U) * page.Width, 2);
        return [.. page.Pictures.Select(static p => p.Picture.Width - 8 >> p.Halvings)];
    }
}
