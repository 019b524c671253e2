namespace Shopvane;

/// <summary>Stands in for the phone on a desktop: it has no contacts and sends no messages.</summary>
public sealed class NoPhone : IPhone
{
    public IEnumerable<(string Name, string Number)> Contacts => [];

    public void ReturnToHomescreen() => Log.Info("There is no home screen to return to");

    public void ComposeSms(string address, string message) => Log.Info($"There is no phone to write to {address}");
}
