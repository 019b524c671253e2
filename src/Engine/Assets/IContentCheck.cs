namespace Shopvane.Engine;

/// <summary>A component that can check the values it got from a template. Only the content build asks.</summary>
public interface IContentCheck
{
    /// <summary>Says what is wrong; null when all is well.</summary>
    string? FindMistake();
}
