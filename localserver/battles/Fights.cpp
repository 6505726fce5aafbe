/*
 * Routes the start and end of fights to the rules of their mode, which static FightRules objects
 * register before `main`. Begin runs a mode's rule and notes world, stage and day in the account's
 * ledger. Finish takes that note away before it asks the rule, so one start yields one result at
 * most. The payment functions read the same ledger.
 */
#include "localserver/battles/Fights.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "localserver/realm/Calendar.h"

namespace {

/// Complete before `main`.
OrderedMap<ModeId, const FightRules*>& AllRules() {
    // Built on first use, because the static objects that register here lie in several sources,
    // whose order of initialization isn't fixed.
    static OrderedMap<ModeId, const FightRules*> rules;
    return rules;
}

/// Its world is empty once it is finished.
struct Fight {
    std::string world;
    int32_t stage = 0;
    int64_t day = 0;
    FIELDS(Fight, world, stage, day);
};

// The ledger is itself the slot for fights that aren't idle, so assigning through a `Fight&`
// leaves `idle` untouched.
struct FightLedger : Fight {
    Fight idle;  // in the campaign or a ruin, which goes on behind the windows where others begin
    FIELDS(FightLedger, idle);
};
LEDGER(FightLedger);

Fight& BegunIn(Account& account, std::string_view world) {
    FightLedger& begun = account.Of<FightLedger>();
    const ModeId mode = WorldId::GetModeId(world);
    return mode == ModeId::Campaign || mode == ModeId::AncientRuin ? begun.idle : begun;
}

const FightRules* RulesOf(const Account& account, std::string_view world) {
    // Only the worlds with decks are worlds.
    return account.user.gameInfo.modeDeckInfo.Contains(world) ? AllRules().ValueOr(WorldId::GetModeId(world)) : nullptr;
}

eStatus Begin(Account& account, const ReqClanBeginGame& request, ResBeginStage& answer) {
    const FightRules* rules = RulesOf(account, request.mode);
    if (!rules) return eStatus::NotOpen;
    // Comes before the rule, which may already take the price.
    if (!account.FindDeck(request.mode, request.deckIndex)) return eStatus::NotEnoughTeamPreset;
    const eStatus status = rules->begin(account, request, answer);
    account.user.gameInfo.modeDeckInfo[request.mode] = request.deckIndex;
    BegunIn(account, request.mode) = {request.mode, request.index, account.Today().number};
    return status;
}
ANSWERS(BeginStage, Begin);

eStatus Finish(Account& account, const FightReport& report, ResFinishStage& answer) {
    const Fight begun = BegunIn(account, report.mode);
    // Only the world is cleared: a second report then fails below, while the rule can still read
    // the day through DayOfFight.
    BegunIn(account, report.mode).world.clear();
    if (begun.world.empty() || begun.world != report.mode) return eStatus::InvalidState;
    // The season's boss that he reports is any of several, and he has only asked for a fight.
    const bool isOfSeason = begun.world == WorldId::DealBoss || begun.world == WorldId::ClanBoss;
    // Begun at stage 5 and reported as 6, a fight is refused and used up.
    if (begun.stage != report.index && !isOfSeason) return eStatus::NotMatchStageIdx;
    return RulesOf(account, report.mode)->finish(account, report, answer);
}
ANSWERS(FinishStage, Finish);

}  // namespace

int64_t DayOfFight(const Account& account) { return account.Of<FightLedger>().day; }

bool PayForFight(Account& account, std::string_view ticket) {
    const bool isOfToday = DayOfFight(account) == account.Today().number;
    // If ChargesUpTo gives 3, a fight from day 10 finished on day 11 is free with 3 tickets left,
    // but costs one with 4.
    const bool isReplaced = !isOfToday && account.Count(ticket) <= account.ChargesUpTo(ticket);
    return isReplaced || account.Pay(ticket, 1);
}

bool PayForSweep(Account& account, ModeId mode, std::string_view ticket, int32_t fights) {
    Fight& begun = account.Of<FightLedger>();
    if (WorldId::GetModeId(begun.world) == mode) begun = {};
    return account.Pay(ticket, fights);
}

FightRules::FightRules(ModeId mode, Begin begin, Finish finish) : begin(begin), finish(finish) {
    // The map keeps the bare address, so the object must outlive every lookup.
    if (!AllRules().Add(mode, this)) throw std::logic_error(PrintValue(mode) + " has two rules");
}
