// The device has one account at each provider, which belongs to one player at most. Whoever sits at it is of age, and
// in a conflict keeps the player that he has.

#include <algorithm>
#include <cstring>

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "client/platform/publisher/local/PublisherPage.h"
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "engine/formats/Guid.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/SecureRandom.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/Numbers.h"

namespace {

using Code = ResultAPI::Code;
using ErrorCode = ResultAPI::ErrorCode;
using ProviderType = AuthV4::ProviderType;

// Agrees with the lower age of 18 that TellAgeRange gives; change them together.
constexpr char kDateOfBirth[] = "1990-01-01";

/// What outlasts a run.
struct Accounts {
    // Made by the first set-up and then kept. HashedDi is derived from it, so a new one would
    // change the player's identity too.
    std::string did;
    int64_t lastPlayerId = 0;  // 0 after a sign-out
    bool isAutoLoginEnabled = true;
    // A name occurs once, so an account has one owner, while one player may own several accounts.
    OrderedMap<std::string, int64_t> owners;  // of the providers' accounts, by the provider's name
    // In the order of storing, with nobody twice.
    std::vector<int64_t> storedPlayerIds;

    // Gives a fresh copy each time. A change to it is lost unless it is made through Change.
    static Accounts Load() { return ReadFields<Accounts>(LocalSdk::Kept("AuthV4", "accounts")); }
    // Reads, changes and writes the whole record. The function that is passed must not call Change
    // itself, since the outer call would then write its older copy over the inner one's work.
    static void Change(const auto& change) {
        Accounts accounts = Load();
        change(accounts);
        LocalSdk::Keep("AuthV4", "accounts", JsonTree::From(accounts));
    }

