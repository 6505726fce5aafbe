#include "client/ui/dragon/TeamPower.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"

static constexpr Color kWeak = Color::Hex(0xff6a5c);

Color ColorOfPower(int64_t power, int64_t suggested) { return power < suggested ? kWeak : Color(); }

Color ColorOfPower(const DataTeamPreset& team, Color usual) {
    constexpr int64_t kMuchWeaker = 80;  // percent of the best
    int64_t best = 0;
    for (const std::string_view world : WorldId::GetWorldList()) {
        if (WorldId::GetModeId(world) == ModeId::AncientRuin) continue;  // where more dragons have room
        for (const auto& other : MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPresetList(world))
            best = std::max(best, other->Get_TotalPowerAmount());
    }
    return team.Get_TotalPowerAmount() * 100 < best * kMuchWeaker ? kWeak : usual;
}
