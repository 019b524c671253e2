/*
 * A component that notes each lifecycle step in a static list shared by all its instances, so a
 * test can see the order across several objects.
 */
namespace Shopvane.Tests;

/// <summary>Writes each of its steps into one list.</summary>
public class Recorder : Component
{
    public string Tag = "";
    /// <summary>
    /// Partner and Words are there to be copied: one is a reference to an object, the other a list.
    /// </summary>
    public SceneObject? Partner;
    public List<string>? Words;

    [Runtime]
    public static readonly List<string> Steps = [];

    [Runtime]
    public Action<Recorder, string>? On;

    public override void Attached() => Note("Attached");

    public override void Awake() => Note("Awake");

    public override void OnEnable() => Note("OnEnable");

    public override void Start() => Note("Start");

    public override void FixedUpdate() => Note("FixedUpdate");

    public override void Update() => Note("Update");

    public override void LateUpdate() => Note("LateUpdate");

    public override void OnDisable() => Note("OnDisable");

    public override void OnDestroy() => Note("OnDestroy");

    public override void OnApplicationPause(bool paused) => Note("Pause");

    public override void OnApplicationQuit() => Note("Quit");

    [Callable]
    public void Say(string word) => Note(word);

    public void Unmarked() => Note("Unmarked");

    private void Note(string step)
    {
        // The step is noted before On runs, so it stays in the list even if On throws. On gets the
        // bare name, without the tag.
        Steps.Add(Tag + step);
        On?.Invoke(this, step);
    }
}
