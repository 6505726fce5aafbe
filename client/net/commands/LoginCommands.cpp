/*
 * Turns a successful login into a running session. ResLogin::OnRead first makes a refusal of an
 * answer that names no player. RequestExecutor_Login then checks the result and the tables, and
 * BeginSession creates the player, makes him the current one and fills his stores. The order
 * matters: listeners hear of the player before his stores are filled, while the settings are reset
 * from the filled ones. If a step throws, the player data is cleared, so that a session is either
 * complete or not there.
 */
#include "client/net/commands/LoginCommands.h"

#include <array>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/system/SubTable_InactiveUserPush.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/chat/ChatController.h"
#include "engine/device/Clock.h"
#include "engine/values/Numbers.h"

namespace {

/// The stored form is another each time, and writing the file holds up the frame; so what is known stays as it is.
void RememberId(std::string_view name, int64_t id) {
    const std::string key = EncodeUtil::Hash(name), text = std::to_string(id);
    const std::string& password = EncodeUtil::StoragePassword();
    const int phase = EncodeUtil::StoragePhase();
    // The stored text has to be decoded for this, because two encodings of the same id don't match
    // each other.
    if (EncodeUtil::Decode(Preferences::GetString(key), password, phase, true) == text) return;
    Preferences::SetString(key, EncodeUtil::Encode(text, password, phase, true));
}

void RememberAccount(const User& user) {
    // Both ids are set before the one Save, so that the file needn't be written for each.
    RememberId("uid", user.playerid);
    RememberId("orlixPlayerId", JMarketPlatform::Instance()->orlixPlayerId);
    Preferences::Save();
}

/// He owns nothing, and stands behind the dragons of other players.
std::function<std::shared_ptr<PlayerData>()> DummyOfNow() {
    // Time, uid and seed are taken once, outside the lambda. Each call of the function returned
    // creates a new PlayerData, but all of them share this identity.
    const DateTime now = Clock::UtcNow();
    const PlayerIdentity identity{.uid = QVCommon::Rand(10'000, 20'000),
                                  .createdDateTime = now,
                                  .accountCreatedDateTime = now,
                                  .createdSeed = QVCommon::Rand(0, 100'000),
                                  .clientVersion = DOduradiraConfig::Instance().clientVersion,
                                  .language = DOduradiraConfig::Language(),
                                  .createdCountry = DOduradiraConfig::Instance().overrideCountryCodeOnEditor};
    return [identity, table = JTableManager::RootTable()] {
        auto dummy = PlayerData::Create(identity, table);
        dummy->Contract_PlayerData();
        dummy->AddDataFromTable(*dummy->table);
        dummy->Contract();
        dummy->Contract_Event();
        return dummy;
    };
}

void HandToChat(const ResLogin& answer) {
    const auto chat = ChatController::Instance();
    // Without a chat controller the whispers and logs of this answer are dropped.
    if (!chat) return;
    chat->SetWhisperData(answer.whisperCnt, answer.whisper);
    chat->preGlobalData = answer.chatLog;
    chat->preKrData = answer.chatLogKr;
    chat->preClanData = answer.chatLogClan;
}

void FillGameInfo(SubPlayerData_GameInfo& info, const ResLogin& answer) {
    // Relies on the user being there, which RequestExecutor_Login checks before the session
    // begins.
    info.Apply_UserInfo(*answer.user);
    info.Apply_NewUser(answer.isNew);
    info.Apply_UserType(answer.userType, answer.userTypeStartDate, answer.userTypeEndDate);
    // The buff, the red dots and the slot result may be absent, and then the store keeps what it
    // started with; the other values are written in any case.
    if (answer.ingameBuff) info.Apply_InGameBuff(*answer.ingameBuff);
    if (answer.redDotInfo) info.Apply_RedDot(*answer.redDotInfo);
    info.SetRanking(answer.ranking);
    info.SetSummonDragonNextResetTime(answer.summonDragonNextResetTime);
    if (answer.slotResult) info.SetRunSlotInfo(*answer.slotResult);
    info.SetLuckyChanceEventInfo(answer.luckyChangeTicket, answer.luckyChangeTicketGauge);
}

void FillEvents(PlayerData& player, const ResLogin& answer) {
    auto& events = player.Get<SubPlayerData_Event>();
    events.Apply_EventList(answer.eventList);
    events.Apply_HotTimeEventList(answer.hotTimeInfo);

    auto& passes = player.Get<SubPlayerData_EventPass>();
    passes.Apply_MultiPassList(answer.multiEventPassList);
    if (answer.multiEventPassRedDotInfo) passes.Apply_MultiPassRedDotInfo(*answer.multiEventPassRedDotInfo);
    // Comes last, so that whoever is notified finds the passes and their red dots in place.
    passes.NotifyEventPassAction(EventPassActionType::LoginList, ActionPhase::AfterReceive);
}

void ResetSettings(const SubPlayerData_GameInfo& info) {
    UserSettings::useAutoEggBreak.SetValue(false);
    // The count is read from the game info, so this has to run after FillStores.
    if (info.LuckySlotCnt() < 1) {
        UserSettings::slotMachineMultiple.SetValue(UserSettings::slotMachineMultipleBackUp.Value());
    }
}

/// What the title shows and lets him choose stays, since he has done so just now.
void ForgetEarlierAccounts() {
    using Notices = JLocalNotification;
    using Settings = UserSettings;
    // The keys listed are the ones kept. A setting added elsewhere is lost for a new account
    // unless its key is put here, too.
    Preferences::DeleteAllBut(std::to_array<std::string_view>(
        {Settings::languageType.Key, Settings::audioSetting.Key, Settings::resolutionQuality.Key,
         Settings::fpsQuality.Key, Settings::useVibration.Key, Settings::showDamageFont.Key,
         Settings::useNumberSimply.Key, Settings::isViewPermissionPopup.Key, Notices::IsPushOn.key,
         Notices::IsNightPushOn.key, Notices::IsAttackPushOn.key, Notices::IsRaidPushOn.key, Notices::IsKeyPushOn.key,
         Notices::IsSummonPushOn.key, Notices::IsEggPushOn.key, Notices::kUntold}));
    Preferences::Save();
    UserSettings::autoChallangeBoss.SetValue(false);
}

void ScheduleReminders(const Table& table) {
    for (const SubTableItem_InactiveUserPush& reminder : table.Get<SubTable_InactiveUserPush>()) {
        // The row's id is added to a fixed base, so row 3 gets base + 3 at every login and the
        // removal below finds the reminder set the last time.
        const int32_t id = JLocalNotification::LOCAL_PUSH_ID_INACTIVE_KEY + reminder.id;
        // Without this an earlier reminder could still fire after its old delay, though the player
        // has just been here.
        JLocalNotification::RemoveLocalPush(id);
        // A delay too long for 32 bits is capped rather than wrapped into a wrong or negative one.
        JLocalNotification::AddLocalPush(id, "", reminder.Msg(), Saturate<int32_t>(reminder.delayTime));
    }
}

void BeginSession(const ReqLogin& request, const ResLogin& answer, const Table& table) {
    RememberAccount(*answer.user);
    JPlayerDataManager::SetDummyPlayerData(DummyOfNow());
    // The player gets his identity and plain fields before he becomes the current one; only his
    // stores are filled later.
    const std::shared_ptr<PlayerData> player = MakePlayer(request, answer);
    JPlayerDataManager::SetMyPlayerData(player);
    HandToChat(answer);
    JTimer::Instance()->Clear_Cache();
    JPlayerDataManager::SetPlayerDataInitProcessDone(true);  // its listeners find the stores still empty

    FillStores(*player, answer);
    ResetSettings(player->Get<SubPlayerData_GameInfo>());
    JTimer::Instance()->ApplyLogin();
    if (answer.isNew) ForgetEarlierAccounts();
    ScheduleReminders(table);
    CompCharStatManager::ReflashDragonStat();
}

}  // namespace

std::shared_ptr<PlayerData> MakePlayer(const ReqLogin& request, const ResLogin& answer) {
    const User& user = *answer.user;
    // The identity draws on both sides: uid, session key and times come from the answer, while
    // language, country and store come from the request. The times count milliseconds since the
    // start of 1970, so 1'000 means one second after it. The answer must have a user.
    auto player = PlayerData::Create({.uid = user.uid,
                                      .sessionKey = answer.session_key,
                                      .createdDateTime = DateTime::FromUnixMilliseconds(user.timestamp),
                                      .accountCreatedDateTime = DateTime::FromUnixMilliseconds(user.createTimeStamp),
                                      .createdServerUtcOffsetMin = user.serverTimeOffset,
                                      .createdSeed = user.seedOffset,
                                      .language = request.glang,
                                      .createdCountry = request.country,
                                      .createdServerCode = "ko",
                                      .marketPlatformTypeName = request.store},
                                     JTableManager::RootTable());
    player->nickname = user.nick;
    player->friendCode = user.friendCode;
    // A missing profile or service becomes a default one, so that later code needn't ask whether
    // it was sent.
    player->profile = answer.profile.value_or(Profile());
    player->service = answer.service.value_or(Service());
    player->chatBlockedAt = user.chatBlockedAt;
    player->symbolRank = answer.symbolRank;
    player->symbolScore = answer.symbolScore;
    player->symbolEndTime = answer.symbolEndTime;
    player->timeLimitPackage = answer.timeLimitPackage;
    player->jumpingPackage = answer.jumpingPackage;
    player->weeklyPackage = answer.weeklyPackage;
    // Unlike the other packages, an empty one here doesn't replace what the new player already
    // has.
    if (!answer.summonFestivalPackage.empty()) player->summonFestivalPackage = answer.summonFestivalPackage;
    player->normalPackage = answer.normalPackage;
    return player;
}

/// The dragons come late, since their stats take in the mastery, the runes and the tamers.
void FillStores(PlayerData& player, const ResLogin& answer) {
    auto& dragons = player.Get<SubPlayerData_Character>();
    auto& info = player.Get<SubPlayerData_GameInfo>();

    for (const DeckInfo& deck : answer.deckList) dragons.Apply_Save_Team(deck, false, false);
    player.Get<SubPlayerData_Asset>().UpdateAsset(answer.assetList);
    // Energies are sent in a list of their own but belong to the same store, so it takes both
    // updates.
    player.Get<SubPlayerData_Asset>().UpdateAsset(answer.assetEnergyList);
    player.Get<SubPlayerData_DragonEgg>().UpdateEggList(answer.dragonEggList);
    player.Get<SubPlayerData_DragonTreasure>().Apply_TreasureList(answer.treasureList);
    FillGameInfo(info, answer);
    if (answer.runeInfo) player.Get<SubPlayerData_RuneInfo>().Apply_RuneStat(*answer.runeInfo);
    player.Get<SubPlayerData_Attendance>().SetAttendanceInfo(answer.attendance);
    // A gap beyond the range of 64 bits is capped.
    info.Apply_OfflineReward(Saturate<int64_t>(answer.lastRewardGapTime), answer.offlineRewards);
    // The tamer he has equipped comes from the user's gameInfo, which OnRead requires of a
    // successful answer.
    player.Get<SubPlayerData_GoddessCloth>().Apply_TamerList(answer.tamerList, answer.user->gameInfo.equipTamer);
    dragons.UpdateDragon(answer.dragonList, true);
    dragons.UpdateAttackerProfile(answer.attackerProfileList);
    dragons.ReflashDragonStat(false);
    FillEvents(player, answer);
    player.Get<SubPlayerData_Shop>().Apply(answer.pruchaseHistory);
}

void ResLogin::OnRead() {
    // A success without a user, or with a user whose gameInfo wasn't sent, becomes Unauthorized;
    // otherwise the defaults of gameInfo would pass for a real player's values. An answer that has
    // failed already keeps its own status.
    const bool namesPlayer = user && user->gameInfo.wasSent;
    if (GetResult() == eStatus::Success && !namesPlayer) status = int32_t(eStatus::Unauthorized);
}

void RequestExecutor_Login(const ReqLogin& request, const ResLogin& answer) {
    // This also stops the answers that OnRead has turned into refusals. From here on the user may
    // be dereferenced, as BeginSession, MakePlayer and FillStores do.
    if (answer.GetResult() != eStatus::Success || !answer.user) return;
    const Table& table = Tables();  // without them it throws, before anything has changed

    try {
        BeginSession(request, answer, table);
    } catch (...) {
        JPlayerDataManager::Clear();  // nobody may play on with half of what he owns
        // The exception goes on to the caller, so that the login isn't taken for a success.
        throw;
    }
}
