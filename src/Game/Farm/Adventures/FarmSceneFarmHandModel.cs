namespace Shopvane;

/// <summary>Lets the player drag a hero's figure upwards out of its card, and set it down on a pedestal. Dragging sideways scrolls the list.</summary>
public class FarmSceneFarmHandModel : Component
{
    private enum State
    {
        HIDDEN = 0,
        SCROLLING = 1,
        DRAGGING = 2,
        ATTACHING = 3,
        ATTACHED = 4,
        RETURNING = 5,
    }

    private const float Quickness = 15f, Near = 2f;

    /// <summary>In front of everything else in the window.</summary>
    private const float DragDepth = -150f;

    /// <summary>How far above its feet the finger holds a figure.</summary>
    private const float HeightOfFinger = 60f;

    public float DragScale = 2.2f, AttachScale = 2f;

    private FarmSceneFarmHandCell cell = null!;
    private FarmSceneSlots slots = null!;
    private SceneObject? container, attachPoint;
    private State state;

    public string HeroId => cell.HeroId;

    /// <summary>Where the figure's feet are now.</summary>
    public Vector3 Place => container == null ? Owner.Position : container.Position;

    private SceneObject Window => GetInParents<WQDialog>()!.Owner;

    public void Setup(FarmSceneFarmHandCell heroCell, FarmSceneSlots farmHandSlots)
    {
        cell = heroCell;
        slots = farmHandSlots;
        state = State.HIDDEN;
        attachPoint = null;
        Free();
    }

    public override void OnDestroy() => Free();

    [Callable]
    public void OnPress(bool pressed)
    {
        if (state is State.HIDDEN or State.SCROLLING)
            GetInParents<DraggablePanel>()?.OnPress(pressed);
        if (pressed)
            return;
        if (state == State.SCROLLING)
            state = State.HIDDEN;
        else if (state == State.DRAGGING)
            slots.Drop(this);
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (Pointer.IsStill)
            return;
        if (state == State.HIDDEN)
            state = cell.IsFree && delta.Y > 0f && 3f * delta.Y > MathF.Abs(delta.X) ? State.DRAGGING : State.SCROLLING;
        if (state == State.SCROLLING)
        {
            GetInParents<DraggablePanel>()?.OnDrag(delta);
            return;
        }
        state = State.DRAGGING;
        Pointer.TakeDrag();
        LiftOut();
        container!.SetParent(Window);
        if (Pointer.PlaceIn(Window) is { } place)
            container.LocalPosition = new Vector3(place.X, place.Y - HeightOfFinger, DragDepth);
    }

    [Callable]
    public void OnClick()
    {
        if (!cell.IsFree)
        {
            cell.TellWhy();
            return;
        }
        slots.Toggle(this);
        // A double click must not call the hero back.
        Pointer.NoteChange();
    }

    public void Attach(SceneObject pedestal)
    {
        if (attachPoint == pedestal && state is State.ATTACHING or State.ATTACHED)
            return;
        LiftOut();
        (state, attachPoint) = (State.ATTACHING, pedestal);
        cell.SetHeroDrop(true);
    }

    public void ReturnToList()
    {
        if (container == null)
            return;
        container.SetParent(Window);
        (state, attachPoint) = (State.RETURNING, null);
        cell.SetHeroDrop(false);
    }

    /// <summary>Moves the figure to its pedestal, or back to its card.</summary>
    public override void Update()
    {
        if (container == null)
            return;
        var size = state == State.DRAGGING ? DragScale : AttachScale;
        var part = Maths.PartGone(Quickness, Clock.UnscaledDelta);
        if (state is State.DRAGGING or State.ATTACHED)
        {
            container.LocalScale = Vector3.Lerp(container.LocalScale, new Vector3(size, size, 1f), part);
            return;
        }
        var goal = Window.ToLocal(state == State.RETURNING || attachPoint == null ? Owner.Position : attachPoint.Position) with { Z = DragDepth };
        container.LocalPosition = Vector3.Lerp(container.LocalPosition, goal, part);
        if (Vector3.Distance(container.LocalPosition, goal) > Near)
            return;
        if (state == State.RETURNING)
        {
            state = State.HIDDEN;
            Free();
            return;
        }
        state = State.ATTACHED;
        container.SetParent(attachPoint);
        container.LocalPosition = new Vector3(0f, 0f, -5f);
        container.GetInChildren<HeroUIBehavior>()?.Setup(FarmHandAnim.IDLE, [], FarmHandAnim.WAVE);
        container.GetInChildren<Figure>()?.Animation.CrossFade("celebrate");
    }

    private void LiftOut()
    {
        if (container != null)
            return;
        container = new SceneObject("ModelContainer", Window) { Layer = Owner.Layer, Position = Owner.Position };
        container.LocalPosition = container.LocalPosition with { Z = DragDepth };
        container.LocalScale = new Vector3(AttachScale, AttachScale, 1f);
        cell.AddFigure(container);
        var body = container.Add<BoxCollider>();
        (body.size, body.center) = (new Vector3(44f, 84f, 0f), new Vector3(0f, 42f, 0f));
        var touches = UIHelper.ForwardEvents(container, Owner);
        touches.press = touches.drag = touches.click = true;
    }

    private void Free()
    {
        if (container != null)
            Destroy(container);
        container = null;
    }
}
