using System.Globalization;
using MAVRO.App;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Lives;

/// <summary>
/// All that somebody has and has taken, in a line. Whoever is killed must wake up with one of the lines since the last save:
/// then a gift and its mark, a price and its thing were kept together.
/// </summary>
internal sealed class Estate
{
    private string _line = "";
    private int _count, _taken, _safe;

    public Estate()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(profile => Console.WriteLine($"wakes {Describe(profile)}"));
        AppManagers.Profiles.OnModelSaved.Add((_, isWritten) =>
        {
            if (!isWritten || _taken <= _safe) return;
            _safe = _taken;
            Console.WriteLine($"safe {_safe}");
        });
    }

    /// <summary>Tells what has changed. To be called once a frame.</summary>
    public void Note()
    {
        if (AppManagers.Profiles.Current is not { } profile) return;
        var line = Describe(profile);
        if (line != _line)
        {
            _count++;
            _line = line;
            Console.WriteLine($"owns {_count} {line}");
        }
        if (!profile.Models.Exists(model => model.Dirty)) _taken = _count;
    }

    private static string Describe(ProfileModel profile)
    {
        var (wallet, run) = (profile.Wallet, profile.WalletOnRun);
        var (coins, keys) = (wallet.GetCurrency(CurrencyType.Coins) + run.Coins, wallet.GetCurrency(CurrencyType.Keys) + run.Keys);
        var gifts = profile.Calendar.CalendarInstances.Values.Sum(post => post.DailyRewardStates.Count(day => day.Status == CalendarRewardStatus.Claimed));
        var prizes = profile.SeasonHunt.Rewards?.Count(tier => tier is { IsClaimed: true });
        var medals = profile.Achievements.Achievements.Sum(medal => medal.Tier);
        return string.Create(CultureInfo.InvariantCulture, $"{coins} coins, {keys} keys, {wallet.GetCurrency(CurrencyType.Tickets)} tickets, "
            + $"{wallet.LootboxQueue.UnopenedLootBoxes.Count} parcels, {profile.Characters.OwnedCharacters.Count} couriers, {profile.Boards.OwnedBoards.Count} boards, "
            + $"{gifts} gifts, {prizes} prizes, {profile.UISeen.LocalMailsSeen.Count} mails, round {profile.Missions.CurrentMissionSet}, {medals} medals");
    }
}
