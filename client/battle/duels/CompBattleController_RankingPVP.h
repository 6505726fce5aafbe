#pragma once

#include "client/battle/duels/CompBattleController_PVP.h"
#include "client/net/commands/RankingCommands.h"

class CompBattleUIRankingPVP_Result;

/// A match of the league. While the player has tickets, the next one begins by itself.
class CompBattleController_RankingPVP : public CompBattleController_PVP {
public:
    /// On its result the back key leaves.
    void GiveUp() override;

protected:
    Routine CR_End(bool isWin) override;
    std::string GiveUpMessage() const override;

private:
    ReqRankingPVP Report(bool isWin, bool isLesson) const;
    void ShowResult(bool isWin, const ResRankingPVPBasic& answer, bool isLesson);
    Routine CR_HealTeam();
    Routine CR_Go_Restart(RankingUserInfo standing);

    Ref<CompBattleUIRankingPVP_Result> result;
    bool _retryGame = false;

    FIELDS(CompBattleController_RankingPVP, result);
};
