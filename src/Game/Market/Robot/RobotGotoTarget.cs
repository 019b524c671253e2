namespace Shopvane;

/// <summary>The robot walks to its next job, without a pause.</summary>
public class RobotGotoTarget(RobotWork work) : BuyerWalkState
{
    /// <summary>It stops beside its job, not on it.</summary>
    private static readonly Vector3 Beside = new(-34f, 0f, 0f);

    public override BuyState state => BuyState.Null;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        passPoint = buyerentity.currentPoint!;
        Plan(passPoint, buyerentity.targetPoint);
        SkipStart(passPoint);
        ChooseNext();
    }

    public override void Process(ICharacter buyer)
    {
        if (ArrivedPoint())
        {
            PassPoint();
            if (!ChooseNext())
                return;
        }
        Step();
    }

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(work);

    protected override void Turn()
    {
        if (ReferenceEquals(orientPoint, buyerentity.targetPoint))
            Aim(buyerentity.PlaceOf(orientPoint!) + Beside);
        base.Turn();
    }
}
