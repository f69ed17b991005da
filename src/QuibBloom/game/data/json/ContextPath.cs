using System.Globalization;

namespace QuibBloom;

/// <summary>Path keys: the member names and array positions that lead from a root to a holder, joined with dots.</summary>
static class ContextPath
{
    public static string Join(string path, string step) => path.Length == 0 ? step : path + "." + step;

    public static string Join(string path, int position) => Join(path, position.ToString(CultureInfo.InvariantCulture));

    /// <summary>Gives every holder within <paramref name="value"/> its path as its key.</summary>
    public static void AssignKeys(object? value, string path = "", int depth = 0)
    {
        // Past the limit lies a cycle, which the writer reports.
        if (value is null or string || value.GetType().IsValueType || depth > JsonSettings.MaxDepth)
        {
            return;
        }

        if (value is ContextHolder holder)
        {
            holder.key = path;
        }

        if (value is IEnumerable elements)
        {
            var position = 0;
            foreach (var element in elements)
            {
                var elementPath = element is ContextHolder { ArrayKey: { } name } ? Join(path, name) : Join(path, position);
                AssignKeys(element, elementPath, depth + 1);
                position++;
            }

            return;
        }

        foreach (var member in JsonSettings.Compact.GetTypeInfo(value.GetType()).Properties)
        {
            AssignKeys(member.Get?.Invoke(value), Join(path, member.Name), depth + 1);
        }
    }
}
