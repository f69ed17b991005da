namespace QuibBloom;

/// <summary>Binds a value to a label, and makes the text anew only when the value changes.</summary>
public sealed class TextWrap<T>(Label mesh)
{
    T? held;
    bool isWritten;
    customConverter? converter;

    public delegate string customConverter(T? value);

    public TextWrap(Label mesh, T initVal) : this(mesh) => Value = initVal;

    public T? Value
    {
        get => held;
        set
        {
            if (!isWritten || !EqualityComparer<T>.Default.Equals(held, value))
            {
                held = value;
                isWritten = true;
                mesh.From(converter == null ? value : (object)converter(value));
            }
        }
    }

    /// <summary>Takes effect with the next change of the value.</summary>
    public void SetCustomConverter(customConverter? conv) => converter = conv;
}

/// <summary>Sets a label from any value.</summary>
public static class TextMeshExt
{
    public static Label From(this Label mesh, object? val)
    {
        mesh.Text = val?.ToString() ?? "";
        return mesh;
    }
}
