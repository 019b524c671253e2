namespace Shopvane;

/// <summary>Fills the label or sprite of its object from the game's language table.</summary>
public sealed class LanguageLocalization : Component
{
    public string Key = "";

    /// <summary>Whether to fill it as soon as it is made, before anything else can.</summary>
    public bool early;

    public override void Awake()
    {
        if (early)
            Init();
    }

    public override void Start()
    {
        if (!early)
            Init();
    }

    public void Init()
    {
        if (Key != "")
            UpdateMsg(Key);
    }

    /// <summary>Shows the text of a key. For a sprite, the text is the name of a picture, which may differ from language to language.</summary>
    public void UpdateMsg(string key)
    {
        var text = GameText.Of(key);
        if (Get<Label>() is { } label)
            label.Text = text;
        if (Get<Sprite>() is not { } sprite)
            return;
        if (WQUIManager.Instance != null && WQUIManager.Instance.GetAtlasForSpriteName(text) is { } atlas)
            sprite.AtlasName = atlas.AssetPath;
        sprite.SpriteName = text;
    }
}
