/*
 * Moves the records of a JSON file that lies beside the state file into a realm. The file is
 * parsed whole into an OldState first, and only then are accounts, receipts and chat lines handed
 * over, so a file that fails to parse changes nothing.
 */
#include "localserver/realm/OldState.h"

#include <filesystem>

#include <fmt/core.h>

#include "engine/device/Files.h"
#include "localserver/realm/Realm.h"

namespace {

struct OldState {
    OrderedMap<int64_t, Account> accounts;
    OrderedMap<std::string, int64_t> receipts;  // and for whom
    OrderedMap<std::string, std::vector<std::string>> chatLogs;
    FIELDS(OldState, accounts, receipts, chatLogs);
};

}  // namespace

std::string OldStateBeside(const std::string& stateFile) {
    std::string oldFile = std::filesystem::path(stateFile).replace_extension(".json");
    return Files::Exists(oldFile) ? oldFile : "";
}

void TakeOverOldState(Realm& realm, const std::string& oldFile) {
    OldState old;
    if (const ReadResult read = FromJson(Files::Read(oldFile).value_or(""), old); !read) {
        throw FileError(fmt::format("Can't read {}: {}. Mend it, or move it away to start anew", oldFile, read.error));
    }
    for (auto& [uid, account] : old.accounts) {
        account.realm = &realm;
        realm.accounts.Make(uid) = std::move(account);
    }
    for (const auto& [receipt, uid] : old.receipts) {
        // Receipts come after the accounts, since Find needs the account to be there. One whose
        // uid is unknown is dropped.
        if (Account* account = realm.accounts.Find(uid)) account->receipts.push_back(receipt);
    }
    for (auto& [name, lines] : old.chatLogs) realm.channels.Make(name).lines = std::move(lines);
}
