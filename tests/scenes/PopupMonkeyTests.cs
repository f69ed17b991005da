/*
 * Plays random operations on the popup stack of Scene and compares the result with a model kept by
 * Monkey. Each opening is a Request, passed as the popup's parameter, so that MonkeyPopup can
 * report its callbacks to the Monkey that asked for it. Those callbacks check the order of events
 * and sometimes act again, which nests operations inside one another. Between frames, Check
 * compares the whole model with Scene and the world. At the end everything is closed and each
 * request must have been answered exactly once.
 */
namespace Tests;

public class PopupMonkeyTests
{
    /// <summary>
    /// The seed fixes the sequence of random draws, so a failing run can be repeated. Only the
    /// second run changes scenes.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void TenThousandRandomOperationsLeaveTheStackRight(int seed, bool changesScenes) => Fresh.Run(host =>
    {
        Probes.Start(host);
        Probes.Register<MonkeyPopup>(Monkey.Names);
        var monkey = new Monkey(host, new Random(seed), changesScenes);

        for (var operation = 0; operation < 10_000; operation++)
        {
            monkey.Play();
        }

        monkey.CloseEverything();

        Assert.False(ScreenLock.IsLock);
        Assert.Equal(Scene.currentScene!.Name, Probes.Tappable);
        // Guards against a run that proves little: at least 1000 requests must have become popups.
        Assert.InRange(monkey.Requests.Count(request => request.Popup != null), 1000, int.MaxValue);
        Assert.All(monkey.Requests, request => Assert.Equal(1, request.Answers));
        // A request may go without a popup only when a scene change drops it, so without scene
        // changes all of them must have been shown.
        Assert.Equal(changesScenes, monkey.Requests.Exists(request => request.Popup == null));
    });

    sealed class Request(Monkey monkey, string name)
    {
        public Monkey Monkey => monkey;
        public string Name => name;
        /// <summary>
        /// The popup on top when this one was queued. Null for a popup shown directly or queued on
        /// an empty stack.
        /// </summary>
        public Request? Behind { get; init; }
        public SceneObject? Scene { get; init; }
        public MonkeyPopup? Popup { get; set; }
        /// <summary>
        /// Stays null until a close is accepted. A popup that a scene change takes away is
        /// therefore expected to answer null.
        /// </summary>
        public object? Result { get; set; }
        public int Answers { get; set; }
    }

    sealed class MonkeyPopup : Popup
    {
        Request request = null!;

        /// <summary>
        /// The position in Names is cast to the kind, so "Clear" gives (PopupKind)1. Reordering
        /// Names changes the kinds.
        /// </summary>
        public override PopupKind Kind => (PopupKind)Array.IndexOf(Monkey.Names, Object.Name);

        public override void OnEnterPopup(object param)
        {
            // Must be set before Entered, which may act at once and make this popup leave.
            request = (Request)param;
            request.Monkey.Entered(request, this);
        }

        public override void OnLeavePopup() => request.Monkey.Leaving(request);

        public override void OnDidEnterPopup() => request.Monkey.PerhapsAct();

        public override void OnEscape() => request.Monkey.Escaped(request);
    }

    /// <summary>Keeps its own stack from the popups' calls. A check that fails inside one is an error line.</summary>
    sealed class Monkey(HeadlessHost host, Random random, bool changesScenes)
    {
        public static readonly string[] Names = ["Large", "Clear", "PassThrough"];

        /// <summary>
        /// Popups that have entered and not yet answered, from bottom to top. A closed popup stays
        /// in here until its answer comes.
        /// </summary>
        readonly List<Request> stack = [];
        /// <summary>
        /// Requests queued behind a popup that have neither entered nor been answered, in the order
        /// of asking.
        /// </summary>
        readonly List<Request> waiting = [];
        bool calm;

        public List<Request> Requests { get; } = [];

        public void Play()
        {
            Act();
            if (random.Next(50) == 0)
            {
                host.Escape();
            }

            // The product runs from 0 to 2 * 13 = 26 and the loop includes zero, so 1 to 27 frames
            // pass. The many zeros make operations follow each other closely, in the middle of
            // animations.
            for (var steps = random.Next(3) * random.Next(14); steps >= 0; steps--)
            {
                Check();
                host.Step();
            }
        }

        public void CloseEverything()
        {
            // Stops the callbacks from opening anything new; otherwise the stack might never run
            // empty.
            calm = true;
            Scene.Unlock();
            host.Until(() =>
            {
                // Works on a copy, since an answer removes its request from the stack. It is
                // repeated on each try because queued popups come up as others go; closing one a
                // second time is fine, as Remember then expects a refusal.
                stack.ToList().ForEach(Close);
                return stack.Count == 0 && Scene.IsSettled;
            }, seconds: 600);
        }

        public void PerhapsAct()
        {
            if (!calm && random.Next(4) == 0)
            {
                Act();
            }
        }

        public void Entered(Request request, MonkeyPopup popup)
        {
            Assert.Null(request.Popup);
            Assert.Same(request.Scene, Scene.currentScene);
            if (request.Behind != null)
            {
                // A follower may enter only after the popup it was queued behind has answered, and
                // followers of the same popup enter in the order of asking.
                Assert.Equal(1, request.Behind.Answers);
                Assert.Same(request, waiting.Find(other => other.Behind == request.Behind));
                waiting.Remove(request);
            }

            // The model is brought up to date before PerhapsAct, because Act may close this very
            // popup through request.Popup.
            request.Popup = popup;
            stack.Add(request);
            PerhapsAct();
        }

        public void Leaving(Request request)
        {
            Assert.Same(stack[^1], request);
            // The request is still on the stack here; its answer takes it off later.
            Assert.True(request.Result != null || Scene.IsSceneChanging, "A popup closes that nobody closed.");
            PerhapsAct();
        }

        public void Escaped(Request request)
        {
            Assert.Same(stack[^1], request);
            Assert.False(ScreenLock.IsLock);
            Close(request);
        }

        void Act()
        {
            // A tall stack gets fewer new popups, so that the run keeps coming back to an empty one.
            var crowded = stack.Count + waiting.Count > 5;
            // With six or more popups the draw starts at 32 and skips both ways of opening. On an
            // empty stack, draws from 32 to 79 match no case and nothing happens.
            switch (random.Next(crowded ? 32 : 0, 100))
            {
                case < 16:
                    Open(Scene.ShowPopup, behind: null);
                    break;
                case < 32:
                    Open(Scene.QueuePopup, behind: stack.LastOrDefault());
                    break;
                case < 55 when stack.Count > 0:
                    Close(stack[random.Next(stack.Count)]);
                    break;
                case < 80 when stack is [.., var top]:
                    var result = new object();
                    Remember(top, result, wasOpen: top.Popup!.IsOpen, () => Scene.ClosePopup(top.Name, result));
                    break;
                case >= 80 and < 90:
                    Scene.Escape();
                    break;
                case >= 90 and < 92:
                    Scene.Lock();
                    break;
                case >= 92 and < 99:
                    Scene.Unlock();
                    break;
                case 99 when changesScenes:
                    Scene.ChangeTo(random.Next(2) == 0 ? "Map" : "Play");
                    break;
            }
        }

        void Open(Action<string, object?, Action<object?>?> open, Request? behind)
        {
            var request = new Request(this, Names[random.Next(Names.Length)]) { Behind = behind, Scene = Scene.currentScene };
            Requests.Add(request);
            if (behind != null)
            {
                waiting.Add(request);
            }

            open(request.Name, request, result =>
            {
                // A popup that entered must still be on the stack, and one that never did may be
                // answered only during a scene change. Both lists are updated before PerhapsAct,
                // which picks its next move from them.
                request.Answers++;
                Assert.Same(request.Result, result);
                Assert.True(request.Popup != null ? stack.Remove(request) : Scene.IsSceneChanging);
                waiting.Remove(request);
                PerhapsAct();
            });
        }

        void Close(Request request)
        {
            // A new object each time, so that Assert.Same can tell which close call an answer came
            // from.
            var result = new object();
            Remember(request, result, wasOpen: request.Popup!.IsOpen, () => request.Popup.Close(result));
        }

        // The result is noted first, because the popup may be told to leave inside the call.
        static void Remember(Request request, object result, bool wasOpen, Func<bool> close)
        {
            // The first close of an open popup must be accepted and its result kept. Any later one
            // must return false and leave the result alone.
            if (wasOpen)
            {
                Assert.Null(request.Result);
                request.Result = result;
            }

            Assert.Equal(wasOpen, close());
        }

        void Check()
        {
            var objects = stack.ConvertAll(request => request.Popup!.Object);
            Assert.Equal(stack.Select(request => request.Name), Scene.OpenPopups);
            Assert.Same(objects.LastOrDefault(), Scene.currentPopup);
            // Searching the world finds popups that the stack has forgotten, and sorting by Order
            // proves that they are drawn in stack order.
            Assert.Equal(objects, World.Root.GetAll<MonkeyPopup>().Select(popup => popup.Object).OrderBy(popup => popup.Order));
            Assert.True(stack.Count > 0 || waiting.Count == 0, "The queue has stalled.");
            // While something moves or a lock is on, a tap may reach nothing, so these two checks
            // hold only at rest.
            if (Scene.IsSettled && !ScreenLock.IsLock)
            {
                Assert.Equal((Scene.currentPopup ?? Scene.currentScene)!.Name, Probes.Tappable);
                Assert.True(stack is not [.., { Result: not null }], "The top popup was closed and still stands.");
            }
        }
    }
}
