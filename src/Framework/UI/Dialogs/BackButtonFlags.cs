namespace Shopvane;

/// <summary>What may still happen after a press of the back key. The first two can be switched off, but not on again.</summary>
public class BackButtonFlags
{
    private bool backButtonEnabled = true;
    private bool closeDialogInEngine = true;

    /// <summary>Whether the game reacts to the key at all.</summary>
    public bool BackButtonEnabled
    {
        get => backButtonEnabled;
        set => backButtonEnabled &= value;
    }

    /// <summary>Whether the game closes the newest dialog, so that the dialog's own code needn't do it.</summary>
    public bool CloseDialogInEngine
    {
        get => closeDialogInEngine;
        set => closeDialogInEngine &= value;
    }

    /// <summary>Whether the press has dismissed something. If not, the key also does what it does without a dialog.</summary>
    public bool ReportDialogDismissed { get; set; } = true;
}
