/*
 * Listens for the player's progress and purchases, sends the star event, and remembers which
 * actions were already reported. Listening goes in two steps: creation waits for the player data,
 * and its arrival hooks up the rest. For actions, GetVaildActionItemList picks the new ones, and
 * SaveLastActionSerialNum must then be called separately to move the mark.
 */
#include "client/platform/publisher/JAnalytics.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/sdk/Analytics.h"
#include "engine/device/Preferences.h"
#include "engine/values/Numbers.h"

COMPONENT(JAnalytics);

// The key under which the mark is stored. With another spelling the old mark would not be found,
// and reported actions would count as new.
constexpr char kLastSerialKey[] = "sendedLastActionSerialNum";

void JAnalytics::OnCreated() { Listen(JPlayerDataManager::OnPlayerDataInitialized(), &JAnalytics::HearPlayerData); }

// Runs on the signal that the player data is initialized, because the events it listens to belong
// to parts of that data.
void JAnalytics::HearPlayerData() {
    Listen(MyPlayerData().Get<SubPlayerData_Basic>().OnApplied_Level, &JAnalytics::SubPlayerData_Basic_OnApplied_Level);
    Listen(MyPlayerData().Get<SubPlayerData_Character>().OnApplied_UncommonCombineCount,
           &JAnalytics::SubPlayerData_Character_OnApplied_UncommonCombineCount);
    Listen(JOrlixIAP::Instance()->OnConfirmedPendingPurchasedProduct, &JAnalytics::OnConfirmedPendingPurchasedProduct);
}

void JAnalytics::GameMainStarted(const Event<>& onWindowShow) {
    Listen(onWindowShow, &JAnalytics::OnCompGUIWindowManagerShow);
}

void JAnalytics::StarLoad(int32_t star) {
    // Runs in the editor send nothing.
    if (DOduradiraConfig::isEditor()) return;
    AnalyticsAttributes attributes;
    attributes.AddCustomAttribute("star", star);
    Analytics::sendEventWithAttributes("StarLoad", attributes);
}

OrderedMap<std::string, std::string> JAnalytics::Get_Character_EventData(std::string_view characterId) {
    OrderedMap<std::string, std::string> data{{"char_id", std::string(characterId)}};
    // An id that the table does not know is no error; the result then has only "char_id".
    if (const auto* character = Tables().Get<SubTable_Character>().Get_Item(characterId)) {
        data["char_type"] = NameOf(character->characterType);
        data["char_rarity"] = NameOf(character->rarityId);
    }
    return data;
}

void JAnalytics::SaveLastActionSerialNum(int64_t serial) {
    // Stored as decimal text, which holds all 64 bits and is parsed again on loading.
    Preferences::SetString(kLastSerialKey, std::to_string(serial));
}

int64_t JAnalytics::LoadLastActionSerialNum() {
    // A missing or unreadable text gives -1, so that serial numbers from 0 up all count as new.
    return ParseNumber<int64_t>(Preferences::GetString(kLastSerialKey)).value_or(-1);
}

ActionList JAnalytics::GetVaildActionItemList(ActionList actions) {
    const int64_t last = LoadLastActionSerialNum();
    // With 7 as the last serial, actions 6 and 7 go and 8 stays. Only this function's own list
    // shrinks, as it was passed by value. No entry may be null, since each is dereferenced.
    std::erase_if(actions, [last](const auto& action) { return action->serialNumber <= last; });
    return actions;
}
