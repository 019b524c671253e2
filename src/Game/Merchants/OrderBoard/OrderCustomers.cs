namespace Shopvane;

/// <summary>The people who wait beside the truck for what they ordered. Those who got it stay to say thanks.</summary>
public class OrderCustomers : Component
{
    private const float MostBetween = 62f;

    public float width;
    public TruckSpeech speech;

    private readonly HashSet<OrderCustomer> served = [];
    private IReadOnlyList<OrderCustomer>? all;

    private IReadOnlyList<OrderCustomer> All => all ??= Owner.GetAllInChildren<OrderCustomer>(includeInactive: true);

    public OrderCustomer Of(string item) => All.FirstOrDefault(one => one.wants.Contains(item)) ?? All[0];

    /// <param name="items">The ids of the goods that are ordered now.</param>
    public void Gather(IEnumerable<string> items)
    {
        var wanted = items.Select(Of).ToHashSet();
        var here = All.Where(one => wanted.Contains(one) || served.Contains(one)).ToList();
        var between = MathF.Min(MostBetween, width / Math.Max(1, here.Count - 1));
        foreach (var one in All)
            one.Owner.Active = here.Contains(one);
        foreach (var (i, one) in here.Index())
            one.Owner.LocalPosition = new Vector3((i - (here.Count - 1) / 2f) * between, 0f, i * -0.01f);
    }

    public void Thank(string item)
    {
        var customer = Of(item);
        served.Add(customer);
        customer.Get<Animation>()?.CrossFade("cheer");
        speech.Say(customer.Owner, customer.Name, customer.Thanks);
    }
}
