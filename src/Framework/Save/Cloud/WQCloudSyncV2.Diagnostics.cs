namespace Shopvane;

public partial class WQCloudSyncV2
{
    private const int BufferLength = 20;

    // The latest codes, oldest first.
    private readonly string?[] diagnosticBuffer = new string?[BufferLength];
    private int diagnosticCodesAddedThisSession;

    /// <summary>The latest codes, separated by spaces. They are kept in the saved game.</summary>
    public string? DiagnosticBufferData
    {
        get => string.Join(' ', diagnosticBuffer);
        set
        {
            // Codes of this session stay, and the restored ones go before them.
            var parts = value?.Split(' ') ?? [];
            var place = BufferLength - diagnosticCodesAddedThisSession - 1;
            for (var i = parts.Length - 1; i > 0 && place > 0; i--, place--)
                diagnosticBuffer[place] = parts[i];
        }
    }

    public void AppendDiagnosticCode(string code)
    {
        if (code.Contains(' '))
            throw new ArgumentException("Diagnostic codes cannot contain whitespace.");
        Array.Copy(diagnosticBuffer, 1, diagnosticBuffer, 0, BufferLength - 1);
        diagnosticBuffer[^1] = code;
        diagnosticCodesAddedThisSession = Math.Min(diagnosticCodesAddedThisSession + 1, BufferLength);
        WQGameManager.RequestSaveUserBlob();
    }
}
