namespace Shopvane;

/// <summary>The way to a site, the work there, and the way home.</summary>
public partial class BuildingHero
{
    private enum BuildStates
    {
        Build_None = -1,
        Build_WalkTo,
        Build_Idle,
        Build_Around,
        Build_Working,
        Build_Rest,
    }

    private enum CompleteStates
    {
        Complete_Cheer,
        Complete_WalkBack,
    }

    /// <summary>How far builders keep from a building, and from a field or a tree.</summary>
    private const float BuildAroundDistance = 10f, CropAroundDistance = 20f;

    private const float Near = 10f;

    public string Action_Build1 = "tb_nc_build_1", Action_Build2 = "tb_nc_build_2", Action_BulidRest = "tb_nc_build_rest_1";
    public string Action_Water_1 = "tb_nc_water_1", Action_Water_2 = "tb_nc_water_2", Action_Water_Rest_1 = "tb_nc_water_rest_1";

    /// <summary>The way out of the builder's home. The last point is the door.</summary>
    public SceneObject[] homeOut = [];

    /// <summary>The particles at work: those of the hammer, and of the watering can.</summary>
    public ParticleScriptControl effects;

    private readonly MoveController mHomeMoveController = new(), mWalkMoveController = new();
    private BuildStates buildState = BuildStates.Build_None;
    private CompleteStates completeState;
    private Vector3[] mAroudPoint = [];
    private int mAroudPosIndex, mAroudDestIndex, mAroudDir;
    private bool mCanBuiding, usesWater;

    private bool IsSeen => !WQGameManager.VisitMode && !WQEngineNotifications.RaiseEnteredSuperMarket() && Camera.Main is { } camera
        && camera.WorldToScreen(Owner.Position) is var at && at.X > 0f && at.X < Screen.Width && at.Y > 0f && at.Y < Screen.Height;

    /// <summary>The direction in which to go round, 1 or -1. It is only -1 if the goal has a lower number and that way is shorter.</summary>
    internal static int DirectionAround(int from, int to, int count)
    {
        var (way, over) = (to - from, to + count - from);
        return Math.Sign(Math.Abs(over) > Math.Abs(way) ? way : over);
    }

    /// <summary>Sends the builder to the construction site, to work there on all sides.</summary>
    public void PrepareWork()
    {
        var building = mBuildEntity.Alive()?.Get<MultiStageConstructionSite>()?.Building;
        var obstruction = building.Alive()?.Get<WQObstruction>();
        mCanBuiding = obstruction != null;
        if (!mCanBuiding)
        {
            BuildingHeroController.Instance?.setDisplayUpdate();
            return;
        }
        usesWater = MillStage.IsPlant(building!.Name);
        effects.setParticleSystem(usesWater ? 1 : 0);
        SetUseTool(usesWater ? BuildTools.Tools_WaterCan : BuildTools.Tools_Hammer);
        var box = mBuildEntity!.Get<BuildingBox>();
        var size = box?.BoxSize ?? new Vector2(obstruction!.sizeX, obstruction.sizeZ) * WQObstructionManager.tileSize;
        mAroudPoint = PointsAround(mBuildEntity.Position + (box?.center ?? Vector3.Zero), size, usesWater ? CropAroundDistance : BuildAroundDistance);
        mAroudPosIndex = Rng.Range(0, mAroudPoint.Length);
        WalkToSite(mAroudPoint[mAroudPosIndex]);
    }

    /// <summary>Eight points around a building: the four corners, and one on each side between them.</summary>
    private static Vector3[] PointsAround(Vector3 centre, Vector2 size, float distance)
    {
        var (x, z, hx, hz) = (centre.X, centre.Z, size.X / 2f + distance, size.Y / 2f + distance);
        return
        [
            new(x - hx, 0f, z - hz), new(x - distance, 0f, z - hz), new(x + hx, 0f, z - hz), new(x + hx, 0f, z + distance),
            new(x + hx, 0f, z + hz), new(x + distance, 0f, z + hz), new(x - hx, 0f, z + hz), new(x - hx, 0f, z - distance),
        ];
    }

    private void WalkToSite(Vector3 goal)
    {
        if (!ChunkEntitiesComplete)
        {
            Owner.Position = goal;
            Begin(BuildStates.Build_Idle);
            return;
        }
        var start = mInHome ? homeOut[^1].Position : Owner.Position;
        if (WalkableAreaController.Instance?.SearchPath(start, goal) is not { } path)
        {
            QxLog.Error($"WalkToInit Error---{start}->{goal}");
            Owner.Position = goal;
            Begin(BuildStates.Build_Idle);
            return;
        }
        if (mInHome)
            mHomeMoveController.InitWay(Owner, homeOut, test_Move, test_R, reverse: false);
        mWalkMoveController.InitWay(Owner, [goal, .. path], test_Move, test_R);
        Begin(BuildStates.Build_WalkTo);
    }

