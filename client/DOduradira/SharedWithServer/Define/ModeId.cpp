#include "client/DOduradira/SharedWithServer/Define/ModeId.h"

std::string_view SceneNameOf(ModeId mode) {
    switch (mode) {
        case ModeId::Campaign: return "Scene_Campaign";
        case ModeId::DailyBoss: return "Scene_DailyBoss";
        case ModeId::DealBoss: return "Scene_DealBoss";
        case ModeId::RankingPVP: return "Scene_RankingPVP";
        case ModeId::Experience: return "Scene_Experience";
        case ModeId::Attack: return "Scene_Attack";
        case ModeId::Raid: return "Scene_Raid";
        case ModeId::AncientRuin: return "Scene_AncientRuin";
        case ModeId::FriendPVP: return "Scene_FriendPVP";
        case ModeId::ClanBoss: return "Scene_ClanBoss";
        case ModeId::Length: break;
    }
    return {};
}
