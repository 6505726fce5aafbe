#pragma once

#include <atomic>
#include <functional>
#include <future>
#include <memory>
#include <mutex>

#include "localserver/people/Clan.h"
#include "localserver/realm/Account.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Shelf.h"

/// The world of one server: its tables, its clock, and all that it keeps. For any thread.
class Realm {
public:
    /// Of a chat channel, the latest lines, the newest first.
    struct Channel {
        std::vector<std::string> lines;
        FIELDS(Channel, lines);
    };

    /// How a season of a ranking has ended for a player.
    struct SeasonEnd {
        std::string season;
        int64_t rank = 0, players = 0;        // 0 for none
        int64_t clanRank = 0, clanScore = 0;  // only in the clans' raid
        FIELDS(SeasonEnd, season, rank, players, clanRank, clanScore);
    };
    using SeasonEnds = OrderedMap<int64_t, SeasonEnd>;  // by uid

    /// Of a ranking, what those will hear who have not played since.
    struct Settlement {
        std::string seasonNow;  // when it was made
        SeasonEnds ends;
        FIELDS(Settlement, seasonNow, ends);
    };

    /// What the operators tell all players for a while.
    struct Notice {
        std::string text;
        DateTime start, end;
        FIELDS(Notice, text, start, end);
    };

    /// Without a file nothing outlives it. Throws for a file that it can't read, and leaves that as it is.
    Realm(const std::string& tablesFolder, const std::string& stateFile);

    /// Those of its folder, which another thread has begun to read when it was made. Throws when one is missing.
    const Table& Tables() const;

    /// The device's clock, and what has been added to it. One that shows a time before the game's opening at the start
    /// is behind: until it is set right, time goes on from the players' last visit. Any other is believed, whatever it
    /// has shown before.
    DateTime Now() const;
    void SetTime(DateTime now);
    /// Rivals climb from then on. Of a realm that is older than their climbing: when it was first opened since.
    DateTime FirstDay() const { return DateTime::FromUnixMilliseconds(_basics.Look(0)->firstDay); }
    /// Rivals raid for their clans from then on.
    DateTime FirstRaidDay() const { return DateTime::FromUnixMilliseconds(_basics.Look(0)->firstRaidDay); }

    /// All or nothing: what `work` does holds only if it answers true and is written. Otherwise all is as before, and
    /// what was thrown goes on. No pointer into the realm may outlive the call.
    bool Change(const std::function<bool()>& work);
    /// Changes one account, all or nothing. Throws when there is none.
    void Change(int64_t uid, const std::function<void(Account&)>& work);
    /// Changes all accounts. Before the first player has come it waits for every new one.
    void ChangeAll(const std::function<void(Account&)>& work);
    void Greet(Account& account) const;

    /// A copy; none for an unknown uid.
    std::optional<Account> Find(int64_t uid);
    std::vector<int64_t> Uids();
    /// Repeats all that follows.
    void SetSeed(uint64_t seed);

    /// What players are to hear on the push channel, once the change is saved. Set it before there is any.
    std::function<void(int64_t uid, std::string packet, double delaySeconds)> onPush;

    // Only within a Change, where handlers are

    Shelf<int64_t, Account> accounts{"account"};  // by uid
    Shelf<int64_t, Clan> clans{"clan"};           // by id: those that an account has changed
    Shelf<std::string, Channel> channels{"channel"};
    Shelf<std::string, Settlement> settlements{"settlement"};  // by ranking

    /// Events by the names of their kinds: "RACE", "Summon".
    bool IsClosed(std::string_view event) const;
    void Close(std::string_view event);
    /// Until it is closed, also out of its turn.
    bool IsOpened(std::string_view event) const;
    void Open(std::string_view event);
    const std::vector<Notice>& Notices() const { return _basics.Look(0)->notices; }
    void Announce(std::string text, double seconds);
    /// What the operators have switched on and off, by the client's names.
    const OrderedMap<std::string, bool>& Flags() const { return _basics.Look(0)->flags; }
    void SetFlag(const std::string& name, bool isOn) { _basics.Find(0)->flags[name] = isOn; }
    /// For a new account or clan.
    int64_t NewNumber();
    /// The seed of a throw of the dice that has this name among all throws.
    uint64_t Seed(std::string_view purpose) const;
    /// Dice that fall alike for all players: `realm.Dice("race", cycle)`.
    ::Dice Dice(std::string_view subject, int64_t turn) const;
    /// Leaves only when the change is saved.
    template <class Packet> void Push(int64_t uid, const Packet& packet, double delaySeconds = 0) {
        _pushes.push_back({uid, ToJson(packet), delaySeconds});
    }

private:
    struct Basics {
        int64_t lastNumber = 100'000;
        uint64_t seed = 0;       // of all dice
        int64_t addedTicks = 0;  // to the device's clock
        int64_t firstDay = 0, firstRaidDay = 0;
        std::vector<std::string> closedEvents, openedEvents;
        std::vector<Notice> notices;
        OrderedMap<std::string, bool> flags;
        FIELDS(Basics, lastNumber, seed, addedTicks, firstDay, firstRaidDay, closedEvents, openedEvents, notices,
               flags);
    };
    struct Pushed {
        int64_t uid;
        std::string packet;
        double delaySeconds;
    };

    void ForEachShelf(const auto& work) {
        work(accounts), work(clans), work(channels), work(settlements), work(_basics);
    }
    void ReadAll();
    void Save();

    const std::shared_future<std::shared_ptr<const Table>> _tables;
    std::atomic<int64_t> _addedTicks = 0, _missingTicks = 0;  // these while the clock shows a time before the opening

    std::mutex _mutex;  // guards all below, and the shelves
    std::optional<Database> _database;
    Shelf<int32_t, Basics> _basics{"realm"};  // one, with the key 0
    std::vector<std::function<void(Account&)>> _greetings;
    std::vector<Pushed> _pushes;
};
