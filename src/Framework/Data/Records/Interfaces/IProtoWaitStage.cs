namespace Shopvane;

public interface IProtoWaitStage : IProtoObjectStage
{
    /// <summary>In seconds.</summary>
    int waitTime { get; set; }
}
