/*
 * Keeps a list of banned words up to date with a gateway, and finds or replaces those words in
 * texts. Init checks the local file and asks the gateway; the answer leads to a patch merged in
 * memory or to a whole file, which is downloaded, checked, decrypted, unpacked, stored and read.
 * Each step reports to SetWordFileUpdateState, which also acts on failures by asking again or
 * restarting the client. Revision, checksum and the wish for a full reload live in the preferences
 * and so outlast a restart. The checks at the end read nothing but _bannedWords.
 */
#include "client/reserve/screens/CompBannedWordManager.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/Table.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/device/Outside.h"
#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"
#include "engine/formats/Aes.h"
#include "engine/formats/Gzip.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/Json.h"
#include "engine/formats/JsonTree.h"
#include "engine/network/Http.h"
#include "engine/network/Url.h"
#include "engine/templates/Templates.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

COMPONENT(CompBannedWordManager);

namespace {

constexpr char kRevision[] = "wordRevision", kMustReload[] = "isReloadRevision", kMd5[] = "decryptFileMD5";
constexpr char kOn[] = "on";
constexpr int32_t kSuccess = 100;
constexpr int32_t kMostRestarts = 2;  // of the client; a gateway that always fails must not keep players out
constexpr int64_t kMostFileBytes = 8 << 20;
// Packed data can grow many times over, so the unpacked words have a limit of their own: 32 MiB,
// against 8 MiB for a transfer.
constexpr size_t kMostWordBytes = 32 << 20;

PerWorld<Ref<CompBannedWordManager>> bannedWordManager;
// Kept outside the component, so that a new manager in the same world goes on counting instead of
// starting from 0.
PerWorld<int32_t> restarts;

// The default code 0 is not kSuccess, so an answer passes only once 100 was read into it. A
// missing bundle means that there is nothing to update.
struct GatewayAnswer {
    int32_t resultCode = 0;
    std::optional<WordBundle> bundleInfo;
    FIELDS(GatewayAnswer, resultCode, bundleInfo);
};

void SavePreference(std::string_view key, int32_t value) {
    Preferences::SetInt(key, value);
    Preferences::Save();
}

/// The gateway names the file's address, which may lead nowhere else than to its own host.
bool IsOfGateway(const std::string& address) {
    const auto file = Url::Parse(address), gateway = Url::Parse(DOduradiraConfig::Instance().wordFilterUrl);
    // An address that cannot be parsed is refused, and so is one with the gateway's host but
    // another scheme.
    return file && gateway && file->host == gateway->host && file->scheme == gateway->scheme;
}

/// "all", or the same whatever the case.
bool Covers(std::string_view column, std::string_view value) {
    return EqualsIgnoringCase(column, "all") || EqualsIgnoringCase(column, value);
}

/// The word of an entry that counts; empty for any other.
std::string_view ActiveWord(std::string_view entry, std::string_view action, std::string_view language,
                            std::string_view country, std::string_view usage) {
    const auto columns = Split(entry, "\t");
    const bool counts = action == kOn && columns.size() >= 4 && Covers(columns[1], language) &&
                        Covers(columns[2], country) && Covers(columns[3], usage);
    return counts ? columns[0] : "";
}

/// How many bytes at its start are the word, whatever their case; 0 when they are not.
size_t MatchLength(std::string_view text, std::string_view word) {
    const size_t whole = text.size();
    while (!word.empty()) {
        if (text.empty()) return 0;
        std::string letter, wanted;
        AppendCodePoint(letter, TakeCodePoint(text));
        AppendCodePoint(wanted, TakeCodePoint(word));
        if (!EqualsIgnoringCase(letter, wanted)) return 0;
    }
    return whole - text.size();
}

/// In the text, from left to right. What was put in is not searched again.
std::string Replaced(std::string_view text, std::string_view word, std::string_view replacement) {
    std::string result;
    while (!text.empty()) {
        const size_t length = MatchLength(text, word);
        if (length > 0) {
            result += replacement;
            text.remove_prefix(length);
        } else {
            // Moves on by a whole character, so one of several bytes is never cut apart.
            AppendCodePoint(result, TakeCodePoint(text));
        }
    }
    return result;
}

/// What the tables allow around a word: "[./,/-]".
std::string TrimmedSigns() {
    std::string signs;
    if (JTableManager::IsNull()) return signs;
    const std::string_view allowed = Tables().TryGet_ConfigString(ConfigId::BannedWhiteSpaceChars).value_or("");
    for (const std::string_view piece : Split(Trim(allowed, "[]"), "/")) {
        // The signs are used as single bytes, so a piece that starts with a character beyond ASCII
        // is left out; one byte of it could match inside other characters.
        if (!piece.empty() && uint8_t(piece[0]) < 128) signs += piece[0];
    }
    return signs;
}

}  // namespace

