/*
 * Puts dragon lines of the player into chosen states and shows each on a card and in a second
 * view. The card's index is its Situation, so the order of the enum decides which card shows what.
 * For each card OnStart arranges the line first, then sets the card and binds the facts, so both
 * get the finished state. The lines belong to the shared player data, so the changes reach
 * whatever else reads them.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/views/ISet.h"
#include "tests/gallery/Samples.h"

namespace {

/// A dragon in every situation, as its card and its views show it.
class DragonSheet : public Component {
public:
    void OnStart() override {
        // The other exhibits show the first ones.
        std::vector<DataEvolutionSet*> great, common;
        for (auto& [id, line] : ChangePlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic)
            (line.CharacterType() == CharacterType::Common ? common : great).push_back(&line);
        for (size_t i = 0; i < card.size(); ++i) {
            // Made only for AtLimit and gone at the end of the pass, so it covers LimitLevel in
            // Arrange as well as Set and Bind.
            std::optional<HighCeiling> ceiling;
            if (Situation(i) == Situation::AtLimit) ceiling.emplace();
            // Cards take great lines from the back: with 40 of them, card 0 gets index 39 and card
            // 2 gets 37. Card 1 shows a common one, so 38 is left out.
            DataEvolutionSet& line = Situation(i) == Situation::Common ? *common.back() : *great[great.size() - 1 - i];
            Arrange(line, Situation(i));
            card[i]->Set(line, Foe(line, Situation(i)), true);
            Bind<const DataCharacter*>(*facts.at(i), line.Get_BestDataCharacter());
        }
        Train(*great.back());
        Bind<const DataCharacter*>(*skills, great.back()->Get_BestDataCharacter());
    }

private:
    enum class Situation { Trained, Common, Grown, AtLimit, Awakened, Hurt, Strong, Weak, Unknown };

    static void Arrange(DataEvolutionSet& line, Situation situation) {
        line.isHave = situation != Situation::Unknown;
        // Trained gives 2, Hurt 5 + 2 = 7 and Weak 9.
        line.count = situation == Situation::Unknown ? 0 : int32_t(situation) + 2;
        line.level = situation == Situation::Grown     ? line.MaxLevel()
                     : situation == Situation::AtLimit ? line.LimitLevel()
                                                       : 12;
        line.awaken = situation == Situation::Awakened ? 3 : 0;
        line.wasAttackCount = situation == Situation::Hurt;
    }

    /// Skills that are closed, begun, at their limit and mastered.
    static void Train(DataEvolutionSet& line) {
        const std::span skills = line.Get_DataSkill_List();
        for (size_t i = 0; i < skills.size(); ++i) {
            // The four levels repeat: the fifth skill starts at 0 again.
            const int32_t levels[] = {0, 3, skills[i]->LimitLevel(), skills[i]->MaxLevel()};
            skills[i]->Apply_Set_Level(levels[i % std::size(levels)]);
        }
    }

    /// The element that it would fight.
    static std::string_view Foe(const DataEvolutionSet& line, Situation situation) {
        const std::string_view own = line.SubTableItem().attribute;
        if (situation == Situation::Strong) return AttributeId::GetRecessive(own);
        return situation == Situation::Weak ? AttributeId::GetDominate(own) : "";
    }

    std::vector<Ref<CompGUIEvolutionSet>> card;
    std::vector<Ref<GameObject>> facts;
    Ref<GameObject> skills;

    FIELDS(DragonSheet, card, facts, skills);
};
COMPONENT(DragonSheet);

}  // namespace
