namespace Shopvane;

/// <summary>Lets the companions whom the player has won stroll about the farm.</summary>
public class PetWalkManager : Component
{
    /// <summary>How far companions walk at once, in world units: at most and at least.</summary>
    public float maxDistance = 1000f, minDistance = 500f;

    /// <summary>How fast they walk and turn.</summary>
    public float speedM = 50f, speedR = 10f;

    /// <summary>How far companions may be from this object's place, to each side and to the front and back.</summary>
    public Vector2 room = new(200f, 120f);

    private readonly Dictionary<int, Pet> petList = [];
    private readonly Dictionary<int, SceneObject> petObjs = [];

    public static PetWalkManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        if (WQGameManager.VisitMode)
            return;
        PetManager.PayPetHandler += updatePet;
        WQGameManager.VisitModeChanged += ShowAtHome;
        Routines.Run(Owner, initFriHero());
    }

    public override void OnDestroy()
    {
        PetManager.PayPetHandler -= updatePet;
        WQGameManager.VisitModeChanged -= ShowAtHome;
    }

    public static bool IsHome(Vector3 place) =>
        Instance is { } home && Vector3.Abs(place - home.Owner.Position) is var way && way.X <= home.room.X && way.Z <= home.room.Y;

    public void updatePet(int kind, Pet? pet)
    {
        if (pet is not null && kind == PetManager.Won)
            addPet(pet);
        else if (pet is not null && kind == PetManager.Leaves)
            destoryPet(pet.id);
    }

    /// <summary>Adds a companion, unless the same figure is on the farm already, as the truck's driver is.</summary>
    public void addPet(Pet pet)
    {
        if (Owner.Root.GetAllInChildren<HerosTouch>(includeInactive: true).Exists(known => (int)known.character == pet.id))
            return;
        if (petList.TryAdd(pet.id, pet) && Assets.Load<SceneObject>(pet.modelVisual ?? "") is { } model)
            setModel(Instantiate(model, Owner), pet);
    }

    public void destoryPet(int id)
    {
        petList.Remove(id);
        if (petObjs.Remove(id, out var walking))
            Destroy(walking);
    }

    private void setModel(SceneObject walking, Pet pet)
    {
        walking.Name = pet.name ?? "";
        walking.Add<WalkPet>().Init(pet, maxDistance, minDistance, speedM, speedR);
        petObjs[pet.id] = walking;
    }

    private IEnumerator initFriHero()
    {
        while (WalkableAreaController.Instance is not { IsReady: true })
            yield return null;
        foreach (var pet in PetManager.allPetList.Values)
            if (!pet.IsLock)
                addPet(pet);
    }

    /// <summary>Hides the companions on other farms.</summary>
    private void ShowAtHome(bool isVisit)
    {
        foreach (var walking in petObjs.Values)
            walking.Active = !isVisit;
    }
}
