/*
 * Puts row parts into their different states, using the player's own dragon lines and prices made
 * on the spot. OnAwake switches a flag of the player's data before anything is shown, and
 * OnDisable puts it back. OnStart fills the parts once; after that, taps on the tickets go through
 * Choose, and the move button starts the animations.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/reserve/screens/CompGUICostChar.h"
#include "client/reserve/screens/DragonListItems.h"
#include "client/reserve/views/ContentRows.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Show.h"
#include "tests/gallery/Samples.h"

namespace {

/// Parts of rows, in each of their states. They move when the button below is tapped.
class RowSheet : public Component {
public:
    void OnAwake() override {
        // Keeps the former value while setting the new one, so that OnDisable can restore it and
        // later exhibits find the player as before.
        _wasJapan = std::exchange(ChangePlayerData().isForceJapanLaw, true);  // shows how gems are split
    }
    void OnDisable() override { ChangePlayerData().isForceJapanLaw = _wasJapan; }

    void OnStart() override {
        const std::vector great = GreatLines();
        // The same dragon line view three times over: the second is marked as selected, the third
        // as in the team, the others are plain.
        for (size_t i = 0; i < chosen.size(); ++i) {
            chosen[i]->compEvolSet->Set(*great.at(i), "", false);
            Show(chosen[i]->selectMark, i == 1);
            Show(chosen[i]->teamMark, i == 2);
        }
        for (const Ref<CompGUIWorldBossItem>& foe : boss) foe->Refresh(1);
        for (const Ref<GameObject>& point : {points->guildPointGo, points->BattlePassPointGo, points->StarPointGo})
            Show(point);
        const auto price = [](std::string_view id, int32_t count) {
            return AssetCountable::Create_Asset(id, count, MyPlayerData());
        };
        gems->Set(price(AssetId::Asset_Gem, 900));
        gifts->Set({{"Asset_Gold", 5'000}, {"Asset_Gem", 20}, {"Asset_SlotTicket", 30}});
        // Gives the tickets their tracks and the first selection before any tap can arrive.
        Choose("first");
        for (const Ref<CompSelectableWeaponTicketItem>& one : ticket)
            one->selectButtonClickAction.Add(this, [this](std::string_view track) { Choose(track); });
        for (const Ref<CompGUIAbility>& line : ability) line->Refresh();
        for (size_t i = 0; i < cost.size(); ++i) {
            // The count belongs to the player's line itself, not to a copy, so it must be set
            // before Init reads the line. The first cost has 5 to draw on, the others 1.
            great[i]->count = i == 0 ? 5 : 1;
            cost[i]->Init(*great[i], *price(AssetId::Asset_AwakenStone, 1), 3);
        }
    }

private:
    // Sets up every ticket again and checks the one whose track was named. A name that is neither
    // "first" nor "second" leaves all unchecked. More than two tickets would make at() throw.
    void Choose(std::string_view track) {
        constexpr std::array<std::string_view, 2> kTracks{"first", "second"};
        for (size_t i = 0; i < ticket.size(); ++i) {
            ticket[i]->Initialize(kTracks.at(i));
            ticket[i]->SelectCheckEffect(kTracks[i] == track);
        }
    }
    // Starts all the movements together: the first chosen line shakes, the relic plays its effect
    // and the quest refreshes in a routine of its own.
    void OnClickMove() {
        chosen.front()->SetActiveShake(true);
        relic->PlayEquipEffect();
        StartRoutine(quest->CR_Refresh());
    }

    std::vector<Ref<CompGUIRewardBoxManageEvolSetItem>> chosen;
    std::vector<Ref<CompGUIWorldBossItem>> boss;
    std::vector<Ref<CompSelectableWeaponTicketItem>> ticket;
    std::vector<Ref<CompGUIAbility>> ability;
    std::vector<Ref<CompGUICostChar>> cost;
    Ref<CompHalidomManageSlotItem> relic;
    Ref<CompGUITotalPointReward> points;
    Ref<CompGUIDevideGemActivator> gems;
    Ref<CompGUINewCharRewardPanel> gifts;
    Ref<CompGUISubTutorialQuest> quest;
    bool _wasJapan = false;

    FIELDS(RowSheet, chosen, boss, ticket, ability, cost, relic, points, gems, gifts, quest);
    ACTIONS(RowSheet, OnClickMove);
};
COMPONENT(RowSheet);

}  // namespace
