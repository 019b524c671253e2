namespace Shopvane;

/// <summary>Things that only a phone can do.</summary>
public interface IPhone
{
    IEnumerable<(string Name, string Number)> Contacts { get; }

    void ComposeSms(string address, string message);

    void ReturnToHomescreen();
}
