namespace Shopvane;

/// <summary>Touches: a tap does what the animal wants, and one that looks for a mate can be carried to another.</summary>
public sealed partial class ZaziZazuAnimals
{
    private const float Lift = 20f;

    private bool isLifted;

    /// <summary>Whether a finger is carrying the animal.</summary>
    public bool isDraged { get; private set; }

    private bool IsUntouchable => IsBusy || parent.isVisitMode || parent.animalsMoodGroup.Disabled;

    [Callable]
    public void OnPress(bool isPressed)
    {
        if (!isPressed)
        {
            SetDown();
            if (!IsUntouchable)
                Release();
            isDraged = false;
            return;
        }
        if (IsUntouchable || state is not (ZaziZazuAnimalsState.idle or ZaziZazuAnimalsState.mood))
            return;
        if (state == ZaziZazuAnimalsState.idle)
            Kind.Speak();
        isLifted = true;
        BodyGroup.LocalPosition += new Vector3(0f, Lift, 0f);
    }

    /// <summary>Lets the animal follow the finger as far as the fence.</summary>
    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (IsUntouchable || state is ZaziZazuAnimalsState.hunger || Pointer.IsStill || Pointer.PlaceIn(Owner.Parent!) is not { } place
            || !ZaziZazu.IsInScreen(place))
            return;
        Owner.LocalPosition = place with { Z = Owner.LocalPosition.Z };
        isDraged = true;
    }

    [Callable]
    public void OnRandomClick()
    {
        if (!IsUntouchable)
            Release();
    }

    private void Release()
    {
        if (isDraged)
        {
            if (state == ZaziZazuAnimalsState.mood)
                Drop();
            return;
        }
        // During the lessons, animals can only be fed: in a window that opens now, the player could sell the one that the next lesson needs.
        if (parent._quest is not null && state != ZaziZazuAnimalsState.hunger)
            return;
        switch (state)
        {
            case ZaziZazuAnimalsState.hunger:
                OnHungerGroupClick();
                break;
            case ZaziZazuAnimalsState.hit:
                OnHitGroupClick();
                break;
            default:
                randomGroup.Active = false;
                ZaziZazu.ShowAnimalsInfoGroup(this);
                break;
        }
    }

    private void SetDown()
    {
        if (isLifted)
            BodyGroup.LocalPosition -= new Vector3(0f, Lift, 0f);
        isLifted = false;
    }

    /// <summary>Pairs the animal with the one it was dropped on, if that is of its family and looks for a mate, too.</summary>
    private void Drop()
    {
        if (Pointer.TouchCamera is not { } camera)
            return;
        var mate = Rays.All(camera.ScreenToRay(Pointer.Position), Owner.Layer.Mask)
            .Select(static hit => hit.Collider.Owner.Get<ZaziZazuAnimals>())
            .FirstOrDefault(other =>
                other is { state: ZaziZazuAnimalsState.mood, IsBusy: false }
                && other != this
                && ZaziZazuManager.IsSameZaziZazuAnimalsCategory(other.Kind, Kind));
        if (mate is null)
            return;
        if (parent.IsTeaching(ZaziZazuForceUseToolAction.Lesson))
            parent.BreedInLesson(this, mate);
        else if (zaziZazuAnimalObject.isLittleAnimal || mate.zaziZazuAnimalObject.isLittleAnimal)
            ToasterHelper.ShowInfoToaster(ZaziZazu.Text("TooYoung"));
        else if (ZaziZazuManager.Instance!.IsFull)
            ZaziZazu.OfferPlace();
        else
            parent.ShowAnimalsMoodGroup(this, mate);
    }
}
