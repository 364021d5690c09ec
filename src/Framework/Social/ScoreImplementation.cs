/*
 * Posts and reads scores and loads pictures through the Facebook client, and keeps the results for
 * a limited time in an ExpiringCache. A request looks there first and answers at once on a hit;
 * otherwise the client's answer fills the cache before the caller's callback runs. Scores are
 * loaded all together, so one missing score fetches the others too, whereas pictures are loaded
 * one by one.
 */
using System.Globalization;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Social;

/// <summary>Something that was true a moment ago: for some seconds it is not asked for again.</summary>
internal sealed class ExpiringCache<T>(int duration)
{
    private readonly Dictionary<string, (T Value, long Time)> entries = [];

    public void Put(string id, T value) => entries[id] = (value, TimeUtils.GetTime());

    public bool TryGet(string id, out T value)
    {
        // The age must stay below the duration: with 3600, an entry aged 3599 still counts and one
        // aged 3600 does not.
        var isFound = entries.TryGetValue(id, out var entry) && TimeUtils.GetTime() - entry.Time < duration;
        // Set even when the result is false, to a stale value or the default, so callers must look
        // at the result first.
        value = entry.Value;
        return isFound;
    }
}

/// <summary>Scores of the player and his friends.</summary>
public sealed class ScoreImplementation(IFacebookSdk sdk, IFacebook facebook)
{
    public const int SCORE_CACHE_EXPIRATION_DURATION = 3600;

    private readonly ExpiringCache<long> cache = new(SCORE_CACHE_EXPIRATION_DURATION);

    public void SetScore(long score, Action? success = null, Action? failure = null)
    {
        if (!sdk.IsInitialized)
        {
            return;
        }

        var form = new Dictionary<string, string> { ["score"] = score.ToString(CultureInfo.InvariantCulture) };
        sdk.Graph("/me/scores", form, answer =>
        {
            if (answer.Error != null || facebook.GetUserId() is not { } id)
            {
                failure?.Invoke();
                return;
            }

            // Remembered before the callbacks, so that a GetScore made inside them finds a
            // positive score in the cache.
            Remember(id, score);
            success?.Invoke();
            facebook.UpdateFBScore();
        });
    }

    public void GetMyScore(Action<long> success, Action? failure = null) => GetScore(facebook.GetUserId() ?? "", success, failure);

    public void GetScore(string userId, Action<long> success, Action? failure = null)
    {
        if (cache.TryGet(userId, out var score))
        {
            success(score);
            return;
        }

        Load(scores =>
        {
            if (scores.TryGetValue(userId, out var found))
            {
                success(found);
            }
            else
            {
                failure?.Invoke();
            }
        }, failure);
    }

    /// <summary>The friends who play, best first.</summary>
    public void GetScoredFriends(bool includeSelf, Action<List<ScoredFBUser>> success, Action? failure = null)
    {
        var users = (facebook.GetFriends() ?? []).ToList();
        if (includeSelf && facebook.GetMe() is { } self)
        {
            users.Add(self);
        }

        var known = new Dictionary<string, long>();
        foreach (var user in users)
        {
            if (cache.TryGet(user.Id, out var score))
            {
                known[user.Id] = score;
            }
        }

        // One user missing from the cache is enough to load everything: 4 known of 5 users asks
        // again. With no users at all, 0 equals 0 and the empty list comes back without a request.
        if (known.Count == users.Count)
        {
            success(Rank(users, known));
        }
        else
        {
            Load(scores => success(Rank(users, scores)), failure);
        }
    }

    /// <summary>
    /// The list itself is dropped; the gain is that Load remembers the scores on its way.
    /// </summary>
    public void WarmupCache() => GetScoredFriends(includeSelf: true, static _ => { });

    /// <summary>
    /// Users without a score drop out. The sort is stable, so equal scores keep the order of the
    /// users, and the player, added last, comes after friends who tie with him.
    /// </summary>
    private static List<ScoredFBUser> Rank(List<FBUser> users, Dictionary<string, long> scores) =>
        [.. users.Where(user => scores.ContainsKey(user.Id)).Select(user => new ScoredFBUser(user, scores[user.Id])).OrderByDescending(user => user.Score)];

    private void Load(Action<Dictionary<string, long>> success, Action? failure) =>
        sdk.Graph(sdk.AppId + "/scores?fields=score,user&limit=1000", null, answer =>
        {
            if (answer.Error != null || Graph.Read(answer.Text) is not { } found)
            {
                failure?.Invoke();
                return;
            }

            var scores = new Dictionary<string, long>();
            foreach (var entry in Graph.Data(found))
            {
                // An entry without a user id or a whole number is skipped and the rest still
                // counts; {"score":120,"user":{"id":"7"}} becomes scores["7"] = 120.
                if (entry["user"]?["id"]?.ToString() is { } id && long.TryParse(entry["score"]?.ToString(), out var score))
                {
                    scores[id] = score;
                    Remember(id, score);
                }
            }

            // An answer without usable entries still succeeds with an empty dictionary, which
            // GetScore turns into a failure and GetScoredFriends into an empty list.
            success(scores);
        });

    /// <summary>Nothing says yet that somebody without points plays at all, so he is asked for again.</summary>
    private void Remember(string id, long score)
    {
        if (score > 0)
        {
            cache.Put(id, score);
        }
    }
}

/// <summary>Pictures of the player and his friends, as the bytes of an image.</summary>
public sealed class PictureImplementation(IFacebookSdk sdk)
{
    public const int PICTURE_CACHE_EXPIRATION_DURATION = 3600;
    private const int SIZE = 200;

    private readonly ExpiringCache<byte[]> cache = new(PICTURE_CACHE_EXPIRATION_DURATION);

    public void GetPicture(string userId, Action<byte[]> success, Action? failure = null)
    {
        if (cache.TryGet(userId, out var known))
        {
            success(known);
            return;
        }

        sdk.Picture(userId, SIZE, picture =>
        {
            if (picture == null)
            {
                failure?.Invoke();
                return;
            }

            // Later hits hand out this same array, so callers must not write into it. A failed
            // picture never gets here and is asked for again next time.
            cache.Put(userId, picture);
            success(picture);
        });
    }

    public void WarmupCache(IEnumerable<string> userIds)
    {
        foreach (var id in userIds)
        {
            // Ids that are still fresh cost no request, and without a failure callback a picture
            // that cannot be loaded is passed over.
            GetPicture(id, static _ => { });
        }
    }
}
