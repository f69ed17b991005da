/*
 * Keeps the answers as flags that start false; saving them also marks the game's cloud record as
 * changed.
 */
namespace QuibBloom.Data;

/// <summary>Which one-time prompts the player has answered.</summary>
public sealed class TutorialData : ContextHolder<TutorialData.Record>
{
    public sealed class Record
    {
        public bool isOpendReview;
        public bool isOpendReviewMail;
        public bool isOpendFacebookLike;
        public bool isClosedFacebookLike;
    }

    protected override UploadClientDataParam? CloudRecord => CloudRecords.Game;
}
