using System.Reflection;

namespace Engine;

/// <summary>Recipes for trees of objects, by name. A name may have folders ("widgets/Coin"); case does not matter.</summary>
public static class Templates
{
    const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<string, (string Name, Func<object> Make)> recipes = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Names => recipes.Keys.Order(StringComparer.Ordinal);

    public static bool Has(string name) => recipes.ContainsKey(name);

    public static void Register(string name, Func<SceneObject> make) => recipes[name] = (name, make);

    /// <summary>Registers everything in the assembly that carries a <see cref="TemplateAttribute"/>.</summary>
    public static void RegisterAll(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            RegisterMarked(type, () => Activator.CreateInstance(type, nonPublic: true)!);
            foreach (var method in type.GetMethods(Statics))
            {
                if (method.ReturnType.IsClass)
                {
                    RegisterMarked(method, () => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null)!);
                }
            }
        }
    }

    /// <summary>A new tree that is not in the world yet, named like the last step of the template's name.</summary>
    public static SceneObject Build(string name)
    {
        if (!recipes.TryGetValue(name, out var recipe))
        {
            throw new KeyNotFoundException($"There is no template '{name}'.");
        }

        var made = recipe.Make();
        var shortName = Path.GetFileName(recipe.Name);
        var top = made as SceneObject ?? ((Component)made).ObjectNamed(shortName);
        top.Name = shortName;
        return top;
    }

    /// <summary>A new tree, awake under the parent or at the top of the world.</summary>
    public static SceneObject Create(string name, SceneObject? parent = null) => (parent ?? World.Root).Add(Build(name));

    static void RegisterMarked(MemberInfo member, Func<object> make)
    {
        if (!member.IsDefined(typeof(TemplateAttribute), inherit: false))
        {
            return;
        }

        foreach (var mark in member.GetCustomAttributes<TemplateAttribute>())
        {
            if (!recipes.TryAdd(mark.Name, (mark.Name, make)))
            {
                throw new InvalidOperationException($"Two templates are named '{mark.Name}'.");
            }
        }
    }
}
