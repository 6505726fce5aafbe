/*
 * Shows dragons as friends' helpers, as steps of evolution and as a team. All of it is filled
 * once, in OnStart, by binding records to objects of the scene. The dragons are picked from
 * GreatLines at different strides, so neighbouring exhibits show different ones.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/reserve/screens/DragonListItems.h"
#include "tests/gallery/Samples.h"

namespace {

/// Friends' dragons, the steps of evolution, and a team with the marks of its places.
class SquadSheet : public Component {
public:
    void OnStart() override {
        const std::vector great = GreatLines();
        // Every third line, each further on than the last: the helpers have levels 8, 15, 22 and
        // evolution levels 1, 2, 3. The first four have awaken 0, the next four 1. Each needs a
        // name in friends.
        for (size_t i = 0; i < helper.size(); ++i) {
            const NetDataCharacter dragon{.characterId = great.at(3 * i)->evolSetId,
                                          .level = 8 + 7 * int32_t(i),
                                          .evolutionLevel = 1 + int32_t(i),
                                          .awaken = int32_t(i / 4)};
            Bind<HelperFriendInfo>(*helper[i], {.nickName = friends.at(i), .helperDragon = dragon});
        }
        const std::span steps = Tables().Get<SubTable_Evolution>().Rows();
        for (size_t i = 0; i < step.size(); ++i) Bind<const SubTableItem_Evolution*>(*step[i], &steps[i]);

        std::vector<DeckSetting> places;
        for (size_t i = 0; i < 4; ++i) places.push_back({.id = great[2 * i]->evolSetId, .slotIndex = int32_t(i)});
        _team = DataTeamPreset(0, MyPlayerData());
        _team.Apply_Set(places);
        // Binds the address of the team, which is why it is a member and is filled before this.
        Bind<const DataTeamPreset*>(*power, &_team);

        for (const Ref<CompGUIDeckElement>& one : place) one->Refresh();
        for (size_t i = 0; i < choice.size(); ++i) choice[i]->Set(great[i]->Get_BestDataCharacter());
        // The first remover is hidden, the others are shown.
        for (size_t i = 0; i < remover.size(); ++i) remover[i]->SetShow(i > 0);
    }

private:
    std::vector<std::string> friends;
    std::vector<Ref<GameObject>> helper, step;
    Ref<GameObject> power;
    std::vector<Ref<CompGUIDeckElement>> place;
    std::vector<Ref<CompGUICharSelector>> choice;
    std::vector<Ref<CompGUICharRemover>> remover;
    DataTeamPreset _team;

    FIELDS(SquadSheet, friends, helper, step, power, place, choice, remover);
};
COMPONENT(SquadSheet);

}  // namespace
