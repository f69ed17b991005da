using System.Runtime.CompilerServices;

namespace QorvPlatform.Strevik;

/// <summary>A list of the service, ranked: the higher score first, equal ones by name, and no place shared.</summary>
public abstract class StrevikItemDataCollection<T> : IEnumerable where T : StrevikItemData, new()
{
    protected StrevikItemDataCollection(IResponseItemData?[]? responseItemDatas) => Update(responseItemDatas);

    /// <summary>Null when the service gave no list. The next update empties this very object.</summary>
    public List<T>? Datas { get; private set; }

    /// <summary>The player's own row, or that of their team.</summary>
    public T? MyItemData { get; private set; }

    public bool HasData => Datas != null;

    public bool HasRank => MyItemData != null;

    public void Update(IResponseItemData?[]? responseItemDatas)
    {
        Reset();
        Datas = responseItemDatas?.OfType<IResponseItemData>()
            .OrderByDescending(DataToOrder)
            .ThenBy(DataToName, StringComparer.CurrentCulture)
            .Select(MakeRow)
            .ToList();
        MyItemData = Datas?.FindLast(IsMine);
    }

    public void Reset()
    {
        Datas?.Clear();
        MyItemData = null;
    }

    public virtual IEnumerator GetEnumerator() => new CustomEnumerator(Datas ?? []);

    protected abstract int DataToOrder(IResponseItemData? data);

    protected abstract string? DataToName(IResponseItemData? data);

    protected abstract bool IsMine(T? row);

    /// <summary>Null, after an assertion in the caller's name, for nothing or for something of another kind.</summary>
    protected TKind? Cast<TKind>(object? data, [CallerMemberName] string caller = "") where TKind : class
    {
        if (data is not TKind)
        {
            Debugger.Assert(false, $"{GetType().Name} :: {caller} : {(data == null ? "data is null" : "castedData is null")}");
        }

        return data as TKind;
    }

    static T MakeRow(IResponseItemData record, int index)
    {
        var row = new T();
        row.SetData(record, index + 1);
        return row;
    }

    public sealed class CustomEnumerator(List<T> datas) : IEnumerator
    {
        int position = -1;

        public object Current => datas.ElementAtOrDefault(position) ?? throw new InvalidOperationException("Not on a row.");

        public bool MoveNext() => ++position < datas.Count;

        public void Reset() => position = -1;

        public IEnumerator getEnumerator() => this;
    }
}
