using QXNet;

namespace Shopvane;

/// <summary>
/// What one part of the game adds to what all parts share. Such a class stands at the top of each folder of the game, and is found
/// by itself: whatever it overrides is called in its time.
/// </summary>
public abstract class Feature
{
    private static readonly PerRun<Feature[]> Found = new(static () =>
    [
        .. TypeRegistry.Derived(typeof(Feature)).OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => (Feature)Activator.CreateInstance(type)!),
    ]);

    public static IReadOnlyList<Feature> All => Found.Value;

    /// <summary>What the developers' console can do here.</summary>
    public virtual IEnumerable<DeveloperCommand> Commands => [];

    /// <summary>What can be found under the HUD's signs: people, places, what is built, the book and the menu.</summary>
    public virtual IEnumerable<HudEntry> HudEntries => [];

    /// <summary>
    /// What waits for the player who comes back. It is asked again while the greeting can be seen: some of it has to be
    /// heard from a server first.
    /// </summary>
    public virtual IEnumerable<AwayNews> WhileAway => [];

    /// <summary>Components that live as long as the game.</summary>
    public virtual void AddManagers(SceneObject managers) { }

    /// <summary>What expressions of the design data can ask. The content build calls it as well.</summary>
    public virtual void AddFunctions() { }

    /// <summary>Lets events be heard, once in a run of the program.</summary>
    public virtual void AddSounds() { }

    /// <summary>The game server has let the player in, perhaps not for the first time.</summary>
    public virtual void Entered() { }

    /// <summary>Reads one module of a server's answer to its end; false for one that is somebody else's.</summary>
    public virtual bool Read(ushort module, DataStream reader) => false;

    /// <summary>The server has answered an operation; false for one that is somebody else's.</summary>
    public virtual bool Answered(uint operation, byte result) => false;
}
