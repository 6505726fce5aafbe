/*
 * Holds a server's state in memory on shelves, and writes what has changed to the database, if
 * there is one. Change takes the lock, runs the work and saves; on refusal or an exception it puts
 * the shelves back. Pushes queue up meanwhile and go out after the lock is released. Start-up has
 * an order: read the rows, make the basics, settle the clock, then stamp the first days, which
 * need that clock.
 */
#include "localserver/realm/Realm.h"

#include <algorithm>
#include <cstring>
#include <map>

#include <fmt/core.h>

#include "client/data/tables/Table.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/formats/Hash.h"
#include "engine/formats/SecureRandom.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/OldState.h"

namespace {

class FolderLoader : public iTableLoader {
public:
    explicit FolderLoader(std::string folder) : _folder(std::move(folder)) {}

    bool Load(std::string_view fileName, std::string& text) override {
        const std::string file = fmt::format("{}/{}.tsv", _folder, fileName);
        std::optional<std::string> read = Files::ReadText(file);
        if (!read) throw FileError("There is no table " + file);
        text = std::move(*read);
        return true;
    }

private:
    std::string _folder;
};

/// Read once in a program, since nobody can change them. Throws when one is missing, and looks again the next time.
std::shared_ptr<const Table> TablesIn(const std::string& folder) {
    static std::mutex mutex;
    static std::map<std::string, std::shared_ptr<const Table>> read;
    const std::lock_guard lock(mutex);
    // A new folder gets a null entry here. If loading throws, it stays null, so the next call
    // tries again. The lock is held throughout, so a second realm on the same folder waits and
    // shares the tables.
    std::shared_ptr<const Table>& tables = read[folder];
    if (!tables) {
        FolderLoader loader(folder);
        tables = Table::LoadAll(loader);
    }
    return tables;
}

uint64_t FirstBytes(std::string_view bytes) {
    uint64_t number = 0;
    std::memcpy(&number, bytes.data(), sizeof number);
    return number;
}

}  // namespace

Realm::Realm(const std::string& tablesFolder, const std::string& stateFile)
    : _tables(std::async(std::launch::async, TablesIn, tablesFolder)) {
    if (!stateFile.empty()) {
        _database.emplace(stateFile);
        ReadAll();
    }
    // No basics means a new state. They are made before anything else here, as other methods
    // follow Look(0) and Find(0) without a check.
    if (_basics.size() == 0) {
        const std::string oldFile = stateFile.empty() ? "" : OldStateBeside(stateFile);
        Change([&] {
            _basics.Make(0).seed = FirstBytes(SecureRandomBytes(sizeof(uint64_t)));
            if (!oldFile.empty()) TakeOverOldState(*this, oldFile);
            return true;
        });
        // The old file is renamed only once its records are saved. Should the rename fail, the
        // basics exist by then, so the next start won't take it over twice.
        if (!oldFile.empty()) Files::Move(oldFile, oldFile + ".taken");
    }
    _addedTicks = _basics.Look(0)->addedTicks;
    if (Clock::UtcNow() < kOpening) {
        // _missingTicks is still 0 here, so Now() is the device's time plus _addedTicks. If that
        // shows 1 March and an account was last seen on 5 March, after the opening, four days are
        // added.
        const DateTime shown = Now();
        DateTime latest = std::max(shown, kOpening);
        for (const auto& [uid, account] : accounts)
            latest = std::max(latest, DateTime::FromUnixMilliseconds(account.LastSeen()));
        _missingTicks = (latest - shown).Ticks();
    }
    if (_basics.Look(0)->firstRaidDay == 0) {
        Change([this] {
            Basics& basics = *_basics.Find(0);
            const int64_t now = Now().UnixMilliseconds();
            if (basics.firstDay == 0) basics.firstDay = now;
            basics.firstRaidDay = std::max(basics.firstDay, now);
            return true;
        });
    }
}

const Table& Realm::Tables() const { return *_tables.get(); }

DateTime Realm::Now() const {
    const DateTime device = Clock::UtcNow();
    const int64_t missingTicks = device < kOpening ? _missingTicks.load() : 0;
    return device.AddTicks(_addedTicks + missingTicks).WithKind(DateTimeKind::Utc);
}

void Realm::SetTime(DateTime now) {
    // Measured from the bare device clock, so it already contains the whole difference and
    // _missingTicks can go to 0. The running clock follows only after the change is saved.
    const int64_t added = (now - Clock::UtcNow()).Ticks();
    Change([&] {
        _basics.Find(0)->addedTicks = added;
        return true;
    });
    _addedTicks = added;
    _missingTicks = 0;
}

// Changes

