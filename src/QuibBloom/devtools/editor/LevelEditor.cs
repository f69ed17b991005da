namespace QuibBloom;

/// <summary>The game, started into the level editor on the texts in a folder. A player's start never makes one.</summary>
public sealed class LevelEditor(string textRoot) : QuibBloomGame
{
    public override string FirstScene => Opening.SceneName;
    public override bool OpensWide => true;

    public override void SubsystemRegistration()
    {
        LevelFileManager.TextRoot = Path.TrimEndingDirectorySeparator(textRoot) + "/";
        Director.playMode = Director.PLAY_MODE.EDIT;
        base.SubsystemRegistration();
    }

    /// <summary>Starts what a play-test needs, without the title's terms and pauses.</summary>
    [Template(SceneName)]
    internal sealed class Opening : Component
    {
        public const string SceneName = "EditorOpening";

        protected override void Build() => Object.Add(new LoadingView());

        protected override void Start() => Open().Forget();

        async Task Open()
        {
            var pictures = Art.Preload(Art.Names);
            await Director.StartPlatform();
            if (!InstallCheck.HasLevels())
            {
                return;
            }

            Director.Initialize().Forget();
            await Frame.Until(() => Director.IsReadyToPlay && pictures.IsCompleted);
            AdManager.Instance.SkipInterstitial(float.MaxValue);
            Object.Destroy();
            Scene.ChangeTo(EditSceneHandler.SceneName);
        }
    }
}
