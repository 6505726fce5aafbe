#include "localserver/dragons/Rolls.h"

#include <fmt/core.h>

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "localserver/account/Lesson.h"
#include "localserver/realm/Realm.h"

RarityOdds OddsOf(const Account& account, std::string_view event) {
    const auto rate = [&](const char* rarity) {
        return account.Tables().Get_ConfigInt(fmt::format("{}Rate_{}", event, rarity));
    };
    return {static_cast<double>(rate("Rare")), static_cast<double>(rate("Epic")),
            static_cast<double>(rate("Legendary"))};
}

const SubTableItem_EvolutionSet& RollDragon(const Account& account, Dice& dice, const RarityOdds& odds,
                                            int32_t eggGroup) {
    const double chances[] = {0, odds.rare, odds.epic, odds.legendary, 0};  // by RarityId
    const auto chanceOf = [&](const SubTableItem_EvolutionSet& line) {
        return chances[static_cast<size_t>(line.rarityId)];
    };
    std::vector<const SubTableItem_EvolutionSet*> lines;
    double weights[std::size(chances)] = {};
    for (const auto& line : account.Tables().Get<SubTable_EvolutionSet>()) {
        const bool isOut = line.limited != 1 && line.openTime <= account.realm->Now();
        if (!isOut || chanceOf(line) <= 0 || (eggGroup != 0 && line.eggGroup != eggGroup)) continue;
        lines.push_back(&line);
        weights[static_cast<size_t>(line.rarityId)] += line.gachaRate;
    }
    return dice.Pick(lines, [&](const SubTableItem_EvolutionSet& line) {
        const double all = weights[static_cast<size_t>(line.rarityId)];
        return all > 0 ? chanceOf(line) * line.gachaRate / all : 0;
    });
}

const SubTableItem_EvolutionSet* StagedDragon(const Account& account, int32_t tutorialIdx) {
    if (tutorialIdx <= 0 || !IsStaged(account, tutorialIdx)) return nullptr;
    return account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(tutorialIdx);
}
