namespace Shopvane.Engine;

/// <summary>A component that can tell whether what a template wrote into it leads anywhere. Only the content build asks.</summary>
public interface IContentCheck
{
    /// <summary>Null when all is well.</summary>
    string? FindMistake();
}
