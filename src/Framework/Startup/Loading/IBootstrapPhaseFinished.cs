namespace Shopvane;

/// <summary>A part of the first-time screens that the start waits for.</summary>
public interface IBootstrapPhaseFinished
{
    Action? Finished { get; set; }
}
