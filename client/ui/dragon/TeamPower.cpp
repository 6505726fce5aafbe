/*
 * Judges whether a team falls far behind the best one that the player could field. IsMuchWeaker
 * ranks the usable dragons by power with their bonus against the element, but sums their plain
 * TotalPower, so the bonus decides who is picked and doesn't add to the sum.
 */
#include "client/ui/dragon/TeamPower.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/ui/dragon/AlignUtil.h"
#include "engine/values/StableSort.h"

namespace {

/// As its blows count against the element.
float StrengthAgainst(const DataEvolutionSet& line, std::string_view element) {
    const auto* own = Tables().Get<SubTable_Attribute>().Get_Item(line.AttributeId());
    return float(line.TotalPower) * (1 + (own ? own->Get_AttributeAddDamage(element) : 0));
}

int64_t PowerOfFirst(size_t count, std::span<const DataEvolutionSet* const> lines) {
    int64_t power = 0;
    // first() needs that many elements to be there; with fewer dragons than places, all of them
    // are summed.
    for (const DataEvolutionSet* line : lines.first(std::min(count, lines.size()))) power += line->TotalPower;
    return power;
}

}  // namespace

bool IsMuchWeaker(const DataTeamPreset& team, ModeId mode, std::string_view element,
                  std::span<const std::string> unusableLines) {
    constexpr int64_t kMuchWeaker = 80;  // percent
    const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    std::vector<const DataEvolutionSet*> best = dragons.Get_DataCharacter_List(CharacterType::Uncommon);
    std::erase_if(best, [=](const DataEvolutionSet* line) {
        return !line->isHave || std::ranges::count(unusableLines, line->evolSetId) > 0;
    });
    // Negated, so that the strongest come first.
    StableSort(best, [=](const DataEvolutionSet* line) { return -StrengthAgainst(*line, element); });
    const auto places = size_t(SubPlayerData_Character::Get_UncommonOpenCount(mode));
    int64_t power = PowerOfFirst(places, best);
    // The game's own choice against an element is never called weak, though it may leave strong ones at home.
    if (!element.empty()) power = std::min(power, PowerOfFirst(places, AlignUtil::ToAlign(best, element)));
    // Multiplied out to stay in whole numbers: against 1000, a team of 790 gives 79000 < 80000 and
    // is weak, while 800 isn't. With no usable dragons power is 0 and the team isn't called weak.
    return team.Get_TotalPowerAmount() * 100 < power * kMuchWeaker;
}

Color ColorOfPower(bool isWeak, Color usual) { return isWeak ? Color::Hex(0xff6a5c) : usual; }
