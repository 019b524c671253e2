namespace Shopvane;

public interface IProtoOpenClosed
{
    /// <summary>The object looks open while this holds; empty is closed.</summary>
    ProtoExpression? openExpression { get; set; }
}
