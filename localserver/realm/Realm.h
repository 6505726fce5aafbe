#pragma once

#include <atomic>
#include <functional>
#include <mutex>

#include "localserver/realm/Account.h"
#include "localserver/realm/Dice.h"

/// The world of one server: its tables, its clock, and all that it keeps. For any thread.
class Realm {
public:
    /// What the state file holds.
    struct State {
        int32_t format = 0;
        int64_t lastUid = 100'000;
        uint64_t seed = 0;                          // of all dice
        OrderedMap<int64_t, Account> accounts;      // by uid
        OrderedMap<std::string, int64_t> receipts;  // the hash of each one that was honoured, and for whom
        OrderedMap<std::string, std::vector<std::string>> chatLogs;  // by channel, the newest first
        FIELDS(State, format, lastUid, seed, accounts, receipts, chatLogs);
    };

    /// Without a file nothing outlives it. Throws for a file that it can't read, and leaves that as it is.
    Realm(std::string tablesFolder, std::string stateFile);

    /// Its own, read when they are first asked for.
    const Table& Tables();

    /// The device's clock, and what has been added to it.
    DateTime Now() const;
    void SetTime(DateTime now);

    /// Repeats all that follows.
    void SetSeed(uint64_t seed);
    /// The seed of a throw of the dice that has this name among all throws.
    uint64_t Seed(std::string_view purpose) const;
    /// The same for all players: `realm.Dice("race", cycle)`.
    ::Dice Dice(std::string_view subject, int64_t turn) const;

    /// All or nothing: what `work` does holds only if it answers true and the file is written. Otherwise all is as
    /// before, and what was thrown goes on. No pointer into the state may outlive the call.
    bool Change(const std::function<bool(State&)>& work);
    /// The same for one account. Throws when there is none.
    void Change(int64_t uid, const std::function<void(Account&)>& work);
    /// The same for all. Before the first player has come it waits for every new one.
    void ChangeAll(const std::function<void(Account&)>& work);
    void Greet(Account& account) const;
    /// Only within a Change, where handlers are: for what concerns other players too.
    State& Kept() { return _state; }

    /// A copy; none for an unknown uid.
    std::optional<Account> Find(int64_t uid);
    std::vector<int64_t> Uids();

private:
    void Restore();
    void Save();

    const std::string _tablesFolder, _stateFile;
    std::once_flag _tablesAreRead;
    std::shared_ptr<const Table> _tables;
    std::atomic<int64_t> _addedTicks = 0;

    std::mutex _mutex;  // guards all below
    State _state;
    std::vector<std::function<void(Account&)>> _greetings;
    std::string _saved;  // the state as the file has it
};
