/*
 * Finds the account of the player who logs in, or opens one, and then fills the answer to his
 * login. FindOrOpenAccount comes first: a new account is always built as a beginner's, then gets
 * its first dragon, and is made rich on top of that if asked. Welcome then brings the account up
 * to date, and only afterwards copies its state into the answer. Both work directly on the realm's
 * account, so what they change stays.
 */
#include "localserver/account/Login.h"

#include <algorithm>
#include <map>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/data/tables/system/SubTable_String.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "engine/values/Format.h"
#include "localserver/account/Lesson.h"
#include "localserver/account/RichAccount.h"
#include "localserver/events/Events.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/people/Names.h"
#include "localserver/people/Plunder.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/shop/Shop.h"

namespace {

constexpr int32_t kMinutesFromUtc = 9 * 60;

// The row belongs to the tables and isn't copied. A table without a fitting row throws, so an
// account is never begun with a gap in its place.
template <class Rows> const typename Rows::Row& FirstOf(const Account& account, auto passes) {
    const auto* row = account.Tables().Get<Rows>().FindIf(passes);
    if (!row) throw TableError(fmt::format("{} has nothing for a beginner", TableClass::Of<Rows>().name));
    return *row;
}

template <class Rows> const typename Rows::Row& FirstOf(const Account& account) {
    return FirstOf<Rows>(account, [](const auto&) { return true; });
}

/// Also those that the tables have gained since the last login.
void AddMissingAssets(Account& account) {
    for (const auto& row : account.Tables().Get<SubTable_AssetMoney>()) {
        // A money with a colonyAssetId is the sum of others, so it gets no entry of its own.
        if (row.colonyAssetId.empty()) account.money.Add(row.assetId, {std::string(row.assetId), row.initialCount});
    }
    for (const auto& row : account.Tables().Get<SubTable_AssetEnergy>()) {
        account.energies.Add(
            row.assetId,
            {.name = std::string(row.assetId), .count = row.initialCount, .chargingBeginTime = account.Now()});
    }
}

/// Older versions left them with whom had learnt all.
void TradeUselessCopies(Account& account) {
    for (const auto& line : account.Tables().Get<SubTable_EvolutionSet>()) {
        if (account.dragons.Contains(line.evolutionSetId)) account.TradeUselessCopies(line);
    }
}

/// Those of a kind wait in one stack, up to as many as a spin can bring at once. Only from a login on, since until then
/// his client knows them by their ids.
void JoinHatchedEggs(Account& account) {
    std::map<std::string, DragonEggInfo*> stacks;  // by kind
    std::vector<std::string> joined;
    for (auto& [id, egg] : account.eggs) {
        // An egg joins only when both its times are over; one that still waits for either keeps
        // its own entry and id.
        if (std::max(egg.protectionTime, egg.completeTime) > account.Now()) continue;
        DragonEggInfo*& stack = stacks[egg.tableId];
        // With a limit of 10, eggs of 6, 3 and 4 become stacks of 9 and 4: the third would make
        // 13, so it starts the next stack. A stack once left behind isn't filled up later.
        if (stack && stack->count + egg.count <= TICKET_MULTIPLE.back()) {
            stack->count += egg.count;
            joined.push_back(id);
        } else {
            stack = &egg;
        }
    }
    // Removed only now, because the loop above walks through these eggs and the stacks point into
    // them.
    for (const std::string& id : joined) account.eggs.Remove(id);
}

const SubTableItem_EvolutionSet& FirstDragon(const Account& account, RarityId rarity) {
    return FirstOf<SubTable_EvolutionSet>(account, [=](auto& row) { return row.rarityId == rarity; });
}

// The decks stay without a name here, which SetLanguage takes as a sign to name them. They must
// exist before GiveFirstTeam, which puts the dragon into the first of each world.
void MakeDecks(Account& account) {
    for (const std::string_view world : WorldId::GetWorldList()) {
        account.user.gameInfo.modeDeckInfo[world] = 0;
        for (int32_t index = 0; index < WorldId::GetMaxDeckCount(world); ++index) {
            // The client fills each empty one from that in use, when it is first needed.
            account.decks.push_back({std::string(world), index});
        }
    }
}

/// In any language: he may have chosen another one since.
bool IsNamedByGame(const Account& account, const DeckInfo& deck) {
    const auto* names = account.Tables().Get<SubTable_String>().Get_Item(StringId::Str_UI_Dragon_PresetName);
    // Tries the preset name in every language, with the deck's number counted from one: the deck
    // of index 0 is compared with the name for 1. If the string is missing from the tables, no
    // name counts as the game's.
    return names && std::ranges::any_of(NamesOf(eLanguage{}).Members(), [&](const EnumNames::Member& language) {
               return deck.deckName == Format(names->GetString(eLanguage(language.number)), {deck.deckIdx + 1});
           });
}

/// The teams that he hasn't named himself change their names with it.
void SetLanguage(Account& account, const std::string& language) {
    // Set before the loop, since the new names are to be in this language. The old language isn't
    // needed, as IsNamedByGame tries them all.
    account.language = language;
    for (DeckInfo& deck : account.decks) {
        if (deck.deckName.empty() || IsNamedByGame(account, deck))
            deck.deckName = account.Text(StringId::Str_UI_Dragon_PresetName, {deck.deckIdx + 1});
    }
}

/// Who has had all lessons has the dragon of the first. A newcomer has a hatchling, which can be in no team.
void GiveFirstTeam(Account& account, bool isTaught) {
    Gains gains;
    const auto& line = FirstDragon(account, isTaught ? RarityId::Rare : RarityId::None);
    account.GiveDragon(line, 1, gains);
    // A newcomer keeps his lessons and his empty decks. Both other kinds of player go on, as the
    // rich one is built upon a beginner.
    if (!isTaught) return;
    FinishLessons(account);
    const std::string dragon(line.evolutionSetId);
    account.profile.helperDragonId = dragon;
    for (DeckInfo& deck : account.decks) {
        // The first deck of every world gets the same dragon, not only that of the campaign.
        if (deck.deckIdx == 0) deck.deckSetting = std::vector<DeckSetting>{{.id = dragon}};
    }
}

/// All that no step of the star road opens.
void OpenFirstContents(Account& account) {
    for (const auto& content : account.Tables().Get<SubTable_Contents>()) {
        const auto opensIt = [&](const SubTableItem_StarRoad& step) {
            return std::ranges::count(step.rewards, content.id, &SubTableItem_StarRoadReward::id) > 0;
        };
        // What some step does reward is left out, so that the star road still has it to give.
        if (!account.Tables().Get<SubTable_StarRoad>().FindIf(opensIt)) account.Give({content.id, 1});
    }
}

/// Whoever closes the game that early hears its story again.
bool IsAtStart(const Account& account) {
    const GameInfo& progress = account.user.gameInfo;
    return progress.tutorialIdx == FirstOf<SubTable_Tutorial>(account).tutorialId && progress.tutorialStep == 0 &&
           !account.HasDone(Deed::Spin);
}

std::string KeeperWith(const Account& account, int64_t number) {
    return account.Text(StringId::Str_UI_PlayerInfor_Title) + std::to_string(number);
}

/// With his own number, unless somebody has taken that name.
std::string FirstName(const Account& account) {
    // At most five digits: the uid 1234567 gives 34567. NameOfNobody draws numbers from 100'000
    // up, so a name it finds can't be the one that another player would get here by his uid.
    std::string own = KeeperWith(account, account.user.uid % 100'000);
    return IsTaken(*account.realm, own, account.user.uid) ? NameOfNobody(account) : own;
}

// Needs the realm, the language and the uid to be set already, for the name is made of them. The
// game info is replaced as a whole, so MakeDecks, which writes into it, has to come later.
void StartAsBeginner(Account& account) {
    const int32_t tamer = FirstOf<SubTable_GoddessCloth>(account).id;
    account.user.nick = FirstName(account);
    account.user.gameInfo = {.stageRewardTime = account.Now(),
                             .equipTamer = tamer,
                             .dragonMasteryLevel = FirstOf<SubTable_DragonMastery>(account).level,
                             .tutorialIdx = FirstOf<SubTable_Tutorial>(account).tutorialId,
                             .lastWorldId = WorldId::Campaign};
    account.profile.currProfileId = FirstOf<SubTable_Profile>(account, [](auto& row) { return row.type == 0; }).id;
    account.profile.currFrameId = FirstOf<SubTable_Profile>(account, [](auto& row) { return row.type == 1; }).id;
    account.Give({tamer, 1});
    account.Give({account.profile.currProfileId, 1});
    account.Give({account.profile.currFrameId, 1});
    MakeDecks(account);
    OpenFirstContents(account);
}

/// Null when there is none yet.
Account* FindByPlayerId(Realm& realm, int64_t playerId) {
    for (const auto& [uid, account] : realm.accounts) {
        // The walk yields the accounts as const, so the one found is fetched again by its uid for
        // changing.
        if (account.user.playerid == playerId) return realm.accounts.Find(uid);
    }
    return nullptr;
}

/// By whose link he has come. Null for who came by himself, or was here before.
const Account* InviterOf(Realm& realm, const ReqLogin& request) {
    const Account* inviter = realm.accounts.Look(UidOf(request.inviterPlayerId));
    // The link names an account. If its player has left that one, the invitation counts for the
    // account he plays now, and for nobody if he has none.
    if (inviter && inviter->formerPlayerId != 0) inviter = FindByPlayerId(realm, inviter->formerPlayerId);
    // A player who has left an account before is no newcomer, so beginning again doesn't count for
    // an inviter.
    const bool isNew = request.isInvited && FormerLivesOf(realm, request.playerid) == 0;
    return isNew && inviter && inviter->user.playerid != 0 ? inviter : nullptr;
}

Account& OpenAccount(Realm& realm, const ReqLogin& request, NewPlayer newPlayer) {
    // Looked up while the new account doesn't exist yet, so that it can't be found as its own
    // inviter.
    const Account* inviter = InviterOf(realm, request);
    const int64_t uid = realm.NewNumber();
    Account& account = realm.accounts.Make(uid);
    // Comes before all else, because the name, the dice and the greeting go through the realm.
    account.realm = &realm;
    account.language = request.glang;
    // The uid also yields the friend code and the offset: 1234 gives F1234 and 34.
    account.user = {.uid = uid,
                    .playerid = request.playerid,
                    .friendCode = fmt::format("F{}", uid),
                    .createTimeStamp = account.Now(),
                    .serverTimeOffset = kMinutesFromUtc,
                    .seedOffset = int32_t(uid % 100)};
    StartAsBeginner(account);
    GiveFirstTeam(account, newPlayer != NewPlayer::Newcomer);
    // Runs after the beginner's setup and overwrites much of it, such as the game info and the
    // decks. In the opposite order the beginner's values would win.
    if (newPlayer == NewPlayer::Rich) MakeRich(account, account.Tables(), account.realm->Now());
    if (inviter) ComeInvitedBy(account, inviter->user.uid);
    account.profile.uid = uid;
    // The profile holds its own copy of the nick, so it is taken once the name is settled.
    account.profile.nick = account.user.nick;
    account.profile.state = NameOf(eProfileState::Mine);
    // Last, so that the realm meets a complete account.
    realm.Greet(account);
    return account;
}

}  // namespace

std::string NameOfNobody(const Account& account) {
    auto dice = account.realm->Dice("name", account.user.uid);
    std::string name;
    // Draws again while the name is taken or is the one he bears now, so the result always differs
    // from his present name.
    do name = KeeperWith(account, dice.NextInt(100'000, 1'000'000));
    while (name == account.user.nick || IsTaken(*account.realm, name, account.user.uid));
    return name;
}

Account& FindOrOpenAccount(Realm& realm, const ReqLogin& request, NewPlayer newPlayer) {
    Account* known = FindByPlayerId(realm, request.playerid);
    Account& account = known ? *known : OpenAccount(realm, request, newPlayer);
    // Also for a new account, whose decks have no names until now; those of a rich one bear the
    // game's names and are translated here.
    SetLanguage(account, request.glang);
    JoinHatchedEggs(account);
    account.profile.country = request.country;
    return account;
}

int64_t FormerLivesOf(const Realm& realm, int64_t playerId) {
    return std::ranges::count_if(realm.accounts,
                                 [=](const auto& one) { return one.second.formerPlayerId == playerId; });
}

ResLogin Welcome(Account& account) {
    account.user.timestamp = account.profile.lastAccessTimeMs = account.Now();
    AddMissingAssets(account);
    TradeUselessCopies(account);

    ResLogin answer;
    // The login is counted in either case, since the left side is evaluated first. Later logins
    // still answer as new while he is at the very start of the first lesson without a spin.
    answer.isNew = account.logins++ == 0 || IsAtStart(account);
    account.CatchUp();
    RenewClanCard(account);
    // Taken out and emptied in one step, so that the next login doesn't tell the same income
    // again.
    Account::Absence absence = std::exchange(account.absence, {});
    answer.offlineRewards = std::move(absence.income);
    answer.lastRewardGapTime = absence.seconds;
    // Follows the additions and the catching up, so that the answer shows the account as they have
    // left it.
    TellChanges({}, account, answer);
    answer.attackerProfileList = AttackersOf(account);
    answer.ranking = account.profile.ranking;
    TellRecentChat(account, answer);
    answer.runeInfo = account.runes;
    answer.pruchaseHistory = PurchaseHistory(account);
    answer.service.emplace();
    answer.userType = "normal";
    // The ledgers come last and receive an answer whose other parts are already filled in.
    account.ledgers.Welcome(account, answer);
    return answer;
}
