/*
 * Gives a timed stage its length; ProtoMill is one implementer.
 */
namespace Shopvane;

public interface IProtoWaitStage : IProtoObjectStage
{
    /// <summary>Seconds.</summary>
    int waitTime { get; set; }
}