bool Realm::Change(const std::function<bool()>& work) {
    std::vector<Pushed> pushes;
    {
        // The mutex isn't recursive: work must not call Change, ChangeAll, SetTime, SetSeed, Uids
        // or Find(uid) on the realm.
        const std::lock_guard lock(_mutex);
        const auto undo = [this] {
            ForEachShelf([](auto& shelf) { shelf.Undo(); });
            _pushes.clear();
        };
        try {
            if (!work()) return undo(), false;
            // Inside the try, so that a failed write is undone too.
            Save();
        } catch (...) {
            undo();
            throw;
        }
        pushes.swap(_pushes);
    }
    // Out of the lock, so onPush may use the realm again. The change is saved by now, and an
    // exception here undoes nothing.
    for (Pushed& push : pushes) {
        if (onPush) onPush(push.uid, std::move(push.packet), push.delaySeconds);
    }
    return true;
}

void Realm::Change(int64_t uid, const std::function<void(Account&)>& work) {
    Change([&] {
        Account* account = accounts.Find(uid);
        if (!account) throw std::runtime_error(fmt::format("There is no player {}", uid));
        work(*account);
        return true;
    });
}

void Realm::ChangeAll(const std::function<void(Account&)>& work) {
    Change([&] {
        for (const auto& [uid, account] : accounts) work(*accounts.Find(uid));
        if (accounts.size() == 0) _greetings.push_back(work);
        return true;
    });
}

void Realm::Greet(Account& account) const {
    for (const auto& greeting : _greetings) greeting(account);
}

std::optional<Account> Realm::Find(int64_t uid) {
    const std::lock_guard lock(_mutex);
    const Account* account = accounts.Look(uid);
    return account ? std::optional(*account) : std::nullopt;
}

std::vector<int64_t> Realm::Uids() {
    const std::lock_guard lock(_mutex);
    std::vector<int64_t> uids;
    for (const auto& [uid, account] : accounts) uids.push_back(uid);
    return uids;
}

bool Realm::IsClosed(std::string_view event) const {
    return std::ranges::count(_basics.Look(0)->closedEvents, event) > 0;
}

bool Realm::IsOpened(std::string_view event) const {
    return std::ranges::count(_basics.Look(0)->openedEvents, event) > 0;
}

void Realm::Close(std::string_view event) {
    std::erase(_basics.Find(0)->openedEvents, event);
    _basics.Find(0)->closedEvents.emplace_back(event);
}

void Realm::Open(std::string_view event) {
    std::erase(_basics.Find(0)->closedEvents, event);
    _basics.Find(0)->openedEvents.emplace_back(event);
}

void Realm::Announce(std::string text, double seconds) {
    _basics.Find(0)->notices.push_back({std::move(text), Now(), Now().AddSeconds(seconds)});
}

int64_t Realm::NewNumber() {
    int64_t& last = _basics.Find(0)->lastNumber;
    // Accounts and clans share one count. From 100,000 the first try is 100,001; if either shelf
    // has it, 100,002 is next.
    while (accounts.Look(++last) || clans.Look(last)) {
    }
    return last;
}

// Chance

void Realm::SetSeed(uint64_t seed) {
    ChangeAll([](Account& account) { account.throws.clear(); });
    Change([=, this] {
        _basics.Find(0)->seed = seed;
        return true;
    });
}

uint64_t Realm::Seed(std::string_view purpose) const {
    // The same seed and purpose give the same number: with seed 7, Dice("race", 3) hashes
    // "7/race/3".
    return FirstBytes(Sha256(fmt::format("{}/{}", _basics.Look(0)->seed, purpose)));
}

Dice Realm::Dice(std::string_view subject, int64_t turn) const { return Seed(fmt::format("{}/{}", subject, turn)); }

// The database

void Realm::ReadAll() {
    for (const Database::Row& row : _database->ReadAll()) {
        bool isRead = false;
        // Each shelf refuses rows of another kind, and the first that accepts ends the search. A
        // row of a kind that no shelf has therefore counts as damaged as well.
        ForEachShelf([&](auto& shelf) { isRead = isRead || shelf.Read(row); });
        if (!isRead) throw FileError(fmt::format("The {} {} in the server's state is damaged", row.kind, row.key));
    }
    for (const auto& [uid, account] : accounts) accounts.Refresh(uid)->realm = this;
}

void Realm::Save() {
    if (_database) {
        std::vector<Database::Row> rows;
        ForEachShelf([&](const auto& shelf) { shelf.ListChanged(rows); });
        // Write comes before Keep: if it throws, the shelves still have their earlier copies for
        // Undo.
        _database->Write(rows);
    }
    ForEachShelf([](auto& shelf) { shelf.Keep(); });
}