// Its life

Ref<CompBannedWordManager> CompBannedWordManager::Create() {
    if (*bannedWordManager) return *bannedWordManager;
    // Only OnAwake fills bannedWordManager, so the object must be active before Init can be called
    // through it.
    Instantiate(Templates::Original("CompBannedWordManager"))->SetActive(true);
    if (*bannedWordManager) (*bannedWordManager)->Init();
    return *bannedWordManager;
}

void CompBannedWordManager::OnAwake() { *bannedWordManager = this; }

// Also the way to try again: after a failure SetWordFileUpdateState calls it, and the whole course
// starts over with a new request.
void CompBannedWordManager::Init() {
    SetWordFileUpdateState(WordFileUpdateState::Initialized);
    if (!Preferences::HasKey(kRevision)) SavePreference(kRevision, 0);
    // Must be known before the answer comes, as CheckBundleType patches only a valid file.
    _isLocalFileValid = IsValidLocalFile();
    StartRoutine(RequestPacket(RequestWordFilterGetBundleInfo()));
}

// More than a setter: the failure states act at once, and may start a new request or restart the
// client before the call returns. Callers should have nothing left to do after reporting one.
void CompBannedWordManager::SetWordFileUpdateState(WordFileUpdateState state) {
    wordFileUpdateState = state;
    switch (state) {
        case WordFileUpdateState::Requested_Fail:
        case WordFileUpdateState::DownLoaded_Fail:
            // A failed transfer may be a passing trouble, so it is tried again until
            // CheckAndRestart has had enough.
            ++_retryCount;
            if (!CheckAndRestart()) Init();
            return;
        case WordFileUpdateState::Requested_Fail_RevisionOrGameName:
        case WordFileUpdateState::FileNotExists:
            // Here the answer itself was bad, and asking the same again would not help. Forgetting
            // the revision and demanding a reload makes the next request start from nothing; the
            // reload flag also makes CheckAndRestart act at once.
            SavePreference(kRevision, 0);
            SavePreference(kMustReload, 1);
            CheckAndRestart();
            return;
        case WordFileUpdateState::Done: isWordFileUpdateDone = true; return;
        default: return;
    }
}

/// True also when the client has restarted often enough, and goes on without the words.
bool CompBannedWordManager::CheckAndRestart() {
    // With a maxRetryCount of 3, the first three failures return false and the fourth goes on to
    // the restart. A reload that is still due skips the waiting.
    if (Preferences::GetInt(kMustReload) == 0 && _retryCount <= maxRetryCount) return false;
    _retryCount = 0;
    // The count goes up before it is compared: the first two calls restart the client, the third
    // and later ones only log.
    if (++*restarts <= kMostRestarts)
        JKernel::Instance()->ResetAll();
    else
        Log::Warning("[CompBannedWordManager] the gateway does not answer, and its words are left out");
    return true;
}

// The gateway

std::string CompBannedWordManager::RequestWordFilterGetBundleInfo() const {
    return JsonTree::Object({{"type", "RequestWordfilterGetBundleInfo"},
                             {"appId", appIdAndroid},
                             {"game", gameName},
                             {"revision", Preferences::GetInt(kRevision)}})
        .ToString();
}

// The request is taken by value, since the routine goes on after its caller has returned.
Routine CompBannedWordManager::RequestPacket(std::string request) {
    SetWordFileUpdateState(WordFileUpdateState::Requesting);
    const HttpTransfer transfer = Http::Send({.url = DOduradiraConfig::Instance().wordFilterUrl + "/gateway.php",
                                              .method = HttpMethod::Post,
                                              .headers = {{"Content-Type", "application/json"}},
                                              .body = std::move(request),
                                              .timeoutSeconds = responseTimeOut,
                                              .mostBytes = kMostFileBytes});
    co_await transfer;
    GatewayAnswer answer;
    // The order tells two failures apart: without a successful transfer the same request is
    // repeated, while an unreadable body or a code other than 100 drops the revision.
    if (!transfer.Answer().IsSuccess()) co_return SetWordFileUpdateState(WordFileUpdateState::Requested_Fail);
    if (!FromJson(transfer.Answer().body, answer) || answer.resultCode != kSuccess)
        co_return SetWordFileUpdateState(WordFileUpdateState::Requested_Fail_RevisionOrGameName);
    SetWordFileUpdateState(WordFileUpdateState::Requested_Success);
    if (!answer.bundleInfo) co_return SetWordFileUpdateState(WordFileUpdateState::Done);
    CheckBundleType(*answer.bundleInfo);
}

