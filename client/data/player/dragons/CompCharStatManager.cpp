/*
 * Collects requests for new dragon stats and serves them together at the end of the frame. The
 * static ReflashDragonStat calls only note what is wanted. Refresh takes these notes, lets
 * SubPlayerData_Character do the computing and sends the lines in its reflashDragonList to the
 * server. Get_FinalStat stands apart from this queue and computes at once.
 */
#include "client/data/player/dragons/CompCharStatManager.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/dragons/DragonBonuses.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/Numbers.h"

COMPONENT(CompCharStatManager);

namespace {

/// It is asked for before there is a manager, too: the login comes before the game's scene.
struct Asked {
    // Outweighs the list below: when it is set, the single ids are not looked at.
    bool reflashAllDragon = false;
    std::vector<std::string> reflashDragons;
};

PerWorld<Asked> asked;

}  // namespace

Ref<CompCharStatManager> CompCharStatManager::Create() {
    return GameObject::Create("CompCharStatManager")->AddComponent<CompCharStatManager>();
}

void CompCharStatManager::ReflashDragonStat() { asked->reflashAllDragon = true; }

void CompCharStatManager::ReflashDragonStat(std::string_view evoSetId) {
    std::vector<std::string>& ids = asked->reflashDragons;
    // Empty ids and repeats are dropped, so a line that is asked for several times in a frame is
    // passed on once.
    if (!evoSetId.empty() && std::ranges::count(ids, evoSetId) == 0) ids.emplace_back(evoSetId);
}

void CompCharStatManager::ReflashDragonStat(std::span<const std::string> evoSetIds) {
    for (const std::string& id : evoSetIds) ReflashDragonStat(id);
}

Stat CompCharStatManager::Get_FinalStat(const DataCharacter& dragon, int32_t awaken) {
    const PlayerData& player = dragon.Player();
    const auto& dragons = player.Get<SubPlayerData_Character>();
    // A dragon without an evolution set adds no treasure stat of its own, but still gets the one
    // that all treasures held give.
    const Stat ownTreasure = dragon.DataEvolSet() ? dragon.DataEvolSet()->GetTreasureEquipStat() : Stat::Zero;
    const DragonBonuses bonuses{.skills = dragons.Get_EnabledSkillEffect_List(dragon),
                                .holdEffects = dragons.Get_EnabledDataHoldEffect_List(dragon),
                                .outfits = player.Get<SubPlayerData_GoddessCloth>().TotalStat(),
                                .mastery = player.Get<SubPlayerData_GameInfo>().TotalStat(),
                                .treasures = ownTreasure + dragons.DragonTresureHaveStat,
                                .runes = player.Get<SubPlayerData_RuneInfo>().TotalStat()};
    return bonuses.On(dragon.Get_BaseStat(awaken));
}

// Computes the stat anew with the tables of the dragon's own player. The overload for a line reads
// its stored TotalStat and the global tables instead.
int64_t CompCharStatManager::Get_DataCharPowerAmount(const DataCharacter& dragon) {
    return Saturate<int64_t>(Get_FinalStat(dragon, DataCharacter::kOwnAwaken).Get_PowerAmount(*dragon.Player().table));
}

int64_t CompCharStatManager::Get_DataCharPowerAmount(const DataEvolutionSet* line) {
    return line ? Saturate<int64_t>(line->TotalStat.Get_PowerAmount(Tables())) : 0;
}

void CompCharStatManager::OnEnable() { StartRoutine(RefreshAtEachFrameEnd()); }

Routine CompCharStatManager::RefreshAtEachFrameEnd() {
    while (true) {
        co_await EndOfFrame();
        Refresh();
    }
}

void CompCharStatManager::Refresh() {
    // Must come before the notes are taken: while the player data or the server is absent, they
    // stay and wait for a later frame.
    if (JPlayerDataManager::IsNull() || JGameServer::IsNull()) return;
    // Emptied before the work starts, so a request made during it is kept for the next frame.
    const auto [all, ids] = std::exchange(*asked, {});
    if (!all && ids.empty()) return;
    auto& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    if (all) {
        // Only a refresh of all uses up isFixed. A refresh of single lines passes false and leaves
        // the flag set.
        dragons.ReflashDragonStat(std::exchange(isFixed, false));
    } else {
        dragons.ReflashDragonStat(ids, false);
    }
    if (dragons.reflashDragonList.empty()) return;
    // The request outlives the frame, so without this the lines of the last report would be sent
    // again.
    request.dragonStats.clear();
    for (const DataEvolutionSet* line : dragons.reflashDragonList) {
        // The reference is to the request's own values, so the rounding below leaves the line's
        // TotalStat exact.
        std::vector<double>& values = request.dragonStats[line->evolSetId] = line->TotalStat.ToStat();
        for (double& value : values) value = RoundHalfAway(value, 2);
    }
    // Runs as its own routine, so the loop at the frame's end does not wait for the server.
    StartRoutine(Report());
}

/// What is lost on the way comes with the next refresh of all.
Routine CompCharStatManager::Report() {
    const auto answer = co_await JGameServer::Instance()->SendAtOnce<PacketEnum::UpdateDragonStat>(request);
    if (!answer.IsAnswered()) isFixed = true;
}
