namespace MAVRO.Platform.SignIn;

/// <summary>The players' club that some devices come with: it keeps achievements and knows who is friends with whom. Belongs to the main thread.</summary>
public interface ISocialPlatform
{
    void ReportProgress(string achievementId, double progress, Action<bool> done);

    /// <summary>Those of the player who is signed in.</summary>
    void LoadFriends(Action<bool> done);

    /// <summary>Whom it knows of these.</summary>
    void LoadUsers(IReadOnlyList<string> userIds, Action<IReadOnlyList<SocialUser>> done);
}

public sealed record SocialUser(string Id, string Name);

/// <summary>No desktop has such a club.</summary>
public sealed class NoSocialPlatform : ISocialPlatform
{
    public void ReportProgress(string achievementId, double progress, Action<bool> done) => done(false);
    public void LoadFriends(Action<bool> done) => done(false);
    public void LoadUsers(IReadOnlyList<string> userIds, Action<IReadOnlyList<SocialUser>> done) => done([]);
}
