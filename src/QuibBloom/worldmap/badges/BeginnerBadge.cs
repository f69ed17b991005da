namespace QuibBloom;

/// <summary>Stands for whichever offer of the beginner's chain is open. It gives way to the weekend offer.</summary>
public sealed class BeginnerBadge() : BaseBadge(BadgeFace.Offer("bdg_offer"))
{
    public bool IsBeginnerAvailable => BeginnerBundle.Instance.IsOnStore;

    public bool IsSpecialAvailable => SpecialBundle.Instance.IsOnStore;

    public bool IsLimitedAvailable => LimitedBundle.Instance.IsOnStore;

    public override bool GetEnabled() =>
        !WeekendBundle.Instance.IsOnStore && (IsBeginnerAvailable || IsSpecialAvailable || IsLimitedAvailable);

    public override BadgePosition GetPosition() => BadgePosition.RIGHT;

    public override int GetPriority() => 5;

    public override void Refresh() => Face.Caption.Text =
        IsBeginnerAvailable ? "Only Once!"
        : IsSpecialAvailable ? "Special"
        : IsLimitedAvailable ? "Limited"
        : Face.Caption.Text;
}
