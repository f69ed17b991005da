namespace Engine;

/// <summary>The tree of everything that exists, and the scene that fills it.</summary>
public static class World
{
    static readonly List<Component> running = [];
    static readonly List<(SceneObject Victim, double When)> doomed = [];
    static readonly HashSet<SceneObject> kept = [];

    public static SceneObject Root { get; } = new RootObject();

    public static string SceneName { get; private set; } = "";

    public static T Add<T>(T top) where T : SceneObject => Root.Add(top);

    /// <summary>Puts the object at the top of the tree, where it survives <see cref="LoadScene"/>.</summary>
    public static T Keep<T>(T top) where T : SceneObject
    {
        kept.Add(top);
        top.SetParent(Root, keepWorldPlacement: top.Parent != null);
        return top;
    }

    /// <summary>Destroys all that is not kept and creates the template of that name in its place.</summary>
    public static SceneObject LoadScene(string template)
    {
        kept.RemoveWhere(top => top.IsDestroyed);
        foreach (var top in Root.Children)
        {
            if (!kept.Contains(top))
            {
                top.Destroy();
            }
        }

        SceneName = template;
        return Templates.Create(template);
    }

    /// <summary>The first active component or object of the type.</summary>
    public static T? Find<T>() where T : class => Root.GetInChildren<T>();

    /// <summary>The first active object of the name.</summary>
    public static SceneObject? Find(string name) => Root.Tree().FirstOrDefault(node => node.Name == name);

    internal static void Enlist(Component component)
    {
        if (!component.IsListed)
        {
            component.IsListed = true;
            running.Add(component);
        }
    }

    internal static void Doom(SceneObject victim, float seconds) => doomed.Add((victim, Time.Now + seconds));

    internal static void Update()
    {
        running.RemoveAll(static component => !(component.IsListed = component.IsRunning));
        for (var i = 0; i < running.Count; i++)
        {
            running[i].RunStart();
        }

        for (var i = 0; i < running.Count; i++)
        {
            running[i].RunUpdate();
        }
    }

    internal static void LateUpdate()
    {
        for (var i = 0; i < running.Count; i++)
        {
            running[i].RunLateUpdate();
        }
    }

    internal static void DestroyDoomed()
    {
        for (var i = 0; i < doomed.Count; i++)
        {
            if (doomed[i].When <= Time.Now)
            {
                doomed[i].Victim.Destroy();
            }
        }

        doomed.RemoveAll(static entry => entry.Victim.IsDestroyed);
    }

    sealed class RootObject : SceneObject
    {
        public RootObject() : base("World") => ActiveInHierarchy = true;
    }
}
