namespace QuibBloom;

/// <summary>Makes widgets by their handler's type.</summary>
public static class Widget
{
    /// <summary>A new copy of the template "widgets/" + the class name without "Handler"; null when there is none.</summary>
    public static T? Create<T>(SceneObject? parent = null) where T : class
    {
        var template = "widgets/" + typeof(T).Name.Replace("Handler", "");
        if (!Templates.Has(template))
        {
            Debugger.Error($"The widget template '{template}' does not exist.");
            return null;
        }

        return Templates.Create(template, parent).Get<T>();
    }
}
