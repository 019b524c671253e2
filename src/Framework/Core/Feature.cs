using QXNet;

namespace Shopvane;

/// <summary>
/// What one feature adds to the shared parts of the game. Its class is at the top of the feature's folder. It is found by itself, and the game calls
/// whatever it overrides.
/// </summary>
public abstract class Feature
{
    private static readonly PerRun<Feature[]> Found = new(static () =>
    [
        .. TypeRegistry.Derived(typeof(Feature)).OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => (Feature)Activator.CreateInstance(type)!),
    ]);

    public static IReadOnlyList<Feature> All => Found.Value;

    /// <summary>Commands for the developers' console.</summary>
    public virtual IEnumerable<DeveloperCommand> Commands => [];

    /// <summary>Entries under the HUD's signs: people, places, what is built, the book and the menu.</summary>
    public virtual IEnumerable<HudEntry> HudEntries => [];

    /// <summary>What waits for a player who comes back. Asked repeatedly while the greeting is open, as some of it has to come from a server first.</summary>
    public virtual IEnumerable<AwayNews> WhileAway => [];

    /// <summary>Adds components that live as long as the game.</summary>
    public virtual void AddManagers(SceneObject managers) { }

    /// <summary>Registers functions for the expressions of the design data. The content build calls this as well.</summary>
    public virtual void AddFunctions() { }

    /// <summary>Connects sounds to events. Called once in a run of the program.</summary>
    public virtual void AddSounds() { }

    /// <summary>Called when the game server has let the player in, perhaps not for the first time.</summary>
    public virtual void Entered() { }

    /// <summary>Reads one module of a server's answer to its end; false when the module belongs to another feature.</summary>
    public virtual bool Read(ushort module, DataStream reader) => false;

    /// <summary>Called when the server has answered an operation; false when the operation belongs to another feature.</summary>
    public virtual bool Answered(uint operation, byte result) => false;
}
