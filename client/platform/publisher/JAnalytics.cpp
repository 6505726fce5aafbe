#include "client/platform/publisher/JAnalytics.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/platform/publisher/sdk/Analytics.h"
#include "engine/device/Preferences.h"
#include "engine/values/Numbers.h"

COMPONENT(JAnalytics);

constexpr char kLastSerialKey[] = "sendedLastActionSerialNum";

void JAnalytics::StarLoad(int32_t star) {
    if (DOduradiraConfig::isEditor()) return;
    AnalyticsAttributes attributes;
    attributes.AddCustomAttribute("star", star);
    Analytics::sendEventWithAttributes("StarLoad", attributes);
}

OrderedMap<std::string, std::string> JAnalytics::Get_Character_EventData(std::string_view characterId) {
    OrderedMap<std::string, std::string> data{{"char_id", std::string(characterId)}};
    if (const auto* character = Tables().Get<SubTable_Character>().Get_Item(characterId)) {
        data["char_type"] = NameOf(character->characterType);
        data["char_rarity"] = NameOf(character->rarityId);
    }
    return data;
}

void JAnalytics::SaveLastActionSerialNum(int64_t serial) {
    Preferences::SetString(kLastSerialKey, std::to_string(serial));
}

int64_t JAnalytics::LoadLastActionSerialNum() {
    return ParseNumber<int64_t>(Preferences::GetString(kLastSerialKey)).value_or(-1);
}

ActionList JAnalytics::GetVaildActionItemList(ActionList actions) {
    const int64_t last = LoadLastActionSerialNum();
    std::erase_if(actions, [last](const auto& action) { return action->serialNumber <= last; });
    return actions;
}
