/*
 * Picks dragons from the player's lines for the field and puts the same ones on the shelf, then
 * gives all the lines to the filter. The player's data is only read here.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/reserve/screens/ListSelectors.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/views/CompGUITeamPreset.h"

namespace {

/// A team on its shelf and on the field, and what sorts and filters dragons.
class TeamSheet : public Component {
public:
    void OnStart() override {
        std::vector<const DataEvolutionSet*> lines;
        for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
            if (line.CharacterType() == CharacterType::Uncommon) lines.push_back(&line);
        }
        std::vector<Ref<const DataCharacter>> team;
        for (size_t i = 0; i < fighter.size(); ++i) {
            // Spreads the picks evenly over the lines: 5 fighters out of 20 lines get 0, 4, 8, 12
            // and 16. With fewer lines than fighters some appear twice, and with none at() throws.
            const DataEvolutionSet& line = *lines.at(i * lines.size() / fighter.size());
            fighter[i]->SetUnCommon(line.evolSetId);
            team.push_back(line.Get_BestDataCharacter());
        }
        shelf->Set(team);
        shelf->Refresh();
        // The filter gets its lines first, and then Fire is selected among them.
        filters->SetList({}, lines);
        filters->Select(EvolSetFilterType::Fire);
    }

private:
    std::vector<Ref<CompGUIEvolutionSetPVP>> fighter;
    Ref<CompGUITeamPreset> shelf;
    Ref<CompGUIAttributeDropdown> elements;
    Ref<CompGUICharAlignDropdown> orders;
    Ref<CompGUIEvolSetFilterDropdown> filters;
    Ref<CompGUIPopCharAlignFilter> panel;

    FIELDS(TeamSheet, fighter, shelf, elements, orders, filters, panel);
};
COMPONENT(TeamSheet);

}  // namespace
