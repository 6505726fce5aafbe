/*
 * Heals a team's injured dragons through the server after asking the player. RecoveryTeam gathers
 * the ids and shows the price, and the popup's callback leads to Heal, which sends the request and
 * reports success.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"

// The player owns the callbacks, since the preset may be a window's copy that is gone by then.

static void Heal(const PlayerData& player, std::vector<std::string> evoSetIds, Callback<> onHealed) {
    ReqDragonHeal request{.evoSetIds = std::move(evoSetIds)};
    // Listeners must get the request before Send, which moves it away together with its ids.
    OnHealRequested().Raise(request);
    const auto onAnswer = [onHealed](const ResHealDragon& answer) {
        if (answer.status == 0) onHealed();
    };
    JGameServer::Instance()->Send<PacketEnum::DragonHeal>(std::move(request), {&player, onAnswer});
}

void DataTeamPreset::RecoveryTeam(Callback<> onComplete) const {
    if (!_player) return;
    const std::vector<std::string> injured = GetInjuryDragonList();
    // Captures the ids by value and not the preset, so the request covers the dragons that were
    // injured when the question was asked.
    const auto heal = [player = _player, injured, onComplete] { Heal(*player, injured, onComplete); };
    JPop::Instance()->ShowAlarm(Text(StringId::Str_System_PopupTitleNotice),
                                Text(StringId::Str_PopAlarm_RestoreDragon, GetRecoveryCost(), injured.size()),
                                {_player.Get(), heal});
}