    FIELDS(Accounts, did, lastPlayerId, isAutoLoginEnabled, owners, storedPlayerIds);
};

// The sign-in of this run. SignInAs and SignOut replace it as a whole, which also drops a pending
// conflict.
struct Session {
    bool isSetUp = false;
    // 0 while nobody is signed in, which is what SignedIn tests.
    int64_t playerId = 0;
    int64_t conflictPlayerId = 0;  // who owns the account that could not be linked
};
PerWorld<Session> session;

JsonTree Providers() { return JsonTree::List({"GUEST", "ORLIX", "GOOGLE", "SIGNIN_APPLE"}); }

/// By chance, so that devices which share a server don't share players, and nobody can guess one. JSON's numbers hold
/// it.
int64_t NewPlayerId() {
    uint64_t chance = 0;
    std::memcpy(&chance, SecureRandomBytes(sizeof chance).data(), sizeof chance);
    // Dropping 12 of the 64 bits leaves less than 2^52, about 4.5 million billion. With the ten
    // billion added, the id stays below 2^53, up to which a double holds each whole number
    // exactly. The sum also can't be 0, which stands for nobody.
    return 10'000'000'000 + int64_t(chance >> 12);
}

std::string TokenOf(int64_t playerId) { return PlayerToken(LocalSdk::Setting("appKey").AsText(), playerId); }

AuthV4::ProviderInfo AccountAt(const std::string& provider) {
    // A name that the enum lacks, such as the "key-" names of ProviderOf, becomes CUSTOM but keeps
    // its text. The account's own id is made from the name, so GOOGLE gives local-GOOGLE.
    return {FromName<ProviderType>(provider).value_or(ProviderType::CUSTOM), provider, "local-" + provider};
}

AuthV4::ProfileInfo ProfileOf(int64_t playerId) { return {playerId, "Player " + std::to_string(playerId)}; }

/// Null for 0.
JsonTree PlayerInfoOf(int64_t playerId) {
    if (playerId == 0) return {};
    const Accounts accounts = Accounts::Load();
    JsonTree known = JsonTree::List(), custom = JsonTree::List();
    for (const auto& [provider, owner] : accounts.owners) {
        if (owner == playerId)
            (FromName<ProviderType>(provider) ? known : custom).Add(JsonTree::From(AccountAt(provider)));
    }
    JsonTree player = JsonTree::From(ProfileOf(playerId));
    // Only the signed-in player gets a token. The record of the other player in a conflict goes
    // out without one.
    if (playerId == session->playerId) player.Set("playerToken", TokenOf(playerId));
    return player.Set("did", accounts.did).Set("providerInfoData", known).Set("customProviderInfoData", custom);
}

void AnswerWithPlayer(LocalCall& call) { call.Answer({{"playerInfo", PlayerInfoOf(session->playerId)}}); }

/// Fails the call where nobody is signed in.
template <void (*kRun)(LocalCall&)> void SignedIn(LocalCall& call) {
    // The handler is a template argument, so that each guarded handler is a plain function that
    // fits into the tables. It may rely on a player id other than 0.
    session->playerId != 0 ? kRun(call) : call.Fail(ErrorCode::INVALID_SESSION, Code::AuthV4NeedSignIn);
}

// Signing in and out

bool IsAutoSignIn() {
    const Accounts accounts = Accounts::Load();
    return accounts.isAutoLoginEnabled && accounts.lastPlayerId != 0;
}

void SetUp(LocalCall& call) {
    Accounts::Change([](Accounts& accounts) {
        // Later set-ups find the id and leave it alone.
        if (accounts.did.empty()) accounts.did = Guid::Random().ToDigits();
    });
    // Only the flag changes, so a second set-up keeps whoever is signed in. The accounts are
    // loaded again below, after the change, so that a did made just now is in the answer.
    session->isSetUp = true;
    call.Answer({{"isAutoSignIn", IsAutoSignIn()}, {"did", Accounts::Load().did}, {"providerTypeList", Providers()}});
}

/// As a new player for 0. The provider's account, if one is named, is then his.
void SignInAs(LocalCall& call, int64_t playerId, const std::string& provider = {}) {
    // Each way of signing in ends in this function, so the set-up is checked in this one place.
    if (!session->isSetUp) return call.Fail(ErrorCode::NEED_INITIALIZE, Code::AuthV4NotInitialized);
    // Comes before the change, so that the new id and not 0 is kept as the last player and as the
    // account's owner.
    if (playerId == 0) playerId = NewPlayerId();
    Accounts::Change([&](Accounts& accounts) {
        accounts.lastPlayerId = playerId;
        if (!provider.empty()) accounts.owners[provider] = playerId;
    });
    *session = {.isSetUp = true, .playerId = playerId};
    // Has to follow the new session, from which both the player and his right to a token are read.
    AnswerWithPlayer(call);
}

/// The last player, else one whom a provider knows, else a new guest.
void SignInAsUsual(LocalCall& call) {
    const Accounts accounts = Accounts::Load();
    // The owners count only while there is no last player, and begin() may be read only because
    // the map is not empty. With neither, lastPlayerId is passed on as 0, which makes SignInAs
    // create a player.
    const bool asksProvider = accounts.lastPlayerId == 0 && !accounts.owners.empty();
    SignInAs(call, asksProvider ? accounts.owners.begin()->second : accounts.lastPlayerId);
}

/// Each key of authentication is the account at a provider of its own.
std::string ProviderOf(const LocalCall& call) {
    // The hash keeps the key itself out of the kept accounts, yet the same key gives the same name
    // in each run and so finds its owner again.
    if (!call["authKey"].IsNull()) return "key-" + ToHex(Sha256(call["authKey"].AsText()));
    return call["providerType"].AsText(call["providerName"].AsText());
}

void SignIn(LocalCall& call) {
    const std::string provider = ProviderOf(call);
    if (provider == "AUTO") return SignInAsUsual(call);
    // Each sign-in as a guest makes a new player, even if the last one was a guest too. The way
    // back to him is AUTO.
    if (provider == "GUEST") return SignInAs(call, 0);
    // A provider without an owner gives 0, so its first sign-in makes a player and records him as
    // the owner. The next one finds him and records the same owner again.
    SignInAs(call, Accounts::Load().owners.ValueOr(provider), provider);
}

void SignOut(LocalCall&) {
    // The owners and stored ids stay, so the player can still be reached through his provider or
    // from the stored list.
    Accounts::Change([](Accounts& accounts) { accounts.lastPlayerId = 0; });
    *session = {.isSetUp = true};
}

void DeletePlayer(LocalCall& call) {
    Accounts::Change([](Accounts& accounts) {
        std::erase(accounts.storedPlayerIds, session->playerId);
        // Walks over a copy, since Remove changes the map itself during the loop.
        for (const auto& [provider, owner] : OrderedMap(accounts.owners)) {
            if (owner == session->playerId) accounts.owners.Remove(provider);
        }
    });
    // Stands last, because the steps above need the player's id, which the sign-out clears.
    SignOut(call);
}

void SetAutoLogin(LocalCall& call) {
    Accounts::Change([&](Accounts& accounts) { accounts.isAutoLoginEnabled = call["enabled"].AsFlag(); });
    call.Answer({{"enabled", call["enabled"]}});
}

void GetProfiles(LocalCall& call) {
    JsonTree profiles = JsonTree::List();
    // An id that can't be read as a number becomes 0 and still gets a profile, so the answer has
    // as many entries as the question.
    for (const JsonTree& id : call["playerIdList"].Items())
        profiles.Add(JsonTree::From(ProfileOf(ParseNumber<int64_t>(id.AsText()).value_or(0))));
    call.Answer({{"profileInfoList", profiles}});
}

// Several players on one device

void StorePlayerId(LocalCall&) {
    Accounts::Change([](Accounts& accounts) {
        // Storing a player again moves him to the end instead of listing him twice.
        std::erase(accounts.storedPlayerIds, session->playerId);
        accounts.storedPlayerIds.push_back(session->playerId);
    });
}

void DeleteStoredPlayerId(LocalCall& call) {
    Accounts::Change([&](Accounts& accounts) { std::erase(accounts.storedPlayerIds, call["playerId"].AsInt64()); });
}

void SignInAsStored(LocalCall& call) {
    const int64_t playerId = call["playerId"].AsInt64();
    // Without this test a call could sign in as any number, and 0 would make a new player. The
    // list never holds 0, as storing needs a signed-in player.
    if (std::ranges::count(Accounts::Load().storedPlayerIds, playerId) == 0)
        return call.Fail(ErrorCode::INVALID_PARAM, Code::AuthV4InvalidParamPlayerID);
    SignInAs(call, playerId);
}

// Providers and conflicts

void Connect(LocalCall& call) {
    const std::string provider = ProviderOf(call);
    // An account without an owner counts as the player's own, so it passes the test and is linked
    // below. One that is already his passes too, and nothing changes.
    const int64_t owner = Accounts::Load().owners.ValueOr(provider, session->playerId);
    if (owner != session->playerId) {
        // Kept for SelectConflict, which accepts this player or the current one.
        session->conflictPlayerId = owner;
        // The two services that share this handler read the other player from different keys.
        const char* key = call["class"] == "AuthV4" ? "conflictPlayer" : "playerInfo";
        return call.Fail(ErrorCode::CONFLICT_PLAYER, Code::AuthV4ConflictPlayer, {{key, PlayerInfoOf(owner)}});
    }
    Accounts::Change([&](Accounts& accounts) { accounts.owners[provider] = owner; });
    AnswerWithPlayer(call);
}

void Disconnect(LocalCall& call) {
    // An account without an owner gives 0, which can't be the current player because SignedIn has
    // ruled it out. Accounts that are unlinked and those of another player thus fail alike.
    if (Accounts::Load().owners.ValueOr(ProviderOf(call)) != session->playerId)
        return call.Fail(ErrorCode::INVALID_PARAM, Code::AuthV4ProviderAlreadyDisconnected);
    Accounts::Change([&](Accounts& accounts) { accounts.owners.Remove(ProviderOf(call)); });
    AnswerWithPlayer(call);
}

void SelectConflict(LocalCall& call) {
    // Without a choice in the call, the account's owner is taken. If player 5 is signed in and 9
    // owns the account, 5 and 9 are accepted and 7 is refused.
    const int64_t chosen = call["selectedPlayerId"].AsInt64(session->conflictPlayerId);
    // No conflict needs a test of its own: the default choice would then be 0 and equal
    // conflictPlayerId, and SignInAs would make a new player of it.
    if (session->conflictPlayerId == 0 || (chosen != session->conflictPlayerId && chosen != session->playerId))
        return call.Fail(ErrorCode::INVALID_PARAM, Code::AuthV4InvalidConflictInfo);
    // No provider is named, so the account stays with its owner whoever is chosen. The new session
    // ends the conflict.
    SignInAs(call, chosen);
}

// Leaves conflictPlayerId as it is, so that switchAccount can still follow.
void ShowConflict(LocalCall& call) { call.Answer({}, {.code = Code::AuthV4PlayerResolved}); }
void CheckProvider(LocalCall& call) { call.Answer({{"providerInfo", JsonTree::From(AccountAt(ProviderOf(call)))}}); }
void Dismiss(LocalCall& call) { call.Answer({{"isDismiss", true}}); }

// Age and identity

std::string HashedDi() { return ToHex(Sha256(Accounts::Load().did)); }

void Identify(LocalCall& call) {
    call.Answer({{"identity", JsonTree::From(AuthV4::Identity{.dateOfBirth = kDateOfBirth, .hashedDi = HashedDi()})}});
}

void TellAgeRange(LocalCall& call) { call.Answer({{"ageRange", JsonTree::From(AuthV4::AgeRange{.ageLower = 18})}}); }

template <PublisherPage::Kind kKind> void ShowPage(LocalCall& call) { PublisherPage::Open(kKind, call.WhenClosed()); }

// An entry with a name alone has no function of its own here. The two that settle a conflict
// without a choice use the usual sign-in, because the signed-in player is also the last one and so
// is kept.
constexpr LocalService::Operation kOperations[] = {
    {"setup", SetUp},
    {"checkMaintenance"},
    {"checkBlacklist"},

    {"signIn", SignIn},
    {"signInWithAuthKey", SignIn},
    {"showSignIn", SignInAsUsual},
    {"signOut", SignedIn<SignOut>},
    {"playerDelete", SignedIn<DeletePlayer>},
    {"isAutoSignIn", [](LocalCall& call) { call.Return({{"isAutoSignIn", IsAutoSignIn()}}); }},
    {"setAutoLoginEnabled", SetAutoLogin},
    {"getPlayerInfo", [](LocalCall& call) { call.Return({{"getPlayerInfo", PlayerInfoOf(session->playerId)}}); }},
    {"getProfile", GetProfiles},
    {"refreshAccessToken",
     SignedIn<[](LocalCall& call) { call.Answer({{"accessToken", Guid::Random().ToDigits()}}); }>},

    {"signInWithStoredPlayerId", SignInAsStored},
    {"getStoredPlayerIdList",
     [](LocalCall& call) { call.Answer({{"playerIdList", Accounts::Load().storedPlayerIds}}); }},
    {"storeCurrentPlayerId", SignedIn<StorePlayerId>},
    {"deleteStoredPlayerId", DeleteStoredPlayerId},

    {"connect", SignedIn<Connect>},
    {"connectWithAuthKey", SignedIn<Connect>},
    {"disconnect", SignedIn<Disconnect>},
    {"disconnectWithName", SignedIn<Disconnect>},
    {"checkProvider", CheckProvider},
    {"setProviderChangedListener", [](LocalCall& call) { call.LeaveUnanswered(); }},
    {"getProviderFriendsList", [](LocalCall& call) { call.Answer({{"providerType", call["providerType"]}}); }},
    {"selectConflict", SelectConflict},
    {"showConflictSelection", SignInAsUsual},
    {"resolveConflict", SignInAsUsual},

    {"showProfile"},
    {"showInquiry", ShowPage<PublisherPage::Kind::Support>},
    {"showMyInquiry"},
    {"showChatbotInquiry"},
    {"showTerms", ShowPage<PublisherPage::Kind::Terms>},
    {"resetAgreement"},
    {"showDeviceManagement"},
    {"requestPermissionViewData", [](LocalCall& call) { call.Answer({{"data", JsonTree::Object()}}); }},
    {"showGameCenterLoginCancelDialog", Dismiss},

    {"showAdultConfirm"},
    {"getAgeGateU13"},
    {"checkAgeGate", [](LocalCall& call) { call.Answer({{"dateOfBirth", kDateOfBirth}}); }},
    {"getParentalConsentInfo"},
    {"getHashedDi", [](LocalCall& call) { call.Answer({{"hashedDi", HashedDi()}}); }},
    {"showIdentityVerification", Identify},
    {"getAgeRange", TellAgeRange},
    {"showAgeRangeUpdatePermission", TellAgeRange},
};
const LocalService kService("AuthV4", kOperations, Code::AuthV4CancelDialog);

// The same handlers under the helper's names, so both services share one session and one set of
// accounts. This signIn ignores any provider that the call names.
constexpr LocalService::Operation kHelperOperations[] = {
    {"signIn", SignInAsUsual},
    {"signOut", SignedIn<SignOut>},
    {"playerDelete", SignedIn<DeletePlayer>},

    {"getIDPList", [](LocalCall& call) { call.Return({{"idpList", Providers()}}); }},
    {"syncAccount", SignedIn<Connect>},
    {"connect", SignedIn<Connect>},
    {"disconnect", SignedIn<Disconnect>},
    {"showGameCenterLoginCancelDialog", Dismiss},

    {"showConflict", ShowConflict},
    {"switchAccount", SelectConflict},
    {"resolveConflict", SignInAsUsual},

    {"showLeaderboard", SignedIn<AnswerWithPlayer>},
    {"leaderboardsSubmitScore", SignedIn<AnswerWithPlayer>},
    {"showAchievements", SignedIn<AnswerWithPlayer>},
    {"achievementsReveal", SignedIn<AnswerWithPlayer>},
    {"achievementsUnlock", SignedIn<AnswerWithPlayer>},
    {"achievementsIncrement", SignedIn<AnswerWithPlayer>},
};
const LocalService kHelper("AuthV4Helper", kHelperOperations, Code::AuthV4ProviderLoginCancel);

}  // namespace

// The session is hidden in this file, so other local services ask for the player here. They get 0
// while nobody is signed in.
int64_t LocalSdk::PlayerId() { return session->playerId; }
