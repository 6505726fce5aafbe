#include <array>
#include <cstdlib>
#include <span>
#include <sstream>
#include <thread>

#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include "bench/Bench.h"
#include "bench/pace/Regular.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "engine/draw/Draw.h"

namespace {

/// What a new player's first hour and first day shall be like. Times are minutes of play.
struct Target {
    std::string_view name;
    double least, most;
};
constexpr Target kTargets[] = {
    {"the first stage is won, minute", 0, 4},
    {"the first boss falls, seconds", 4, 15},
    {"six dragons in the team, minute", 0, 25},
    {"the first merge beyond the lesson's gives a rare one, minute", 0, 30},
    {"summoning opens, minute", 0, 20},
    {"lairs open, minute", 0, 25},
    {"the first guardian is beaten, minutes after that", 0, 15},
    {"events open, minute", 0, 30},
    {"the giant comes, minute", 0, 40},
    {"the league opens, minute", 0, 60},
    {"clans open, minute", 0, 60},
    {"runes open, minute of the first day", 0, 100},
    {"the first time without spins, minute", 15, 45},
    {"the first defeat, at stage", 15, kNever},
    {"stage after 10 minutes", 5, 10},
    {"stage after an hour", 25, 40},
    {"stage after a day", 45, 65},
    {"stage after an hour without raising levels", 8, 13},
    {"nights' gold that finds no use, on the first day", 0, 0.2},
};
/// And what two weeks bring to one who looks in thrice a day. Waits are numbers of visits.
constexpr Target kFortnight[] = {
    {"stage after a week", 100, 140},
    {"levels of the team for a night's gold, in the first week", 5, 15},
    {"levels of the team for a night's gold, in the second week", 5, 15},
    {"nights' gold that finds no use, in the first week", 0, 1},
    {"nights' gold that finds no use, in the second week", 0, 1},
    {"percent that the first lesson adds to a dragon's power", 3, 20},
    {"visits for a skill, in the first week", 1, 9},
    {"visits for a skill, in the second week", 1, 9},
    {"visits for an outfit, in the first week", 1, 9},
    {"visits for an outfit, in the second week", 1, 9},
    {"visits for a summon, in the first week", 1, 9},
    {"visits for a summon, in the second week", 1, 9},
    {"visits for a treasure, in the first week", 1, 9},
    {"visits for a treasure, in the second week", 1, 9},
    {"visits for a rune, in the first week", 1, 9},
    {"visits for a rune, in the second week", 1, 9},
    {"percent of power gained by a rune, in the first week", 5, 20},
    {"percent of power gained by a rune, in the second week", 4, 20},
    {"visits for a star of the team, in the first week", 1, 9},
    {"visits for a star of the team, in the second week", 1, 9},
    {"visits for a level of mastery, in the first week", 1, 9},
    {"visits for a level of mastery, in the second week", 1, 9},
};
constexpr Target kFirstStages{"stage of a newcomer after 40 minutes at most", 12, 13};
constexpr Target kSteadyMemory{"memory after eight hours, against the second", 0, 1.05};

using Figures = std::map<std::string, double>;

void TellTroubles(const SteadyPlayer& player, uint64_t seed, Figures& figures) {
    for (const auto& [trouble, times] : player.troubles) figures[fmt::format("! seed {}: {}", seed, trouble)] = times;
}

/// An hour, and 20 minutes in each of the day's other thirds.
Figures PlayADay(uint64_t seed) {
    SteadyPlayer player(seed, {});
    Figures figures;
    player.Play(10);
    figures["stage after 10 minutes"] = player.Stage();
    player.Play(50);
    figures["stage after an hour"] = player.Stage();
    std::vector<double> idleNights;
    for (int visit = 0; visit < 2; ++visit) {
        player.StayAway(7.5);
        player.Play(20);
        idleNights.push_back(player.IdleNights());
    }
    figures["nights' gold that finds no use, on the first day"] = std::ranges::max(idleNights);
    figures["stage after a day"] = player.Stage();
    const auto first = [&](const std::string& what) {
        const auto found = player.firsts.find(what);
        return found == player.firsts.end() ? kNever : found->second;
    };
    figures["the first stage is won, minute"] = first("stage");
    figures["the first boss falls, seconds"] = first("boss");
    figures["six dragons in the team, minute"] = first("team");
    figures["the first merge beyond the lesson's gives a rare one, minute"] = first("merge");
    figures["summoning opens, minute"] = first(ContentId::DragonSummon);
    figures["lairs open, minute"] = first(ContentId::DailyBoss);
    figures["the first guardian is beaten, minutes after that"] = first("guardian") - first(ContentId::DailyBoss);
    figures["events open, minute"] = first(ContentId::GameEvent);
    figures["the giant comes, minute"] = first(ContentId::DealBoss);
    figures["the league opens, minute"] = first(ContentId::DragonLeague);
    figures["clans open, minute"] = first(ContentId::Clan);
    figures["runes open, minute of the first day"] = first(ContentId::Rune);
    figures["the first time without spins, minute"] = first("no spins");
    figures["the first defeat, at stage"] = first("defeat");
    TellTroubles(player, seed, figures);
    return figures;
}

constexpr size_t kVisitsAWeek = 21;

void TellWeek(std::span<const Regular::Note> notes, const std::string& week, Figures& figures) {
    std::map<std::string, std::vector<double>> waits;
    std::map<std::string, double> gains;
    std::vector<double> levels, idleNights;
    for (const Regular::Note& note : notes) {
        levels.push_back(note.levelsForANight);
        idleNights.push_back(note.idleNights);
        for (const auto& [wish, visits] : note.waits) waits[wish].push_back(visits);
        for (const auto& [wish, gain] : note.gains) gains.try_emplace(wish, 1).first->second *= gain;
    }
    for (const auto& [wish, gain] : gains)
        figures[fmt::format("percent of power gained by {}, in the {}", wish, week)] = 100 * (gain - 1);
    figures["levels of the team for a night's gold, in the " + week] = Median(levels);
    figures["nights' gold that finds no use, in the " + week] = Median(idleNights);
    for (const auto& [wish, visits] : waits)
        figures[fmt::format("visits for {}, in the {}", wish, week)] = Median(visits);
    const auto paceOf = [&](int32_t Regular::Note::* count) {
        const int32_t gained = notes.back().*count - notes.front().*count;
        return gained > 0 ? double(notes.size() - 1) / gained : kNever;
    };
    figures["visits for a star of the team, in the " + week] = paceOf(&Regular::Note::stars);
    figures["visits for a level of mastery, in the " + week] = paceOf(&Regular::Note::masteryLevel);
}

Figures PlayTwoWeeks(uint64_t seed) {
    Regular player(seed);
    Figures figures;
    player.PlayFirstHour();
    for (size_t visit = 0; visit < 2 * kVisitsAWeek; ++visit) player.Visit();
    const std::span notes = player.notes;
    figures["stage after a week"] = notes[kVisitsAWeek - 1].stage;
    figures["percent that the first lesson adds to a dragon's power"] = player.firstLesson;
    TellWeek(notes.subspan(3, kVisitsAWeek - 3), "first week", figures);
    TellWeek(notes.subspan(kVisitsAWeek), "second week", figures);
    TellTroubles(player, seed, figures);
    return figures;
}

Figures NeverRaiseALevel(uint64_t seed) {
    SteadyPlayer player(seed, {.raisesLevels = false});
    player.Play(60);
    return {{"stage after an hour without raising levels", player.Stage()}};
}

Figures PlayOnAndOn(uint64_t seed) {
    SteadyPlayer player(seed, {.isWatching = false});
    // What most of the last hour's minutes need, since some need more.
    const auto playHours = [&player](int hours) {
        std::vector<double> megabytes;
        for (int minute = 0; minute < 60 * hours; ++minute) {
            player.Play(1);
            Draw::Read();  // pictures are painted only when somebody looks
            megabytes.push_back(MegabytesInUse());
        }
        return Median({megabytes.end() - 60, megabytes.end()});
    };
    const double before = playHours(2);
    Figures figures{{"memory after eight hours, against the second", playHours(6) / before}};
    TellTroubles(player, seed, figures);
    return figures;
}

/// As far as the lessons go side by side with the stages.
Figures PlayTwelveStages(uint64_t seed) {
    SteadyPlayer player(seed, {});
    for (int minutes = 0; minutes < 40 && player.Stage() < 12; ++minutes) player.Play(1);
    Figures figures{{"stage of a newcomer after 40 minutes at most", player.Stage()}};
    TellTroubles(player, seed, figures);
    return figures;
}

/// Each of them in a process of its own, as many at once as JOBS allows.
class Players {
public:
    void Begin(Figures (*play)(uint64_t seed), uint64_t seed) {
        if (_answers.size() >= MostAtOnce()) wait(nullptr);
        int ends[2];
        if (pipe(ends) != 0) throw std::system_error(errno, std::generic_category(), "pipe");
        std::fflush(stdout);
        if (fork() == 0) {
            Log::SetFilter(LogType::Error);
            std::string text;
            for (const auto& [name, value] : play(seed)) text += fmt::format("{} {}\n", value, name);
            const bool isWritten = write(ends[1], text.data(), text.size()) == std::ssize(text);
            _exit(isWritten ? 0 : 1);
        }
        close(ends[1]);
        _answers.push_back({ends[0], seed});
    }

