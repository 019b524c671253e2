namespace Shopvane;

/// <summary>What one press of the back key may still do. The first two stay off once anybody switched them off.</summary>
public class BackButtonFlags
{
    private bool backButtonEnabled = true;
    private bool closeDialogInEngine = true;

    /// <summary>The game reacts to the key at all.</summary>
    public bool BackButtonEnabled
    {
        get => backButtonEnabled;
        set => backButtonEnabled &= value;
    }

    /// <summary>The newest dialog is closed for the dialog's own code.</summary>
    public bool CloseDialogInEngine
    {
        get => closeDialogInEngine;
        set => closeDialogInEngine &= value;
    }

    /// <summary>The key is used up by the dialog.</summary>
    public bool ReportDialogDismissed { get; set; } = true;
}
