/*
 * Decides whether AdManager.Initialize starts the mediation helper at once or a frame later.
 */
namespace QuibBloom;

public enum MediationInitTiming
{
    WithAdManager,
    NextFrame,
}