// Chooses between patch and whole file. A patch needs a resultType of 0, a valid local file and no
// reload due. If the file is not valid, the same resultType leads to a download, provided that the
// bundle has an address; a resultType of 1 does so too.
void CompBannedWordManager::CheckBundleType(const WordBundle& bundle) {
    SetWordFileUpdateState(WordFileUpdateState::Updating);
    const bool mustReload = Preferences::GetInt(kMustReload) != 0;
    // Cleared before the download starts, so that a failure there counts as an ordinary retry and
    // not as a reason to restart at once.
    if (mustReload) SavePreference(kMustReload, 0);
    const bool isPatch = !mustReload && bundle.resultType == 0 && _isLocalFileValid;
    if (isPatch) {
        if (bundle.change) Merge(*bundle.change);
    } else if (!bundle.url.empty() && (mustReload || bundle.resultType == 0 || bundle.resultType == 1)) {
        StartRoutine(DownloadBannedWordFile(bundle));
    }
}

/// Only in memory: the next start asks again.
void CompBannedWordManager::Merge(const OrderedMap<std::string, WordBundle::Change>& changes) {
    SetWordFileUpdateState(WordFileUpdateState::Merged);
    // Must come first: reading the file clears the map, and would wipe out changes made before.
    MakeBannedWordFile();
    for (const auto& [name, change] : changes) {
        if (!change.word.empty() && !change.action.empty())
            _bannedWords[Join(std::array{change.word, change.lang, change.country, change.usage}, "\t")] =
                change.action;
    }
    // The file itself was not changed, so the checksum is that of the file and not of the merged
    // words.
    SaveLocalMD5(Files::Read(PathOf(fileName)).value_or(""));
    SetWordFileUpdateState(WordFileUpdateState::Updated);
}

// The bundle is copied, because the answer it came from is gone before the transfer ends.
Routine CompBannedWordManager::DownloadBannedWordFile(WordBundle bundle) {
    SetWordFileUpdateState(WordFileUpdateState::Downloading);
    // Checked before anything is sent, so an address elsewhere is never asked.
    if (!IsOfGateway(bundle.url)) co_return SetWordFileUpdateState(WordFileUpdateState::DownLoaded_Fail);
    Files::CreateFolder(FolderPath());
    const HttpTransfer transfer = Http::Send({.url = bundle.url,
                                              .headers = {{"Accept", "application/octet-stream"}},  // so none redirects
                                              .timeoutSeconds = responseTimeOut,
                                              .mostBytes = kMostFileBytes,
                                              .saveTo = PathOf(tempFileName)});
    co_await transfer;
    if (!transfer.Answer().IsSuccess()) co_return SetWordFileUpdateState(WordFileUpdateState::DownLoaded_Fail);
    SetWordFileUpdateState(WordFileUpdateState::DownLoaded_Success);
    if (DecryptAndDecompressFile(bundle)) MakeBannedWordFile();
    if (bundle.revision) SavePreference(kRevision, *bundle.revision);
}

// The file

std::string CompBannedWordManager::FolderPath() const { return Application::DataFolder() + fileSavePath; }

/// Of a file directly in its folder, which is all that a name may say.
std::string CompBannedWordManager::PathOf(const std::string& name) const {
    const std::string_view plain = Trim(name, "/");
    // "/words" is accepted as "words", while "a/b", ".." and an empty name throw.
    if (plain.empty() || plain.find('/') != plain.npos || plain.starts_with('.'))
        throw std::runtime_error("\"" + name + "\" is no name for a word file");
    return FolderPath() + "/" + std::string(plain);
}

