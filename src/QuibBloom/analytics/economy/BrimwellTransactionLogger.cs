namespace QuibBloom;

/// <summary>Not available yet: the economy records that belong to one transaction. Nothing is sent.</summary>
public sealed class BrimwellTransactionLogger
{
    public void SendLog(BrimwellStatus status, string where, string itemId, int count, double totalPrice, int totalCount)
    {
    }
}
