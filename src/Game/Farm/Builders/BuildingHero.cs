namespace Shopvane;

/// <summary>
/// One of the farm's builders. They live by the barn, walk to the site that the <see cref="BuildingHeroController"/> sends them to, work there on all sides,
/// cheer and walk home. A new state makes them do something else.
/// </summary>
public partial class BuildingHero : Component
{
    public enum States
    {
        State_None = -1,
        State_Barn,
        State_Idle,
        State_Building,
        State_BuildComplete,
    }

    public enum IdleLogicType
    {
        /// <summary>Stays at home when there is no work.</summary>
        Logic_Da,

        /// <summary>Also walks up and down when there is no work.</summary>
        Logic_Er,
    }

    public enum BuildTools
    {
        Tools_None = -1,
        Tools_Hammer,
        Tools_WaterCan,
    }

    private enum IdleStates
    {
        Idle_Idle,
        Idle_Still,
        Idle_Patrol,
        Idle_Cheer,
    }

    private const float PatrolEnd = 100f, PatrolPace = 0.25f;

    public string Action_Walk = "tb_nc_walk", Action_Idle1 = "tb_nc_idle_1", Action_Idle2 = "tb_nc_idle_2", Action_LookAround = "tb_nc_lookaround";
    public string Action_Cheer = "tb_nc_cheer";

    public IdleLogicType logicType;

    /// <summary>On short ways: how quickly the builder closes the rest of the distance, as a share per second.</summary>
    public float MoveSpeed = 2f;

    /// <summary>How quickly the builder turns, as a share of the remaining turn per second.</summary>
    public float RotateSpeed = 10f;

    /// <summary>On long ways: how fast the builder walks, in world units per second, and how quickly it turns.</summary>
    public float test_Move = 2f, test_R = 10f;

    /// <summary>The builder's home, and the other end of the walk up and down.</summary>
    public SceneObject mBornPos, mPatrolTrans;

    private readonly FigureAct act = new();
    private Quaternion mOriginalRotaion;
    private States mNewHeroState = States.State_None, mHeroState = States.State_None;
    private IdleStates idleState;
    private Vector3 mDestPos;
    private bool mInHome = true;

    /// <summary>False for a builder who was sent out while the farm was loading. That one doesn't walk to the site, nor home.</summary>
    [Runtime]
    public bool ChunkEntitiesComplete { get; set; } = true;

    /// <summary>The construction site where the builder works.</summary>
    [Runtime]
    public SceneObject? mBuildEntity { get; set; }

    public bool IsIdle => mNewHeroState == States.State_Idle;

    public bool IsBuilding => mNewHeroState == States.State_Building;

    private bool IsActing => !act.IsOver;

    public override void Awake() => mOriginalRotaion = Owner.Rotation;

    public override void Start()
    {
        if (!BuildingHeroController.HaveArrived)
            return;
        Owner.Position = mBornPos.Position;
        if (mNewHeroState == States.State_None)
            setState(States.State_Idle);
    }

    public override void Update()
    {
        if (mHeroState != mNewHeroState)
        {
            mHeroState = mNewHeroState;
            Enter();
            return;
        }
        switch (mHeroState)
        {
            case States.State_Barn:
                Arrive();
                break;
            case States.State_Idle:
                Idle();
                break;
            case States.State_Building:
                Build();
                break;
            case States.State_BuildComplete:
                GoHome();
                break;
        }
    }

    public void setState(States state) => mNewHeroState = state;

    public void SetUseTool(BuildTools tool)
    {
        if (Get<Figure>() is { } figure)
            figure.Look["near-item"] = tool switch
            {
                BuildTools.Tools_Hammer => "item-hammer",
                BuildTools.Tools_WaterCan => "item-can",
                _ => null,
            };
    }

    public void setRenderVisible(bool visible) => Get<Figure>()!.Enabled = visible;

    public void Cheer()
    {
        if (IsIdle)
            Begin(IdleStates.Idle_Cheer);
    }

    private void Enter()
    {
        // Builders at work don't catch touches that are meant for something else.
        Get<Collider>()!.Enabled = mHeroState == States.State_Idle;
        switch (mHeroState)
        {
            case States.State_Barn:
                GetOff();
                break;
            case States.State_Idle:
                SetUseTool(BuildTools.Tools_None);
                Owner.Rotation = mOriginalRotaion;
                mInHome = true;
                Begin(IdleStates.Idle_Idle);
                break;
            case States.State_Building:
                PrepareWork();
                break;
            case States.State_BuildComplete:
                EndWork();
                break;
        }
    }

    private void Idle()
    {
        switch (idleState)
        {
            case IdleStates.Idle_Idle when !WQGameManager.VisitMode:
                Begin(logicType == IdleLogicType.Logic_Er && Rng.Range(0, 100) < 70 ? IdleStates.Idle_Patrol : IdleStates.Idle_Still);
                break;
            case IdleStates.Idle_Still or IdleStates.Idle_Cheer when !IsActing:
                Begin(IdleStates.Idle_Idle);
                break;
            case IdleStates.Idle_Patrol:
                Approach(mDestPos, MoveSpeed * PatrolPace);
                if (Vector3.Distance(Owner.Position, mDestPos) < PatrolEnd)
                    Begin(IdleStates.Idle_Idle);
                break;
        }
    }

    private void Begin(IdleStates state)
    {
        idleState = state;
        switch (state)
        {
            case IdleStates.Idle_Idle:
                PlayAnimation(Action_Idle1);
                break;
            case IdleStates.Idle_Still:
                PlayAnimation(Rng.Range(0, 100) switch { < 30 => Action_LookAround, < 60 => Action_Idle1, _ => Action_Idle2 });
                break;
            case IdleStates.Idle_Patrol:
                var (home, end) = (mBornPos.Position, mPatrolTrans.Position);
                mDestPos = Vector3.Distance(Owner.Position, end) > Vector3.Distance(Owner.Position, home) ? end : home;
                PlayAnimation(Action_Walk);
                break;
            case IdleStates.Idle_Cheer:
                PlayAnimation(Action_Cheer);
                break;
        }
    }

    private void PlayAnimation(string clip) => act.Play(Owner, clip);

    /// <summary>Moves the builder to the goal, quickly at first and slower near it.</summary>
    private void Approach(Vector3 goal, float speed)
    {
        Owner.Face(goal, RotateSpeed);
        Owner.Position = Maths.Lerp(Owner.Position, goal, Maths.PartGone(speed, Clock.Delta));
    }
}
