namespace QorvPlatform.Tessar;

/// <summary>What a team operation answers in place of throwing.</summary>
public readonly struct DBResult(DBErrorCode error)
{
    public readonly DBErrorCode error = error;

    public override string ToString() => $"DBResult error:{error}";
}

/// <summary>A result whose data means something only after <see cref="DBErrorCode.None"/>.</summary>
public readonly struct DBResult<T>(DBErrorCode error, T data)
{
    public readonly DBErrorCode error = error;
    public readonly T data = data;

    public DBResult(T data) : this(DBErrorCode.None, data)
    {
    }

    public override string ToString() => new DBResult(error).ToString();
}

/// <inheritdoc cref="DBResult{T}"/>
public readonly struct DBResult<T1, T2>(DBErrorCode error, T1 data1, T2 data2)
{
    public readonly DBErrorCode error = error;
    public readonly T1 data1 = data1;
    public readonly T2 data2 = data2;

    public override string ToString() => new DBResult(error).ToString();
}
