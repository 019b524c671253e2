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

    /// <summary>Of the window while the page is open.</summary>
    public abstract string TitleKey { get; }

    /// <summary>It needs the whole window.</summary>
    public virtual bool HidesTabs => false;

    /// <summary>Shows what is known now, and asks for the rest.</summary>
    public virtual void Refresh() { }
}