    /// All values of each figure. Who dies says nothing.
    std::map<std::string, std::vector<double>> Await() {
        std::map<std::string, std::vector<double>> figures;
        for (const auto& [answer, seed] : _answers) {
            std::string text;
            char bytes[4096];
            for (ssize_t size; (size = read(answer, bytes, sizeof bytes)) > 0;) text.append(bytes, size_t(size));
            close(answer);
            if (text.empty()) figures[fmt::format("! the game has died, with the seed {}", seed)].push_back(1);
            std::istringstream lines(text);
            std::string name;
            for (double value; lines >> value >> std::ws && std::getline(lines, name);) figures[name].push_back(value);
        }
        while (wait(nullptr) > 0) continue;
        return figures;
    }

private:
    static size_t MostAtOnce() {
        const char* jobs = std::getenv("JOBS");
        return jobs ? std::strtoul(jobs, nullptr, 10) : std::thread::hardware_concurrency();
    }

    std::vector<std::pair<int, uint64_t>> _answers;
};

}  // namespace

static void Report(const std::map<std::string, std::vector<double>>& figures, std::span<const Target> targets) {
    for (const auto& [name, least, most] : targets) {
        const auto found = figures.find(std::string(name));
        ExpectWithin(name, found != figures.end() ? Median(found->second) : kNever, least, most);
    }
    for (const auto& [name, values] : figures) {
        if (name.starts_with('!')) ExpectWithin(name.substr(2), values.front(), 0, 0);
    }
}

BENCH(paceOfTheFirstDay) {
    Players players;
    for (uint64_t seed = 1; seed <= 5; ++seed) players.Begin(PlayADay, seed);
    players.Begin(NeverRaiseALevel, 1);
    Report(players.Await(), kTargets);
}

BENCH(paceOfTwoWeeks) {
    Players players;
    for (uint64_t seed = 1; seed <= 8; ++seed) players.Begin(PlayTwoWeeks, seed);
    Report(players.Await(), kFortnight);
}

BENCH(twentyNewcomers) {
    for (uint64_t seed = 1; seed <= 20; seed += 2) {
        Players players;
        players.Begin(PlayTwelveStages, seed);
        players.Begin(PlayTwelveStages, seed + 1);
        Report(players.Await(), std::array{kFirstStages});
    }
}

BENCH(paceOfEightHours) {
    Players players;
    players.Begin(PlayOnAndOn, 1);
    Report(players.Await(), std::array{kSteadyMemory});
}