    private void Build()
    {
        if (!mCanBuiding)
        {
            setState(States.State_Idle);
            return;
        }
        switch (buildState)
        {
            case BuildStates.Build_WalkTo when mInHome:
                mInHome = !mHomeMoveController.MoveWithWayPoint();
                break;
            case BuildStates.Build_WalkTo when mWalkMoveController.MoveWithWayPoint():
                Begin(BuildStates.Build_Idle);
                break;
            case BuildStates.Build_Idle:
                Begin(Rng.Range(0, 100) < 70 ? BuildStates.Build_Working : BuildStates.Build_Around);
                break;
            case BuildStates.Build_Around:
                GoAround();
                break;
            case BuildStates.Build_Working:
                if (mBuildEntity != null)
                    Owner.Face(mBuildEntity.Position, RotateSpeed);
                if (!IsActing)
                    Begin(Rng.Range(0, 100) < 80 ? BuildStates.Build_Idle : BuildStates.Build_Rest);
                break;
            case BuildStates.Build_Rest when !IsActing:
                Begin(BuildStates.Build_Idle);
                break;
        }
    }

    private void Begin(BuildStates state)
    {
        buildState = state;
        effects.TriggerPlay = state == BuildStates.Build_Working;
        switch (state)
        {
            case BuildStates.Build_WalkTo:
                PlayAnimation(Action_Walk);
                break;
            case BuildStates.Build_Around:
                mAroudDestIndex = Rng.Range(0, mAroudPoint.Length);
                mAroudDir = DirectionAround(mAroudPosIndex, mAroudDestIndex, mAroudPoint.Length);
                PlayAnimation(Action_Walk);
                break;
            case BuildStates.Build_Working:
                PlayAnimation((usesWater, Rng.Range(0, 100) < 50) switch
                {
                    (true, true) => Action_Water_1,
                    (true, _) => Action_Water_2,
                    (_, true) => Action_Build1,
                    _ => Action_Build2,
                });
                if (IsSeen)
                    WQEngineNotifications.RaiseSound(usesWater ? "sndWater" : "sndConstruction");
                break;
            case BuildStates.Build_Rest:
                PlayAnimation(usesWater ? Action_Water_Rest_1 : Action_BulidRest);
                break;
        }
    }

    private void GoAround()
    {
        if (mAroudPosIndex == mAroudDestIndex)
        {
            Begin(BuildStates.Build_Working);
            return;
        }
        var next = (mAroudPosIndex + mAroudDir + mAroudPoint.Length) % mAroudPoint.Length;
        Approach(mAroudPoint[next], MoveSpeed);
        if (Vector3.Distance(Owner.Position, mAroudPoint[next]) >= Near)
            return;
        Owner.Position = mAroudPoint[next];
        mAroudPosIndex = next;
    }

    private void EndWork()
    {
        if (!ChunkEntitiesComplete)
        {
            BeAtHome();
            return;
        }
        mInHome = false;
        completeState = CompleteStates.Complete_Cheer;
        // A builder who was still on the way has nothing to cheer about.
        if (buildState != BuildStates.Build_WalkTo)
            PlayAnimation(Action_Cheer);
    }

    private void GoHome()
    {
        if (completeState == CompleteStates.Complete_WalkBack)
        {
            if (mWalkMoveController.MoveWithWayPoint() && mHomeMoveController.MoveWithWayPoint())
                BeAtHome();
            return;
        }
        if (buildState != BuildStates.Build_WalkTo && IsActing)
            return;
        (mBuildEntity, buildState, completeState) = (null, BuildStates.Build_None, CompleteStates.Complete_WalkBack);
        SetUseTool(BuildTools.Tools_None);
        var door = homeOut[^1].Position;
        if (WalkableAreaController.Instance?.SearchPath(Owner.Position, door) is not { } path)
        {
            QxLog.Error($"WalkBackPath Error---{Owner.Position}->{door}");
            BeAtHome();
            return;
        }
        mWalkMoveController.InitWay(Owner, path, test_Move, test_R);
        mHomeMoveController.InitWay(Owner, homeOut, test_Move, test_R, reverse: true);
        PlayAnimation(Action_Walk);
    }

    private void BeAtHome()
    {
        mBuildEntity = null;
        Owner.Position = mBornPos.Position;
        setState(States.State_Idle);
    }
}
