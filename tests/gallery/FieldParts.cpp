/*
 * Holds two helpers for gallery pages of battle widgets. One deals the player's great dragons onto
 * cards in its first frame and writes a dragon's name when its card is tapped; the other hands a
 * made-up rush result to a panel at the start. They share nothing.
 */
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompDragon.h"
#include "client/data/player/actions/Actions_Campaign.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/reserve/screens/CompGUIStageRush_Old.h"
#include "client/reserve/screens/CompGUIUnConnomDragonInfo.h"
#include "client/ui/framework/Screen.h"

namespace {

/// A card for each great dragon of the player's side. A tap calls it by its name.
class TeamCards : public Component {
public:
    void OnFrame() override {
        // Fills the cards once, in the first frame; actors enabled later get none.
        if (std::exchange(_isFilled, true)) return;
        size_t next = 0;
        for (CompActor* actor : CompActor::Enabled()) {
            const PartyMember& member = *actor->GetPartyMember();
            if (member.myAlly != AllyFlagsType::Good || member.CharacterType() != CharacterType::Uncommon) continue;
            if (next < card.size()) card[next++]->SetCompActor(*actor, {this, &TeamCards::Call});
        }
        // Cards without a dragon are hidden, and dragons beyond the last card are left out.
        for (; next < card.size(); ++next) Hide(card[next]);
    }

private:
    void Call(QVCompDragon& dragon) {
        const auto actor = dragon.Object().GetComponentInParent<CompActor>();
        called->text = actor->GetPartyMember()->subTableItem->CharacterName();
    }

    std::vector<Ref<CompGUIUnConnomDragonInfo>> card;
    Ref<Label> called;
    bool _isFilled = false;

    FIELDS(TeamCards, card, called);
};
COMPONENT(TeamCards);

/// No battle rushes through its stages yet, so this one is made up.
class RushSample : public Component {
public:
    void OnStart() override {
        RushInfo info;
        info.passStageCount = 12;
        info.bonusStageCount = 5;
        info.bonusStageMaxCount = 10;
        // Stages 30 to 46 make 17 entries, as many as the 12 passed and 5 bonus stages together.
        // Money runs from 2200 to 2840, and stages 30, 35, 40 and 45 have a special count of 1.
        for (int32_t stage = 30; stage < 47; ++stage) {
            info.stageRewardResultInfo_List.push_back({.stageIndex = stage,
                                                       .assetMoneyCount = 1000 + 40 * stage,
                                                       .assetMoneyBonusCount = 3,
                                                       .assetMoneySpecialCount = stage % 5 == 0});
        }
        ActionItem_Campaign_Rush rush;
        rush.rushInfo = std::move(info);
        panel->Show(rush);
    }

private:
    Ref<CompGUIStageRush_Old> panel;

    FIELDS(RushSample, panel);
};
COMPONENT(RushSample);

}  // namespace
