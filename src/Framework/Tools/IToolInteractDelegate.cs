namespace Shopvane;

/// <summary>Something that the player works on with a tool.</summary>
public interface IToolInteractDelegate
{
    /// <param name="tool">The tool's item.</param>
    /// <returns>False when it could not be used.</returns>
    bool OnInteract(string tool);
}
