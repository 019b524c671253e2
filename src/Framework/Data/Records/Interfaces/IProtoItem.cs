namespace Shopvane;

public interface IProtoItem
{
    string? icon { get; set; }
}
