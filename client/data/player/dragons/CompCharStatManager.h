#pragma once

#include "client/data/tables/dragons/Stat.h"
#include "client/net/commands/DragonCommands.h"
#include "engine/Component.h"

class DataCharacter;
class DataEvolutionSet;

/// Keeps the stats of the player's dragons current. Whatever was asked for in a frame is computed once at its end, and
/// the server hears of the lines that have changed.
class CompCharStatManager : public Component {
public:
    static Ref<CompCharStatManager> Create();

    /// Of all owned lines.
    static void ReflashDragonStat();
    static void ReflashDragonStat(std::string_view evoSetId);
    static void ReflashDragonStat(std::span<const std::string> evoSetIds);

    /// Its base stat with every bonus that its player has. `awaken` may be DataCharacter::kOwnAwaken.
    static Stat Get_FinalStat(const DataCharacter& dragon, int32_t awaken);
    static int64_t Get_DataCharPowerAmount(const DataCharacter& dragon);
    /// Of the stat that it has now; 0 for null.
    static int64_t Get_DataCharPowerAmount(const DataEvolutionSet* line);

    void OnEnable() override;

    bool isFixed = false;         // the next refresh of all reports the unchanged lines too
    ReqDragonUpdateStat request;  // as it was last sent

private:
    Routine RefreshAtEachFrameEnd();
    void Refresh();
    Routine Report();

    FIELDS(CompCharStatManager, isFixed);
};
