namespace Shopvane.FrameworkTests;

public sealed class TemplateTests
{
    public static TheoryData<string> All
    {
        get
        {
            var folder = Path.Combine(Assets.FindFolder(), "templates");
            return new TheoryData<string>(Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')));
        }
    }

    [Theory]
    [MemberData(nameof(All))]
    public void EveryTemplateLoadsWithoutErrors(string path)
    {
        var errors = new List<string>();
        void Listen(LogLevel level, string text)
        {
            if (level != LogLevel.Info)
                errors.Add(text);
        }
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Assets.Open(Assets.FindFolder());
        Log.AddSink(Listen);
        try
        {
            // Kept inactive, as most components need the whole game once they are awake.
            var shelf = new SceneObject("Shelf") { Active = false };
            var copy = EngineObject.Instantiate(Assets.Load<SceneObject>(path)!, shelf);
            Assert.Same(shelf, copy.Parent);
            Assert.Empty(errors);
            // A click reaches all components of its object anyway, so a bound call would be a second one.
            Assert.DoesNotContain(
                copy.GetAllInChildren<Button>(includeInactive: true),
                static button => button.click is { method: nameof(Button.OnClick), target: { } part } && part.Owner == button.Owner);
        }
        finally
        {
            Log.RemoveSink(Listen);
            App.Shutdown();
        }
    }
}
