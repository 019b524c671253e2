namespace QX.Vdk;

/// <summary>A player who is signed in at our services. The game plays offline so far.</summary>
public class QXUsersession;
