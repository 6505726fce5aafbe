/*
 * Sets up a page of views on a few great dragon lines. OnAwake gives the holder its dragon, and
 * OnStart does the rest: it changes the state of the lines first and binds them afterwards, and
 * the progress widgets get their id before Refresh. It needs at least 11 great lines.
 */
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/reserve/game/CompDataCharacter.h"
#include "client/reserve/screens/CompGUIEvolStarProgress.h"
#include "client/reserve/screens/DragonListItems.h"
#include "client/ui/dragon/CompGUIEvolProgress.h"
#include "client/ui/views/ISet.h"
#include "tests/gallery/Samples.h"

namespace {

/// All that views tell of three dragons, and how a line and its growth are shown.
class DetailSheet : public Component {
public:
    void OnAwake() override { holder->dataCharacter = GreatLines()[2]->Get_BestDataCharacter(); }
    void OnStart() override {
        const std::vector great = GreatLines();
        for (size_t i = 0; i < dragon.size(); ++i) {
            DataEvolutionSet& shown = *great.at(10 * i);
            shown.isHave = true;
            shown.evolution = 1 + 3 * int32_t(i);
            shown.level = 10 * int32_t(i + 1);
            Bind<const DataCharacter*>(*dragon[i], shown.Get_BestDataCharacter());
        }
        // This is the line that the second dragon uses, so it carries that one's evolution 4 and
        // level 20.
        Bind<const DataEvolutionSet*>(*line, great[10]);
        price->Set(*great[0]->Get_BestDataCharacter());
        Bind<const DataCharacter*>(*trade, great[0]->Get_BestDataCharacter());
        for (size_t i = 0; i < growth.size(); ++i) {
            growth[i]->evolutionId = i == 0 ? "Evol_2" : "Evol_7";
            growth[i]->Refresh();
        }
        rings->Set(great[10]->evolSetId);
        rings->Refresh();
    }

private:
    Ref<CompDataCharacter> holder;
    std::vector<Ref<GameObject>> dragon;
    Ref<GameObject> line, trade;
    Ref<CompGUICommonDragonManageItem> price;
    std::vector<Ref<CompGUIEvolProgress>> growth;
    Ref<CompGUIEvolStarProgress> rings;

    FIELDS(DetailSheet, holder, dragon, line, trade, price, growth, rings);
};
COMPONENT(DetailSheet);

}  // namespace
