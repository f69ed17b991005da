namespace QuibBloom;

/// <summary>Keeps the answers to the one-time prompts, on the device and in the cloud.</summary>
public static class PromptAnswers
{
    /// <summary>The save takes along what the wallet has just gained, so a reward and its mark land together.</summary>
    public static void Record(Action<Data.TutorialData.Record> change)
    {
        var answers = DataContainer<Data.Root>.Data.tutorialdata;
        change(answers.record);
        answers.SaveContext();
    }

    /// <summary>Leads to the store's review page; the player is never asked again.</summary>
    public static void Rate()
    {
        Record(answers => answers.isOpendReview = true);
        Brimwell.OpenStore(reviewPage: true);
    }
}
