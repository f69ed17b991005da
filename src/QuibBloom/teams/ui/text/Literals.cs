/*
 * Collects the fixed texts that the team screens show the player, so that the same wording can
 * serve several of them. InputNamePopup and InputFieldChecker, for example, take their warnings
 * from here.
 */
namespace QorvPlatform.Tessar.Ui;

public static class Literals
{
    /// <summary>What the team screens tell the player.</summary>
    public static class Messages
    {
        public const string pending = "Your request is pending for arrival";
        public const string already_joined_team = "You must leave your team\nbefore joining a new one!";
        public const string level_not_enough = "Your level is not enough for this team!";
        public const string team_is_gone = "This team no longer exists.";
        public const string team_is_full = "This team is full";
        public const string network_is_unstable = "Network is unstable.\nPlease try after a while.";
        public const string inappropriate_message = "Your message is inappropriate!";
        public const string need_wait_to_request_heart = "You have to wait until\nyou can request lives.";
        public const string already_helped = "You already helped this clan member.";
        public const string pending_request = "Waiting for a team join request.";
        /// <summary>
        /// InputNamePopup sets this and three_characters_needed behind an icon in an IconText,
        /// which shrinks its single line to fit the width, so a longer text comes out smaller.
        /// </summary>
        public const string invalid_name = "Invalid name. Please type another one.";
        public const string invalid_description = "Invalid description. Please type another one.";
        public const string name_too_short = "Team name should be at least three characters!";
        public const string three_characters_needed = "At least three characters needed!";
        public const string not_support_character = "This character\nis not supported.";
        public const string can_not_create_24h =
            "Creating or joining a team\ncan be done once every 24 hrs\nafter leaving your team.";

        /// <summary>
        /// Not a const like the others, since a number cannot be interpolated into one. Taking it
        /// from TeamChatUI keeps the text in step with the limit.
        /// </summary>
        public static readonly string chat_message_too_long = $"The maximum number of characters is {TeamChatUI.MaxChatTextLength}!";
    }
}
