namespace Shopvane;

/// <summary>A builder gets off the truck ("xc", or "all" of them) or walks to the barn ("zl").</summary>
public class IntroduceBuildingHero(WQProtoAction data) : WQProtoActionController(data)
{
    private string Character => Data.param1 ?? "";

    public override void Start()
    {
        if (BuildingHeroController.Instance.Alive() is not { } builders)
            return;
        _hasStarted = true;
        switch (Data.param2)
        {
            case "xc":
                builders.StartBornLetOff(Character);
                break;
            case "zl":
                builders.StartBornWalkTo(Character);
                break;
            case "all":
                builders.StartBornLetOff("tobo_da");
                builders.StartBornLetOff("tobo_er");
                break;
        }
    }

    public override void Update() => _isComplete |= BuildingHeroController.Instance.Alive() is not { } builders || Data.param2 switch
    {
        "xc" => builders.isHeroCarLetOff(Character),
        "zl" => builders.isHeroWalkEnd(Character),
        _ => true,
    };
}
