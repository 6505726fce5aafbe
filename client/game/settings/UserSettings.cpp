/*
 * Defines the preferences kept on the device and turns them into what the game runs on: language,
 * frame rate, picture quality, ticket multiples and speed. Storing a quality changes nothing by
 * itself; SetFPS and SetResoulution carry it to the engine. The limits on tickets and the game
 * speed also draw on the player's data, and fall back to plain values while there is none.
 */
#include "client/game/settings/UserSettings.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/DOduradira/Util/Device/QVDeviceCheker.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/objects/Time.h"
#include "engine/values/BigInt.h"
#include "engine/values/Numbers.h"

namespace {

// One row serves both lookups: from the device's language to the game's, and from the game's to
// its short code.
struct Language {
    eLanguage language;
    SystemLanguage ofDevice;
    std::string_view code;
};

constexpr Language kLanguages[] = {
    {eLanguage::Chinese, SystemLanguage::Chinese, "en"},
    {eLanguage::English, SystemLanguage::English, "en"},
    {eLanguage::French, SystemLanguage::French, "fr"},
    {eLanguage::German, SystemLanguage::German, "de"},
    {eLanguage::Japanese, SystemLanguage::Japanese, "ja"},
    {eLanguage::Korean, SystemLanguage::Korean, "ko"},
    {eLanguage::Thai, SystemLanguage::Thai, "th"},
    {eLanguage::ChineseSimplified, SystemLanguage::ChineseSimplified, "zh_hans"},
    {eLanguage::ChineseTraditional, SystemLanguage::ChineseTraditional, "zh_hant"},
    {eLanguage::Spanish, SystemLanguage::Spanish, "es"},
    {eLanguage::Portuguese, SystemLanguage::Portuguese, "pt"},
    {eLanguage::Vietnamese, SystemLanguage::Vietnamese, "vi"},
    {eLanguage::Russian, SystemLanguage::Russian, "ru"},
    {eLanguage::Arabic, SystemLanguage::Arabic, "ar"},
    {eLanguage::Turkish, SystemLanguage::Turkish, "tr"},
    {eLanguage::Italian, SystemLanguage::Italian, "it"},
    {eLanguage::Polish, SystemLanguage::Polish, "pl"},
    {eLanguage::Ukrainian, SystemLanguage::Ukrainian, "uk"},
    {eLanguage::Indonesian, SystemLanguage::Indonesian, "id"},
};

// SetFPS uses the quality as the index, so 0 gives 30 and 2 gives 60. A new named quality needs a
// rate here too, since IsQuality would let it through.
constexpr int32_t kFrameRates[] = {30, 45, 60};  // by QualityType
// Each amount that the player's tickets reach raises the highest index by one; see
// GetMaxTicketMulIndex.
constexpr int32_t kTicketsForNextMultiple[] = {160, 320, 640, 1280, 2560, 5120};
constexpr int32_t kLastMultiple = TICKET_MULTIPLE.size() - 1;
constexpr std::pair<std::string_view, float> kSpeedTickets[] = {{AssetId::Asset_TimeAccelTicket, 2},
                                                                {AssetId::Asset_TimeAccelTicket_2_5, 2.5f}};

// A stored number counts only if the enumeration has a name for it, which keeps stray values away
// from the array and the engine.
bool IsQuality(int32_t number) { return !NameOf(static_cast<QualityType>(number)).empty(); }
int32_t QualityAtLeast(QualityType minimum) { return UserSettings::GetDeviceQualityType(int32_t(minimum)); }

// Null for a type without a flag. A negative one becomes a huge index through size_t and so ends
// up there too.
PrefItemBool* ReviewFlagOf(eReviewType type) {
    const auto index = size_t(type);
    return index < UserSettings::showReviewFlag.size() ? &UserSettings::showReviewFlag[index] : nullptr;
}

}  // namespace

