namespace Shopvane;

/// <summary>A window, page or card of a timed event.</summary>
public interface IWQEventUI
{
    void Setup(WQEvent currentEvent);
}
