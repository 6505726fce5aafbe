/*
 * Opens a stack of eggs and turns it into dragons, one for each egg. OpenEgg finds the stack and
 * its kind, charges for the time that is left, lets Hatch collect the dragons in the gains, then
 * removes the stack and moves the gains into the answer. A request for a fake egg only marks the
 * plunder logs and opens nothing.
 */
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/commands/DragonCommands.h"
#include "localserver/dragons/Rolls.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"

namespace {

/// He has seen who took them: the client asks for that in the same way. Those that thieves have left of a stack keep
/// its id, and stay.
eStatus ForgetStolenEggs(Account& account) {
    for (PlunderLog& log : account.plunderLogs) log.eggStealed = true;
    return eStatus::Success;
}

void Hatch(Account& account, const SubTableItem_DragonEgg& kind, int32_t count, int32_t tutorialIdx, Gains& gains) {
    const SubTableItem_EvolutionSet* staged = StagedDragon(account, Deed::EggOpen, tutorialIdx);
    Dice dice = account.Dice("egg");
    const RarityOdds odds{kind.rairRate, kind.epicRate, kind.legendRate};
    for (int32_t i = 0; i < count; ++i) {
        // The staged dragon comes once, as the exchange leaves null behind: of a stack of 3 the
        // first is staged, and the other two are rolled by the rates of this kind.
        const auto& line =
            staged ? *std::exchange(staged, nullptr) : RollDragon(account, dice, odds, SharesOfEgg, kind.eggGroup);
        account.GiveDragon(line, 1, gains);
    }
}

eStatus OpenEgg(Account& account, const ReqDragonEggOpen& request, ResDragonEggOpen& answer) {
    if (request.fakeEgg) return ForgetStolenEggs(account);
    const DragonEggInfo* egg = account.eggs.Find(request.id);
    const auto* kind = egg ? account.Tables().Get<SubTable_DragonEgg>().Get_Item(egg->tableId) : nullptr;
    if (!kind) return eStatus::NotExist;
    const int64_t left = egg->completeTime - account.Now();
    // Once the time is up, `left` is zero or negative and the price is 0.
    const int32_t price = left > 0 ? kind->Get_HatchingCost(left, egg->count) : 0;
    if (!account.Pay(kind->hatching_Asset, price)) return Lacks(kind->hatching_Asset, answer);

    Gains gains;
    Hatch(account, *kind, egg->count, request.tutorialIdx, gains);
    account.Did(Deed::EggOpen, egg->count);
    // `egg` points into the basket, so this has to come after the last use of its count.
    account.eggs.Remove(request.id);
    answer.dragonEggRemoveId = request.id;
    answer.dragonOpenList = std::move(gains.dragons);
    answer.awakenStoneHistory = std::move(gains.awakenStoneHistory);
    answer.deckInfo = std::move(gains.deckInfo);
    return eStatus::Success;
}
ANSWERS(DragonEggOpen, OpenEgg);

}  // namespace
