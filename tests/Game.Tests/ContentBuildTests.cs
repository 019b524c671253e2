using System.Diagnostics;

namespace Shopvane.Tests;

/// <summary>Runs the real content build on a folder with just what a case needs.</summary>
public sealed class ContentBuildTests : IDisposable
{
    private const string Square = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 6"><rect width="10" height="6" fill="#FF0000"/></svg>""";

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public ContentBuildTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "content", "fonts"));
        Put("art/kit/box.svg", Square);
    }

    public void Dispose() => Directory.Delete(folder, true);

    private void Put(string path, string text)
    {
        var file = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private (int Code, string Output) Build()
    {
        var home = new DirectoryInfo(AppContext.BaseDirectory);
        // tests/Game.Tests/bin/<configuration>/<framework>
        var (framework, configuration) = (home.Name, home.Parent!.Name);
        var tool = Path.Combine(home.Parent.Parent!.Parent!.Parent!.Parent!.FullName, "src/ContentBuilder/bin", configuration, framework, "ContentBuilder.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [tool, Path.Combine(folder, "content"), Path.Combine(folder, "out", "content")])
        {
            RedirectStandardOutput = true,
        })!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output);
    }

    [Fact]
    public void PicturesAreDrawnAtTwiceTheirSizeWithWhatTheKitSaysOfThem()
    {
        Put("art/kit/pictures.xml", """<Pictures><Picture name="b*" also="crate" pad="1" borders="2 3 2 3"/></Pictures>""");

        Assert.Equal(0, Build().Code);

        TypeRegistry.Add(typeof(WQAssetManager).Assembly);
        App.Begin();
        Assets.Open(Path.Combine(folder, "out", "content"));
        var atlas = Assets.Load<Atlas>("kit")!;
        var box = atlas["crate"]!;
        Assert.Equal((10f, 6f, 8f, 4f), (box.Size.X, box.Size.Y, box.BodySize.X, box.BodySize.Y));
        Assert.Equal(20f, box.Uv.Width * box.Texture.Width, 3);
        var (x, y) = ((int)(box.Uv.X * box.Texture.Width + 10f), (int)(box.Uv.Y * box.Texture.Height + 6f));
        Assert.Equal([255, 0, 0, 255], box.Texture.Pixels.AsSpan((y * box.Texture.Width + x) * 4, 4).ToArray());
        App.Shutdown();
    }

    private static readonly (string Path, string Text, string Error)[] DamagedFiles =
    [
        ("art/kit/cut.svg", "<svg viewBox='0 0 1 1'>\n<rect></svg>", "cut.svg(2): error CB006"),
        ("art/kit/sizeless.svg", "<svg/>", "sizeless.svg(1): error CB006"),
        ("art/kit/bad.webp", "no picture", "bad.webp(1): error CB010"),
        ("art/kit/pictures.xml", "<Pictures>\n<Picture name='lost'/></Pictures>", "pictures.xml(2): error CB010"),
        ("sounds/bad.ogg", "no sound", "bad.ogg(1): error CB011"),
        ("fonts/bad.ttf", "no font", "bad.ttf(1): error CB012"),
        ("config/bad.xml", "<a>\n\n<b></a>", "config/bad.xml(3): error CB006"),
        ("text/bad.json", "{\n1", "bad.json(2): error CB006"),
    ];

    // These are looked at only when every file can be read.
    private static readonly (string Path, string Text, string Error)[] LostReferences =
    [
        ("templates/part.xml", "<Object>\n<NoSuchThing/></Object>", "part.xml(2): error CB001"),
        ("scenes/place.xml", "<Scene><Object>\n<Camera sees='all'/></Object></Scene>", "place.xml(2): error CB002"),
        ("clips/move.xml", "<Clip>\n<Track field='place' keys='0 1'/></Clip>", "move.xml(2): error CB002"),
    ];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryMistakeStopsTheBuildWithItsFileAndLine(bool inReferences)
    {
        var mistakes = inReferences ? LostReferences : DamagedFiles;
        foreach (var (path, text, _) in mistakes)
            Put(path, text);

        var (code, output) = Build();

        Assert.Equal(1, code);
        Assert.All(mistakes, mistake => Assert.Contains(mistake.Error, output));
        Assert.False(File.Exists(Path.Combine(folder, "out", "content", "content.stamp")));
    }
}
