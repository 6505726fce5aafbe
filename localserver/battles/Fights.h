#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/net/commands/StageCommands.h"
#include "localserver/realm/Answers.h"

/// All that any mode reports of a fight.
struct FightReport : ReqCampaignFinishGame {
    int32_t phase = 0, seasonId = 0;
    bool isTutorial = false;
    BigInt score;
    std::vector<int64_t> helperUids;
    FIELDS(FightReport, phase, seasonId, isTutorial, score, helperUids);
};

/// `FIGHTS(DealBoss, Begin, Finish);` in the source of a mode's area says how its fights begin and end.
/// - Begin checks the content, the stage and the price. The deck is one of his.
/// - Finish pays for a fight that Begin has allowed, once. It is also asked after a defeat.
/// - Either takes the price: Finish if a fight without a result shall cost nothing.
#define FIGHTS(Mode, Begin, Finish) static const FightRules kFightsOf##Mode(ModeId::Mode, Begin, Finish)

/// The number of the day on which the fight that is finished has begun, if it is no idle one.
int64_t DayOfFight(const Account& account);
/// Takes the ticket of the fight that is finished, if he has one. One that began yesterday has cost one of yesterday's,
/// and new ones have come in their place.
[[nodiscard]] bool PayForFight(Account& account, std::string_view ticket);
/// PayForFight for fights of a mode that are won without fighting. One that has begun there is given up, since its
/// ticket may be among these.
[[nodiscard]] bool PayForSweep(Account& account, ModeId mode, std::string_view ticket, int32_t fights);

class FightRules {
public:
    using Begin = eStatus (*)(Account&, const ReqClanBeginGame&, ResBeginStage&);
    using Finish = eStatus (*)(Account&, const FightReport&, ResFinishStage&);

    FightRules(ModeId mode, Begin begin, Finish finish);

    const Begin begin;
    const Finish finish;
};
