using System.Globalization;

namespace Shopvane;

/// <summary>What friends read about the player: name, city, birthday and a few words. From here the player also changes face and clothes.</summary>
public class RoleInfoEditor : Component
{
    private const int FirstYear = 1000;
    private const float ShakeWidth = 6f, ToastSeconds = 1.5f;

    public TextField nameInput, cityInput, signInput;

    /// <summary>Year, month and day.</summary>
    public TextField[] birthdayInput = [];

    /// <summary>How many letters of the few words are used, and how many there may be.</summary>
    public Label sign_zishu_label;

    /// <summary>The star sign that fits the birthday as it is typed in.</summary>
    public Label signLabel;

    public Label levelLabel, idLabel, praiseLabel;
    public SceneObject btnRandomName;

    /// <summary>The mark at the way to the photos, shown while there are new ones.</summary>
    public SceneObject newPhotos;

    /// <summary>The player's name when the dialog opened; empty if none was chosen yet.</summary>
    private string ownName = "";

    /// <summary>Called when everything has been saved.</summary>
    public static Action? PlayerBaseinfoComplete { get; set; }

    /// <summary>The birthday as it is typed in; null if there is no such day, or its year is still to come.</summary>
    private DateTime? Birthday =>
        birthdayInput.Select(NumberIn).ToArray() is [var year, var month, var day]
        && year >= FirstYear && year <= Clock.LocalNow.Year && month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(year, month)
            ? new DateTime(year, month, day) : null;

    public override void Start()
    {
        nameInput.Text = ownName = Prefs.GetInt(GameRegister.PLAYERKEY_HADNAMEED) != 0 ? GameRegister.getPlayerName() : "";
        nameInput.hint.Write(GameRegister.getPlayerName());
        cityInput.Text = GameRegister.PlayerCity;
        foreach (var (input, part) in birthdayInput.Zip(GameRegister.PlayerBirthday.Split('-')))
            input.Text = part;
        signInput.Text = GameRegister.PlayerStrSign;
        btnRandomName.Active = GiveNameDialog.CanBeNamed;
        levelLabel.Text = WQLevelManager.CurLevel.ToString(CultureInfo.CurrentCulture);
        idLabel.Text = GameText.Of("profile_number", SocialNet.UserID);
        praiseLabel.Text = SuperMarketMgr.Instance.mPrise.ToString("N0", CultureInfo.CurrentCulture);
        newPhotos.Active = MarketIconManager.GetIconRedPointTipNums() > 0;
        // The mark on the player's picture has led here, and has done its work.
        MarketIconManager.RaiseIconUsed();
    }

    public override void Update()
    {
        sign_zishu_label.Text = $"{signInput.Text.Length}/{signInput.maxLetters}";
        signLabel.Text = Birthday is { } day ? MarketSkillPanel.GetConstellByBirthday(day.Month, day.Day) : "";
    }

    [Callable]
    public void OnRandomName() => nameInput.Text = NameManager.Instance?.getRandomName((int)GameRegister.PlayerSex) ?? "";

    [Callable]
    public void OnPhoto()
    {
        newPhotos.Active = false;
        IconManager.OpenRegisterDialog(35);
    }

    [Callable]
    public static void OnClothes() => WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();

    /// <summary>Saves everything, or nothing if any field is wrong.</summary>
    [Callable]
    public void Save()
    {
        var isRenamed = nameInput.Text != ownName;
        if (isRenamed && NameManager.Instance?.checkRightful(nameInput.Text) is { } problem)
            Refuse(problem, nameInput);
        else if (cityInput.Text.Length == 0)
            Refuse(GameText.Of("InvalidInputCity"), cityInput);
        else if (Birthday is null)
            Refuse(GameText.Of("InvalidInputBirthday"), birthdayInput);
        else
        {
            if (isRenamed)
                GameRegister.Rename(nameInput.Text);
            GameRegister.PlayerCity = cityInput.Text;
            GameRegister.PlayerBirthday = string.Join('-', birthdayInput.Select(static input => input.Text));
            GameRegister.PlayerStrSign = NameManager.Instance?.ReplaceDisallowStrs(signInput.Text) ?? signInput.Text;
            PlayerBaseinfoComplete?.Invoke();
            CloseEditor();
        }
    }

    [Callable]
    public void CloseEditor()
    {
        SceneObject.FindFirst<MarketSkillPanel>()?.InitPlayerInfomation();
        WQUIManager.CloseDialog(Owner);
    }

    private static int NumberIn(TextField input) =>
        int.TryParse(input.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Says what is wrong. What was typed stays, so that the player can correct it.</summary>
    private static void Refuse(string reason, params TextField[] wrong)
    {
        MarketTools.ShowMarketToaster(reason, ToastSeconds);
        foreach (var field in wrong)
            Shake(field.Owner);
    }

    private static void Shake(SceneObject field)
    {
        var x = field.LocalPosition.X;
        Tween.Value(static () => 0f, Swing, 1f, 0.3f, field).InRealTime();

        void Swing(float t) =>
            field.LocalPosition = field.LocalPosition with { X = x + ShakeWidth * (1f - t) * MathF.Sin(t * MathF.Tau * 2f) };
    }
}
