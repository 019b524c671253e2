namespace Shopvane;

/// <summary>Animates a model that stands in a dialog.</summary>
public interface IIdling
{
    void Setup(string? defaultAnim, params string[] args);
}
