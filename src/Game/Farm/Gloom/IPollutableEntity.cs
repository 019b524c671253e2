namespace Shopvane;

/// <summary>A part of a thing that rests while the thing lies under the gloom.</summary>
public interface IPollutableEntity
{
    void SetPolluted(bool polluted);
}
