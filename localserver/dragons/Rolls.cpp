/*
 * Picks a dragon line by weighted chance, or the one that a lesson has staged. The odds per rarity
 * come from the config and are split among the lines of that rarity by a share function that the
 * caller chooses.
 */
#include "localserver/dragons/Rolls.h"

#include <fmt/core.h>

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "localserver/account/Lesson.h"
#include "localserver/realm/Realm.h"

namespace {

struct Candidate {
    std::string_view id;
    double weight = 0;
    const SubTableItem_EvolutionSet* line = nullptr;
    FIELDS(Candidate, id, weight);
};

}  // namespace

RarityOdds OddsOf(const Account& account, std::string_view event) {
    const auto rate = [&](const char* rarity) {
        // The event is part of the key, as in MergeRate_Epic.
        return account.Tables().Get_ConfigInt(fmt::format("{}Rate_{}", event, rarity));
    };
    return {double(rate("Rare")), double(rate("Epic")), double(rate("Legendary"))};
}

const SubTableItem_EvolutionSet& RollDragon(const Account& account, Dice& dice, const RarityOdds& odds,
                                            DragonShares shares, int32_t eggGroup) {
    // The zeros at both ends keep the indexes equal to the rarity ids, and give lines of those two
    // grades no weight.
    const double chances[] = {0, odds.rare, odds.epic, odds.legendary, 0};  // by RarityId
    DragonLines grades[std::size(chances)];
    for (const auto& line : account.Tables().Get<SubTable_EvolutionSet>()) {
        if (!line.IsOut(account.realm->Now()) && !account.dragons.Contains(line.evolutionSetId)) continue;
        if (eggGroup == 0 || line.eggGroup == eggGroup) grades[size_t(line.rarityId)].push_back(&line);
    }
    std::vector<Candidate> candidates;
    for (size_t grade = 0; grade < std::size(chances); ++grade) {
        const DragonLines& lines = grades[grade];
        // Must return one share for each line, in the same order, as the loop below pairs them by
        // index.
        const std::vector<double> ofGrade = shares(account.Tables(), lines);
        // An epic chance of 20 and a share of 0.25 weigh 5.
        for (size_t i = 0; i < lines.size(); ++i)
            candidates.push_back({lines[i]->evolutionSetId, chances[grade] * ofGrade[i], lines[i]});
    }
    return *dice.Pick(candidates, &Candidate::weight).line;
}

const SubTableItem_EvolutionSet* StagedDragon(Account& account, Deed quest, int32_t tutorialIdx) {
    if (tutorialIdx <= 0 || !TakeStaged(account, quest, tutorialIdx)) return nullptr;
    return account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(tutorialIdx);
}
