namespace Shopvane;

/// <summary>Something that the player works on with a tool.</summary>
public interface IToolInteractDelegate
{
    /// <param name="tool">The id of the tool's item.</param>
    /// <returns>False when the tool couldn't be used.</returns>
    bool OnInteract(string tool);
}
