using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Engine;

/// <summary>Recipes for trees of objects, by name. A name may have folders ("widgets/Coin"); case does not matter.</summary>
public static class Templates
{
    static readonly Dictionary<string, (string Name, Func<object> Make)> recipes = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Names => recipes.Keys.Order(StringComparer.Ordinal);

    public static bool Has(string name) => recipes.ContainsKey(name);

    public static void Register(string name, Func<SceneObject> make) => recipes[name] = (name, make);

    /// <summary>Registers everything in the assembly that carries a <see cref="TemplateAttribute"/>.</summary>
    public static unsafe void RegisterAll(Assembly assembly)
    {
        // Asking every type and method for its marks would load them all: most of a tenth of a second, at every start.
        _ = assembly.TryGetRawMetadata(out var metadata, out var length);
        var module = assembly.ManifestModule;
        var reader = new MetadataReader(metadata, length);
        var marked = reader.CustomAttributes.Select(reader.GetCustomAttribute)
            .GroupBy(mark => mark.Constructor, mark => mark.Parent)
            .Where(marks => module.ResolveMethod(MetadataTokens.GetToken(marks.Key))!.DeclaringType == typeof(TemplateAttribute))
            .SelectMany(marks => marks)
            .Distinct();
        foreach (var parent in marked)
        {
            var member = module.ResolveMember(MetadataTokens.GetToken(parent))!;
            foreach (var mark in member.GetCustomAttributes<TemplateAttribute>())
            {
                if (!recipes.TryAdd(mark.Name, (mark.Name, () => Make(member))))
                {
                    throw new InvalidOperationException($"Two templates are named '{mark.Name}'.");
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

    static object Make(MemberInfo member) => member is Type type
        ? Activator.CreateInstance(type, nonPublic: true)!
        : ((MethodInfo)member).Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null)!;
}
