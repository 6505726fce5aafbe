#include "client/DOduradira/SharedWithServer/Define/ModeId.h"

EnumAttributes<ModeId, ResourceAttribute> AttributesOf(ModeId, ResourceAttribute) {
    static constexpr std::pair<ModeId, ResourceAttribute> kScenes[] = {
        {ModeId::Campaign, {"Scene_Campaign"}},
        {ModeId::DailyBoss, {"Scene_DailyBoss"}},
        {ModeId::DealBoss, {"Scene_DealBoss"}},
        {ModeId::RankingPVP, {"Scene_RankingPVP"}},
        {ModeId::Experience, {"Scene_Experience"}},
        {ModeId::Attack, {"Scene_Attack"}},
        {ModeId::Raid, {"Scene_Raid"}},
        {ModeId::AncientRuin, {"Scene_AncientRuin"}},
        {ModeId::FriendPVP, {"Scene_FriendPVP"}},
        {ModeId::ClanBoss, {"Scene_ClanBoss"}},
    };
    return kScenes;
}