// These keys are on the players' devices, so their spellings stay.
PrefItemInt UserSettings::resoulutionSetting{"resoulutionSetting", 2};
PrefItemBool UserSettings::isViewPermissionPopup{"isViewPermissionPopup", false};
PrefItemBool UserSettings::useVibration{"UseVibration", true};
PrefItemBool UserSettings::useNumberSimply{"useNumberSimply", true};
PrefItemFloat UserSettings::cameraShakeAmount{"cameraShakeAmount", 1};
PrefItemInt UserSettings::antiAliasing{"UserSettings_AntiAliasing", 4};
PrefItemInt UserSettings::halidomPresetModifierIndex{"UserSettings_HalidomPresetModifierIndex", 0};
PrefItemBool UserSettings::eggRemainCountShow{"UserSettings_HatchRemainCountShow", false};
// The lambda picks the overload that asks the device. The bare name stands for two functions and
// could not be passed.
PrefItemEnum<eLanguage> UserSettings::languageType{"languageType", [] { return GetDeviceLanguage(); }};
PrefItemEnum<EvolSetFilterType> UserSettings::evolSetFilterType{"evolSetFilterType", EvolSetFilterType::All};
PrefItemEnum<EvolSetFilterType> UserSettings::extractionEvolSetFilterType{"extractionEvolSetFilterType",
                                                                          EvolSetFilterType::All};
PrefItemEnum<SkinCollectionFilterType> UserSettings::skinCollectionFilterType{"skinCollectionFilterType",
                                                                              SkinCollectionFilterType::All};
PrefItemEnum<CharacterCollectionFilterType> UserSettings::characterCollectionFilterType{
    "characterCollectionFilterType", CharacterCollectionFilterType::All};
PrefItemBool UserSettings::useNotificationAttack{"UseNotificationAttack", true};
PrefItemBool UserSettings::useNotificationRaid{"UseNotificationRaid", true};
PrefItemBool UserSettings::userNotificationHelper{"UseNotificationHelper", false};
PrefItemBool UserSettings::useAttackAutoMode{"useAttackAutoMode", true};
PrefItemBool UserSettings::useRaidAutoMode{"useRaidAutoMode", true};
PrefItemBool UserSettings::showDamageFont{"showDamageFont", true};
PrefItemClass<JAudioSetting> UserSettings::audioSetting{"AudioSetting"};
// While nothing is stored this reads as the device's tier, raised to Mid if that is lower. The
// frame rate below does the same with High.
PrefItemInt UserSettings::resolutionQuality{"resolutionQuality", [] { return QualityAtLeast(QualityType::Mid); }};
PrefItemInt UserSettings::fpsQuality{"fpsQuality", [] { return QualityAtLeast(QualityType::High); }};
PrefItemBool UserSettings::useAutoEggBreak{"useAutoEggBreak", false};
PrefItemBool UserSettings::useAutoDragonCombine{"useAutoDragonCombine", true};
PrefItemBool UserSettings::autoChallangeBoss{"AutoChallangeBoss", false};
PrefItemBool UserSettings::useAutoLuckyChangeTicket{"useAutoLuckyChangeTicket", false};
// An index into TICKET_MULTIPLE, not the multiple itself.
PrefItemInt UserSettings::slotMachineMultiple{"SlotMachineMultiple", 0};
PrefItemInt UserSettings::slotMachineMultipleBackUp{"slotMachineMultipleBackUp", 0};
PrefItemEnum<AcornThrow> UserSettings::acornThrow{"AcornThrow", AcornThrow::None};
PrefItemBool UserSettings::useShowBattleCharThumbnail{"useShowBattleCharThumbnail", true};
// The order has to follow eReviewType, whose number is the index in ReviewFlagOf. A swapped pair
// would mark the wrong occasion as shown.
decltype(UserSettings::showReviewFlag) UserSettings::showReviewFlag{{
    {"ReviewStageClear", false},
    {"ReviewGetDragon_Egg", false},
    {"ReviewGetDragon_Summon", false},
    {"ReviewGetDragon_Merge", false},
    {"ReviewEvolution", false},
}};

// A device language without a row gives English.
eLanguage UserSettings::GetDeviceLanguage() {
    const auto* found = std::ranges::find(kLanguages, Device::Facts().language, &Language::ofDevice);
    return found != std::end(kLanguages) ? found->language : eLanguage::English;
}

// The other direction: the short code of a game language, such as "ko" for Korean, or "en" when it
// has no row.
std::string_view UserSettings::GetDeviceLanguage(eLanguage language) {
    const auto* found = std::ranges::find(kLanguages, language, &Language::language);
    return found != std::end(kLanguages) ? found->code : "en";
}

