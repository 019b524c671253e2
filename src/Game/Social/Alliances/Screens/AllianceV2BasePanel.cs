namespace Shopvane;

/// <summary>A page of the alliances' window.</summary>
public abstract class AllianceV2BasePanel : Component
{
    [Runtime] public AllianceV2ManagerDialog Manager { get; set; }

    public bool Visible
    {
        get => Owner.Active;
        set => Owner.Active = value;
    }

    /// <summary>The key of the window's title while this page is open.</summary>
    public abstract string TitleKey { get; }

    /// <summary>Whether the page needs the whole window.</summary>
    public virtual bool HidesTabs => false;

    /// <summary>Shows what is known now, and asks the service for the rest.</summary>
    public virtual void Refresh() { }
}
