namespace Shopvane;

/// <summary>What the robot does where it has arrived; after some seconds it looks for the next job.</summary>
public abstract class RobotWork(float seconds) : IBuyerState
{
    private float time = seconds;

    public BuyState state => BuyState.Null;

    public void Enter(ICharacter buyer) => Begin((MarketNpcRobot)buyer);

    public void Process(ICharacter buyer)
    {
        time -= Clock.FixedDelta;
        if (time <= 0f)
            Exit(buyer);
    }

    public void Exit(ICharacter buyer) => ((MarketNpcRobot)buyer).RobotRunning();

    protected abstract void Begin(MarketNpcRobot robot);
}
