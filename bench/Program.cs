/*
 * Chooses a benchmark by the first argument and, if none matches, measures the engine itself on an
 * artificial scene. That default part times idle components, the removal of many objects and a
 * screen full of sprites and labels, which it compares with a plain batch that draws the same. Its
 * steps depend on their order, because each scene must be gone before the next is timed.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Shopvane.Bench;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;

const int Warm = 300, Measured = 1000, Rounds = 5;

// An argument that is left out takes the standard value: "places 1920" means 1920 by 720 and no
// long stay. One that is there but isn't a whole number throws.
int Number(int place, int standard) => args.Length > place ? int.Parse(args[place], CultureInfo.InvariantCulture) : standard;

if (args is ["data", ..])
{
    DataFileBench.Run(args.ElementAtOrDefault(1));
    return;
}
// This pattern matches the word only when it stands alone. With anything after it, the program
// falls through to the default measurement.
if (args is ["messages"])
{
    MessageBench.Run();
    return;
}
if (args is ["market"])
{
    MarketBench.Run();
    return;
}
if (args is ["farm"])
{
    FarmBench.Run();
    return;
}
if (args is ["places", ..])
{
    PlacesBench.Run(Number(1, 1280), Number(2, 720), Number(3, 0));
    return;
}
if (args is ["frames", .. var journeys])
{
    foreach (var journey in journeys)
        LongFrames.Run(journey);
    return;
}
if (args is ["month", ..])
{
    // The word "careless" may stand anywhere, but "keep" and its folder must be the last two
    // arguments. A result above zero becomes exit code 1, so that scripts can notice it.
    Environment.ExitCode = MonthBench.Run(Number(1, 30), args.Contains("careless"), args is [.., "keep", var folder] ? folder : null) > 0 ? 1 : 0;
    return;
}
if (args is ["restless", ..])
{
    Environment.ExitCode = Restless.Run(Number(1, 1), Number(2, 0), Number(3, 5)) > 0 ? 1 : 0;
    return;
}
if (args is ["rhythm", ..])
{
    RhythmBench.Run(args[1..]);
    return;
}
if (args is ["seams", ..])
{
    Environment.ExitCode = Seams.Run(args[1..]) > 0 ? 1 : 0;
    return;
}

App.Begin();
Assets.Open(Assets.FindFolder());
using var host = new DesktopHost(new DesktopOptions("Shopvane speed"));
host.Connect();

// The same frame is timed with the idle components and then without them. The difference, printed
// at the end, is what their updates cost.
var idle = Empty(5000);
var idleCost = Best(() => App.Frame(1f / 60f));
EngineObject.DestroyNow(idle);
var emptyCost = Best(() => App.Frame(1f / 60f));

var crowd = Crowd(5000);
// Measured once and in real time, unlike the rest, since the crowd can only be destroyed once.
var since = Stopwatch.GetTimestamp();
EngineObject.DestroyNow(crowd);
var parting = Stopwatch.GetElapsedTime(since).TotalMilliseconds;

var moving = Screenful();
var time = 0f;
var frameCost = Best(Frame);
// Counts this thread only, and starts after Best has run the frame thousands of times, so that
// what is allocated once at the beginning doesn't distort the average.
var before = GC.GetAllocatedBytesForCurrentThread();
for (var i = 0; i < Measured; i++)
    Frame();
var allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Measured;

// Draws the same pictures and texts by the simplest means, in turn with the engine, so that a busy machine slows down both.
var plain = new PlainFrame(moving[0].Parent!);
var plainCost = Best(PlainlyDrawn);
// Each turn times the engine first and then the plain batch, and both keep their lowest value.
for (var i = 0; i < 3; i++)
    (frameCost, plainCost) = (Math.Min(frameCost, Best(Frame)), Math.Min(plainCost, Best(PlainlyDrawn)));
var list = SceneDrawing.List;
var (quads, batches) = (list.Vertices.Length / 4, list.BatchCount);

Console.WriteLine(
    $"A frame of {quads} quads in {batches} calls: {frameCost:0.000} ms; "
    + $"a plain sprite batch of {plain.Quads} quads {plainCost:0.000} ms; {frameCost / plainCost:0.00} times");
Console.WriteLine($"It allocates {allocated:0} bytes");
Console.WriteLine($"5,000 empty updates: {idleCost - emptyCost:0.000} ms");
Console.WriteLine($"5,000 objects of one name, each with a routine, go in {parting:0.0} ms");

void Frame()
{
    Move();
    App.Frame(1f / 60f);
    host.Device.Draw(SceneDrawing.List, 16, 16);
}

void PlainlyDrawn()
{
    Move();
    plain.Draw();
}

void Move()
{
    time += 0.01f;
    // Only the depth changes, by a different phase for each object, so the picture stays in place
    // while the order in depth keeps shifting. Both contenders call this, so its cost is in both
    // figures.
    for (var i = 0; i < moving.Count; i++)
        moving[i].LocalPosition = moving[i].LocalPosition with { Z = MathF.Sin(time + i) };
}

static SceneObject Empty(int count)
{
    var all = new SceneObject("Idle");
    for (var i = 0; i < count; i++)
        all.Add<Idler>();
    return all;
}

static SceneObject Crowd(int count)
{
    var all = new SceneObject("Crowd");
    for (var i = 0; i < count; i++)
        new SceneObject("One", all).Add<Idler>().StartRoutine(Stay());
    return all;

    // Never ends by itself, so each routine is still running when its object is destroyed.
    static IEnumerator Stay()
    {
        while (true)
            yield return null;
    }
}

static List<SceneObject> Screenful()
{
    new SceneObject("Camera").Add<Camera>().bothSides = true;
    var root = new SceneObject("UI");
    root.Add<UIRoot>();
    var moving = new List<SceneObject>();
    string[] pictures = ["coin", "gem", "energy", "praise", "honey", "hammer"];
    for (var i = 0; i < 2200; i++)
    {
        // A grid of 50 columns and 44 rows around the middle, from (-612, -345) to (613, 343).
        var o = new SceneObject("Widget", root) { LocalPosition = new Vector3(i % 50 * 25 - 612, i / 50 * 16 - 345, 0f) };
        // One in eleven is a label, which makes 200 labels and 2,000 sprites. Their scales, 18 and
        // 24, and the outline of 0.2 are repeated as constants in PlainFrame and must change
        // together with it.
        if (i % 11 == 10)
        {
            var label = o.Add<Label>();
            o.LocalScale = new Vector3(18f);
            (label.Text, label.outlineWidth, label.outline) = ($"{i} coins", 0.2f, Color.Black);
        }
        else
        {
            var sprite = o.Add<Sprite>();
            o.LocalScale = new Vector3(24f);
            (sprite.AtlasName, sprite.SpriteName) = ("items", pictures[i % pictures.Length]);
        }
        // Every third object moves, 734 in all. The first is among them, and its parent leads the
        // plain frame to the root.
        if (i % 3 == 0)
            moving.Add(o);
    }
    return moving;
}

// Milliseconds of processor time for one run of the action, in the best of some rounds.
static double Best(Action action)
{
    // Runs that aren't timed, so that compiling and first-time loading stay out of the result.
    for (var i = 0; i < Warm; i++)
        action();
    var best = double.MaxValue;
    for (var round = 0; round < Rounds; round++)
    {
        var start = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Measured; i++)
            action();
        // The lowest round counts, because disturbances by other work can only add time.
        best = Math.Min(best, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / Measured);
    }
    return best;
}

/// <summary>
/// Does nothing on purpose, so that the cost measured is that of calling an update at all.
/// </summary>
internal sealed class Idler : Component
{
    public override void Update()
    {
    }
}
