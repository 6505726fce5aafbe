#include "localserver/realm/Realm.h"

#include <cstring>

#include <fmt/core.h>

#include "client/data/tables/Table.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Json.h"

namespace {

constexpr int32_t kFormat = 1;

class FolderLoader : public iTableLoader {
public:
    explicit FolderLoader(std::string folder) : _folder(std::move(folder)) {}

    bool Load(std::string_view fileName, std::string& text) override {
        std::optional<std::string> read = Files::ReadText(fmt::format("{}/{}.tsv", _folder, fileName));
        if (read) text = std::move(*read);
        return read.has_value();
    }

private:
    std::string _folder;
};

}  // namespace

Realm::Realm(std::string tablesFolder, std::string stateFile)
    : _tablesFolder(std::move(tablesFolder)), _stateFile(std::move(stateFile)) {
    const std::optional<std::string> text = _stateFile.empty() ? std::nullopt : Files::Read(_stateFile);
    _saved = text ? *text : ToJson(State{.format = kFormat, .seed = Random().NextBits()});
    Restore();
}

const Table& Realm::Tables() {
    std::call_once(_tablesAreRead, [this] {
        FolderLoader loader(_tablesFolder);
        _tables = Table::LoadAll(loader);
    });
    return *_tables;
}

DateTime Realm::Now() const { return Clock::UtcNow().AddTicks(_addedTicks).WithKind(DateTimeKind::Utc); }

void Realm::SetTime(DateTime now) { _addedTicks = (now - Clock::UtcNow()).Ticks(); }

void Realm::SetSeed(uint64_t seed) {
    Change([=](State& state) {
        state.seed = seed;
        for (auto& [uid, account] : state.accounts) account.throws.clear();
        return true;
    });
}

uint64_t Realm::Seed(std::string_view purpose) const {
    const std::string hash = Sha256(fmt::format("{}/{}", _state.seed, purpose));
    uint64_t seed = 0;
    std::memcpy(&seed, hash.data(), sizeof seed);
    return seed;
}

Dice Realm::Dice(std::string_view subject, int64_t turn) const { return Seed(fmt::format("{}/{}", subject, turn)); }

bool Realm::Change(const std::function<bool(State&)>& work) {
    const std::lock_guard lock(_mutex);
    try {
        if (work(_state)) {
            Save();
            return true;
        }
    } catch (...) {
        Restore();
        throw;
    }
    Restore();
    return false;
}

void Realm::Change(int64_t uid, const std::function<void(Account&)>& work) {
    Change([&](State& state) {
        Account* account = state.accounts.Find(uid);
        if (!account) throw std::runtime_error(fmt::format("There is no player {}", uid));
        work(*account);
        return true;
    });
}

void Realm::ChangeAll(const std::function<void(Account&)>& work) {
    Change([&](State& state) {
        for (auto& [uid, account] : state.accounts) work(account);
        if (state.accounts.empty()) _greetings.push_back(work);
        return true;
    });
}

void Realm::Greet(Account& account) const {
    for (const auto& greeting : _greetings) greeting(account);
}

std::optional<Account> Realm::Find(int64_t uid) {
    const std::lock_guard lock(_mutex);
    const Account* account = _state.accounts.Find(uid);
    return account ? std::optional(*account) : std::nullopt;
}

std::vector<int64_t> Realm::Uids() {
    const std::lock_guard lock(_mutex);
    std::vector<int64_t> uids;
    for (const auto& [uid, account] : _state.accounts) uids.push_back(uid);
    return uids;
}

void Realm::Restore() {
    _state = {};
    const ReadResult read = FromJson(_saved, _state);
    if (!read || _state.format != kFormat) {
        throw FileError(fmt::format("Can't read {}: {}. Mend it, or move it away to start anew", _stateFile,
                                    read ? "it is no state of this server" : read.error));
    }
    for (auto& [uid, account] : _state.accounts) account.realm = this;
}

void Realm::Save() {
    std::string text = ToJson(_state);
    if (text != _saved && !_stateFile.empty()) {
        if (Files::Read(_stateFile).value_or(_saved) != _saved) {
            throw FileError(fmt::format("Can't write {}: somebody else has changed it", _stateFile));
        }
        Files::CreateFolderOf(_stateFile);
        Files::Write(_stateFile, text);
    }
    _saved = std::move(text);
}
