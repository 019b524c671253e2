namespace Shopvane;

/// <summary>
/// The strip below a workshop: the running job with its time and the price of finishing it, what
/// waits behind it, and the next place for sale.
/// </summary>
public class WorkshopQueue : Component
{
    private const float PreviewAlpha = 0.6f;

    /// <summary>The places for jobs that wait, in their order. Those that the player doesn't own are hidden.</summary>
    public WorkshopQueueSlot[] _waitingJobsSlots = [];

    /// <summary>The place of the running job, and what is only shown along with it.</summary>
    public WorkshopQueueSlot? _mainCell;

    public SceneObject? _running;

    /// <summary>Says what to do while nothing is made.</summary>
    public SceneObject? _idle;

    public Slider? _progress;
    public Label? _lblTimer, _lblAccelerateCost;
    public WQButtonCallDelegate? _btnAccelerate;

    /// <summary>Sells the next place. It stands where that place will be.</summary>
    public WQButtonCallDelegate? _btnAddSlotDeleg;

    public Label? _lblQueueSlotCost;

    private WorkshopCollect? _workshopCollect;
    private CraftingDialog? _dialog;
    private (CraftingJob? Job, int Waiting, int Slots, string? Preview) shown = (null, -1, 0, null);
    private long shownSeconds = -1;

    /// <summary>The job that the player last wanted to end for gems.</summary>
    private CraftingJob? rushed;

    /// <summary>Raised to show the tutorial's arrow at the price, or to take it away.</summary>
    public static event Action<bool>? FastCraftArrow;

    public void Setup(WorkshopCollect workshopCollect, CraftingDialog dialog)
    {
        (_workshopCollect, _dialog) = (workshopCollect, dialog);
        if (_btnAddSlotDeleg != null)
            _btnAddSlotDeleg.OnActivateMethod = workshopCollect.BuyQueueSlot;
        if (_btnAccelerate != null)
            _btnAccelerate.OnActivateMethod = _ => FinishNow();
        Update();
    }

    public override void Update()
    {
        if (_workshopCollect == null || _dialog == null)
            return;
        var job = CraftingManager.Instance?.GetJobByName(_workshopCollect.GetId());
        var now = (job, _workshopCollect.WaitingJobCount, _workshopCollect.WaitingQueueSlots, _dialog.IsHolding ? _dialog.SelectedItem : null);
        if (now != shown)
        {
            if (job != shown.Job)
                shownSeconds = -1;
            // The same button now ends the next job.
            if (job is not null && shown.Job is not null && job != shown.Job && _btnAccelerate != null)
                Pointer.NoteNews(_btnAccelerate.Owner, isSure: shown.Job != rushed);
            if (job is not null && job != shown.Job && CraftingDialog.IsLessonActive)
                FastCraftArrow?.Invoke(true);
            shown = now;
            ShowSlots();
        }
        if (job is not null)
            ShowTime(job);
    }

    /// <summary>Lets the button for the next place bounce, as the queue is full.</summary>
    public void PointToNextSlot()
    {
        if (_btnAddSlotDeleg == null || !_btnAddSlotDeleg.Owner.Active)
            return;
        var button = _btnAddSlotDeleg.Owner;
        new Sequence(button).Append(Tween.Scale(button, new Vector3(1.2f), 0.12f)).Append(Tween.Scale(button, Vector3.One, 0.3f).With(Ease.OutBack));
    }

    private void FinishNow()
    {
        FastCraftArrow?.Invoke(false);
        rushed = shown.Job;
        _workshopCollect.Alive()?.FinishNow();
    }

    private void ShowSlots()
    {
        var (job, _, owned, preview) = shown;
        _running.Show(job is not null);
        _idle.Show(job is null);
        var product = job?.RewardName ?? preview;
        _mainCell.Alive()?.Show(IconOf(product), job?.RewardCount ?? _dialog!.GetAmount(), job is null ? PreviewAlpha : 1f, product is not null);
        var waiting = _workshopCollect!.WaitingJobQueue;
        for (var i = 0; i < _waitingJobsSlots.Length; i++)
        {
            var slot = _waitingJobsSlots[i];
            slot.Owner.Active = i < owned;
            var isNext = job is not null && i == waiting.Count && preview is not null;
            var (item, count) = i < waiting.Count ? (waiting[i].RewardName, waiting[i].RewardCount) : (isNext ? preview : null, _dialog!.GetAmount());
            slot.Show(IconOf(item), count, isNext ? PreviewAlpha : 1f, isNext);
        }
        if (_btnAddSlotDeleg == null)
            return;
        _btnAddSlotDeleg.Owner.Active = owned < _waitingJobsSlots.Length;
        if (owned < _waitingJobsSlots.Length)
            _btnAddSlotDeleg.Owner.Position = _waitingJobsSlots[owned].Owner.Position;
        _lblQueueSlotCost.Write($"{_workshopCollect.QueueSlotCost}");
    }

    private void ShowTime(CraftingJob job)
    {
        if (_progress != null)
            _progress.Value = Math.Clamp(1f - job.RemainingTimeInSecondsFloat / Math.Max(1, job.DurationInSeconds), 0f, 1f);
        if (job.RemainingTimeInSeconds == shownSeconds)
            return;
        shownSeconds = job.RemainingTimeInSeconds;
        _lblTimer.Write($"{shownSeconds / 3600:00}:{shownSeconds / 60 % 60:00}:{shownSeconds % 60:00}");
        _lblAccelerateCost.Write($"{_workshopCollect!.PriceToFinish}");
    }

    private static string? IconOf(string? item) => ItemManager.Instance?.GetItem(item)?.icon;
}
