namespace Shopvane;

public interface IProtoOpenClosed
{
    /// <summary>It looks open while this holds; empty is closed.</summary>
    ProtoExpression? openExpression { get; set; }
}
