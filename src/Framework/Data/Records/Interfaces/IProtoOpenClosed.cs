namespace Shopvane;

public interface IProtoOpenClosed
{
    /// <summary>The building looks open while this is true, and closed when there is none.</summary>
    ProtoExpression? openExpression { get; set; }
}