// False for a missing file and for one whose bytes differ from those last stored. The case is
// ignored because SaveLocalMD5 stores upper case.
bool CompBannedWordManager::IsValidLocalFile() const {
    const auto words = Files::Read(PathOf(fileName));
    return words && EqualsIgnoringCase(ToHex(Md5(*words)), Preferences::GetString(kMd5));
}

void CompBannedWordManager::SaveLocalMD5(std::string_view bytes) {
    Preferences::SetString(kMd5, ToUpper(ToHex(Md5(bytes))));
    Preferences::Save();
}

// Decrypts first and unpacks then, as the file was packed before it was encrypted. Empty when
// either step fails.
std::optional<std::string> CompBannedWordManager::DecryptAndDecompress(std::string_view file) {
    const std::string vector(16, '\0');
    const auto packed = Aes::Decrypt(file, Outside<Secrets>().Get("wordFileKey"), vector);
    return packed ? FromZlib(*packed, kMostWordBytes) : std::nullopt;
}

// Size and checksum of the bundle describe the file as it was sent, so they are compared before it
// is decrypted. Either may be missing and is then not checked. The checksum saved below is another
// one, that of the unpacked words.
bool CompBannedWordManager::DecryptAndDecompressFile(const WordBundle& bundle) {
    SetWordFileUpdateState(WordFileUpdateState::Decrypted);
    const auto file = Files::Read(PathOf(tempFileName));
    if (!file || (bundle.fileSize && *bundle.fileSize != std::ssize(*file))) return false;
    if (bundle.md5 && !EqualsIgnoringCase(ToHex(Md5(*file)), *bundle.md5)) return false;
    const auto words = DecryptAndDecompress(*file);
    if (!words) return false;
    SetWordFileUpdateState(WordFileUpdateState::Uncompressed);
    // The file goes first, its checksum second: if the client stops in between, the two do not
    // match, and the file counts as invalid at the next start.
    Files::Write(PathOf(fileName), *words);
    SaveLocalMD5(*words);
    SetWordFileUpdateState(WordFileUpdateState::Updated);
    return true;
}

// Reads the stored file into memory and reports Done; it writes nothing. A missing file gives an
// empty list.
void CompBannedWordManager::MakeBannedWordFile() {
    ReadWords(Files::Read(PathOf(fileName)).value_or(""));
    SetWordFileUpdateState(WordFileUpdateState::Done);
}

void CompBannedWordManager::ReadWords(std::string_view words) {
    const std::string signs = TrimmedSigns();
    _bannedWords.clear();
    bool isHeader = true;
    for (const std::string_view line : Split(Trim(words), "\n")) {
        // The first line holds the titles of the columns and is skipped, as are empty lines.
        if (std::exchange(isHeader, false) || line.empty()) continue;
        // Without a tab the whole line is the word; find then gives npos, which min brings down to
        // the line's length.
        const size_t end = std::min(line.find('\t'), line.size());
        const std::string_view word = Trim(Trim(line.substr(0, end)), signs);
        // Only the word is trimmed, the other columns stay. With the signs ".,-" the word ".foo-"
        // is stored as "foo", and lines that become equal this way end up as one entry.
        _bannedWords[std::string(word).append(line.substr(end))] = kOn;
    }
}

// The checks

std::string CompBannedWordManager::CheckContainsBannedWord(std::string_view text, std::string_view language,
                                                           std::string_view country, std::string_view usage) const {
    const std::string lower = ToLower(text);
    for (const auto& [entry, action] : _bannedWords) {
        const std::string_view word = ActiveWord(entry, action, language, country, usage);
        if (!word.empty() && lower.find(ToLower(word)) != lower.npos) return std::string(word);
    }
    return {};
}

std::string CompBannedWordManager::ApplyBannedWordsFilter(std::string_view sentence, std::string_view replacement,
                                                          std::string_view language, std::string_view country,
                                                          std::string_view usage) const {
    // Whether a word occurs is decided by the original sentence, while the replacing goes on in
    // the result so far. With "bad" listed and "***" as replacement, "Bad day" becomes "*** day".
    // Where two words overlap, the one handled first may leave nothing for the other.
    const std::string lower = ToLower(sentence);
    std::string result(sentence);
    for (const auto& [entry, action] : _bannedWords) {
        const std::string_view word = ActiveWord(entry, action, language, country, usage);
        // As designed: a listed word with a capital stays.
        if (!word.empty() && lower.find(word) != lower.npos) result = Replaced(result, word, replacement);
    }
    return result;
}
