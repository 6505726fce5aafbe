#include "tests/wander/Fortune.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "localserver/people/Clan.h"
#include "localserver/people/People.h"
#include "localserver/people/Plunder.h"
#include "localserver/realm/Account.h"

namespace {

/// The next level that a rune gains is one of his mastery, too.
void RaiseRunes(Account& account) {
    std::vector<RuneItemDto>& runes = account.runes.runeItemInfo->runeList;
    int32_t sum = 0;
    for (const RuneItemDto& rune : runes) sum += rune.lv;
    const auto* next =
        account.Tables().Get<SubTable_RuneMastery>().FindIf([=](const auto& row) { return row.needPoint > sum; });
    const int32_t missing = next ? next->needPoint - 1 - sum : 0;
    for (int32_t i = 0; i < missing; ++i) ++runes[size_t(i) % runes.size()].lv;
}

/// So that it is offered to him when another one grows.
void LoseDragon(Account& account, int32_t itemId) {
    const std::string_view line =
        account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(itemId)->evolutionSetId;
    account.dragons.Remove(line);
    for (DeckInfo& deck : account.decks)
        std::erase_if(*deck.deckSetting, [=](const DeckSetting& place) { return place.id == line; });
}

}  // namespace

void Fortune::Equip(Account& account, int64_t clanId) {
    GameInfo& progress = account.user.gameInfo;
    const auto* next = account.Tables().Get<SubTable_DragonMastery>().Get_Item(progress.dragonMasteryLevel + 1);
    if (next) progress.dragonMasteryPoint = next->needPoint - 1;
    constexpr int32_t kCopies = 500;
    for (auto& [id, dragon] : account.dragons)
        if (dragon.evolution > 0) dragon.count = kCopies;
    for (RuneItemDto& rune : account.runes.runeItemInfo->runeList) rune.count = kCopies;
    RaiseRunes(account);
    LoseDragon(account, 30016);
    EnterClan(account, clanId);
}

void Fortune::SpinOften(Account& account) { account.Did(Deed::Spin, 300); }

void Fortune::PrepareReturn(Account& account) {
    SpinOften(account);
    if (std::optional<DragonEggInfo> egg = StealEgg(account))
        TellOfPlunder(account, PickOpponent(account, "plunder", WorldId::Campaign).card, eReason::Raid,
                      {.stolenEgg = std::move(egg)});
    constexpr int32_t kSlowestEggs[] = {40015, 40024}, kForThieves = 40011;
    for (const int32_t eggs : kSlowestEggs) account.Give({eggs, 3});
    account.Give({kForThieves, 1});
}

void Fortune::Impoverish(Account& account) {
    for (auto& [name, money] : account.money) money.count = 0;
    for (auto& [name, energy] : account.energies) energy.count = 0;
}
