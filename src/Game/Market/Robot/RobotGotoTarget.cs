namespace Shopvane;

/// <summary>The robot walks to its next job, and halts at each corner before it turns.</summary>
public class RobotGotoTarget(RobotWork work) : BuyerWalkState
{
    private const float HaltSeconds = 0.1f;

    /// <summary>The robot stops beside its job instead of standing on it.</summary>
    private static readonly Vector3 Beside = new(-34f, 0f, 0f);

    private float halt;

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
        if (halt > 0f)
        {
            halt -= Clock.FixedDelta;
            if (halt > 0f)
                return;
            ComputeDirection();
            buyerentity.PlayAnim("Walk");
        }
        if (ArrivedPoint())
        {
            halt = HaltSeconds;
            PassPoint();
            if (!ChooseNext())
                return;
            buyerentity.PlayAnim("Stand");
        }
        Step();
    }

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(work);

    protected override void Turn()
    {
        if (ReferenceEquals(orientPoint, buyerentity.targetPoint))
            Aim(buyerentity.PlaceOf(orientPoint!) + Beside);
        if (halt <= 0f)
            ComputeDirection();
    }
}