// The larger of the two, so the tier must be on the same scale as QualityType. With a minimum of
// 1, tier 0 gives 1 and tier 2 gives 2.
int32_t UserSettings::GetDeviceQualityType(int32_t minimum) {
    return std::max(minimum, QVDeviceCheker::DetectDeviceTier());
}

// A number that is no quality leaves the present frame rate as it is.
void UserSettings::SetFPS() {
    const int32_t quality = fpsQuality.Value();
    if (IsQuality(quality)) Application::Settings().targetFrameRate = kFrameRates[quality];
}

void UserSettings::SetResoulution() {
    const int32_t quality = resolutionQuality.Value();
    // Unlike the frame rate, the quality goes to the engine as the number it is.
    if (IsQuality(quality)) Application::Settings().qualityLevel = quality;
}

// True until UpdateReviewFlag has been called for this type, and false for a type that has no
// flag.
bool UserSettings::IsOpenEnableReviewPopup(eReviewType type) {
    const PrefItemBool* wasShown = ReviewFlagOf(type);
    return wasShown && !wasShown->Value();
}

void UserSettings::UpdateReviewFlag(eReviewType type) {
    PrefItemBool* wasShown = ReviewFlagOf(type);
    if (!wasShown) return;
    wasShown->SetValue(true);
    Preferences::Save();  // a game that is killed must not ask again
}

// The stored index is clamped, as it may lie outside the table: -1 takes the first multiple, and
// one past the end takes the last.
int32_t UserSettings::GetUsingTicketCount() {
    return TICKET_MULTIPLE[std::clamp(slotMachineMultiple.Value(), 0, kLastMultiple)];
}

int32_t UserSettings::GetMaxTicketMulIndex(const BigInt& ticketCount) {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    // Without a player there is no clan skill to ask, so the tickets alone decide.
    if (!player) return GetMaxTicketMulIndex(ticketCount, 0);
    const auto bonus =
        player->Get<SubPlayerData_ClanSkill>().GetActiveSkillEffect(ClanSkillEffectType::SlotMachineMultiplierBonus);
    return GetMaxTicketMulIndex(ticketCount, bonus ? bonus->value1 : 0);
}

// Index 1 is open even without tickets. With 700 of them, 160, 320 and 640 are reached, which
// gives 1 + 3 = 4, and a clan bonus of 1 makes it 5. The cap keeps a large sum from running past
// the end of TICKET_MULTIPLE.
int32_t UserSettings::GetMaxTicketMulIndex(const BigInt& ticketCount, float clanBonus) {
    const int64_t reached =
        std::ranges::count_if(kTicketsForNextMultiple, [&](int32_t needed) { return ticketCount >= needed; });
    return int32_t(std::min<int64_t>(1 + reached + RoundToInt(clanBonus), kLastMultiple));
}

// The speed tickets are known by asset id and the caller has an item id, so each is looked up in
// the table and compared. One that the table lacks is skipped, and any other item gives 1, which
// changes nothing.
float UserSettings::GetSpeedOfTicket(int32_t itemId, const Table& table) {
    for (const auto& [assetId, factor] : kSpeedTickets) {
        const AssetSubTableItem* ticket = table.Get_AssetSubTableItem(assetId);
        if (ticket && ticket->itemId == itemId) return factor;
    }
    return 1;
}

float UserSettings::GetGameSpeed() {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    // Tested before Tables() is used below. Until both are there, the configured speed counts
    // alone.
    if (!player || JTableManager::IsNull()) return DOduradiraConfig::GameSpeed();
    const auto& gameInfo = player->Get<SubPlayerData_GameInfo>();
    // An active ticket multiplies the configured speed: 2.5 on a base of 1 gives 2.5, and on a
    // base of 2 it gives 5.
    const float factor =
        gameInfo.IsActiveGameSpeedUp() ? GetSpeedOfTicket(gameInfo.ActiveSpeedTicketIdx(), Tables()) : 1;
    return factor * DOduradiraConfig::GameSpeed();
}

// The speed asked for is relative to the player's own: 0.5 during a ticket of 2 on a base of 1
// sets 1. Without a player it is set as it is, without even the configured speed. The product is
// worked out at the call, so a ticket that starts or ends later shows only after the next one.
void UserSettings::SetGameSpeed(float speed) {
    Time::SetSpeed(JPlayerDataManager::MyPlayerData() ? speed * GetGameSpeed() : speed);
}
