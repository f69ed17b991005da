namespace QorvModule.Movrin;

public interface IEscapeListener
{
    void OnEscape();
}

/// <summary>Hands the back key to the newest of its listeners, unless it is locked. Locks are counted.</summary>
public sealed class EscapeButtonHandler
{
    readonly List<IEscapeListener> listeners = [];
    int locks;

    EscapeButtonHandler() => Input.BackPressed += OnBackPressed;

    public static EscapeButtonHandler Instance => field ??= new();

    public void Push(IEscapeListener listener) => listeners.Add(listener);

    public void Remove(IEscapeListener listener) => listeners.Remove(listener);

    public void Lock() => locks++;

    public void Unlock() => locks = Math.Max(locks - 1, 0);

    void OnBackPressed()
    {
        if (locks == 0 && !SystemDialog.IsAnyOpen && listeners is [.., var newest])
        {
            newest.OnEscape();
        }
    }
}
