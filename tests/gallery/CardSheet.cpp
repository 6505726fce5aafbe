#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/summon/CompGUIDragonSummon.h"

namespace {

/// The playing cards of dragons: one of each rarity as the summon deals it, and as a wish.
class CardSheet : public Component {
public:
    void OnStart() override {
        const RarityId rarities[] = {RarityId::Rare, RarityId::Epic, RarityId::Legendary};
        for (size_t i = 0; i < card.size(); ++i) {
            const DataEvolutionSet& line = LineOf(rarities[i]);
            const auto number = int32_t(line.SubTableItem().evolutionSetNum);
            card[i]->SetUI(number, NameOf(rarities[i]), {.isGet = i == 2, .percent = 60 - 20 * int32_t(i)});
            card[i]->OnClickMultiple(int32_t(i) + 1);
        }
        wish->SetUI(int32_t(LineOf(RarityId::Epic).SubTableItem().evolutionSetNum), "Epic", true, {});
    }

private:
    static const DataEvolutionSet& LineOf(RarityId rarity) {
        const auto& lines = MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic;
        for (const auto& [id, line] : lines) {
            if (line.CharacterType() == CharacterType::Uncommon && line.RarityId() == rarity) return line;
        }
        return lines.begin()->second;
    }

    std::vector<Ref<CompGUIDragonSummon>> card;
    Ref<CompGUIDragonSummon> wish;

    FIELDS(CardSheet, card, wish);
};
COMPONENT(CardSheet);

}  // namespace
