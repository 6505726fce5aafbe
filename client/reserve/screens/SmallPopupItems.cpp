/*
 * Fills three small pieces of interface. One opens the platform's leaderboard and achievements and
 * keeps a label with the kernel from waking to destruction. One spreads a ranked player and his
 * deck over labels, profile and team view, and only then shows itself. One turns a reward's state
 * into a look.
 */
#include "client/reserve/screens/SmallPopupItems.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JKernel.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/social/CompGUIPopUserInfo.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIJPopWindowItem_GooglePlay);
COMPONENT(CompGUIPopRankingPVPUserInfo);
COMPONENT(CompGUIGuildMarathonRewardItem);

void CompGUIJPopWindowItem_GooglePlay::OnAwake() {
    leaderBoardButton->onClick.Add(this, [] { JMarketPlatform::Instance()->Social_ShowLeaderboardUI(); });
    achievementButton->onClick.Add(this, [] { JMarketPlatform::Instance()->Social_ShowAchievementsUI(); });
    // Registered under the class name, so OnDestroy must remove it by that same name.
    JKernel::Instance()->Add_DisallowOnApplicationPauseLabel(Class().Name());
}

void CompGUIJPopWindowItem_GooglePlay::OnDestroy() {
    if (const auto kernel = JKernel::Instance()) kernel->Remove_DisallowOnApplicationPauseLabel(Class().Name());
}

void CompGUIPopRankingPVPUserInfo::Set(const CompGUIUserRankItem::Data& player, NetDataPVPDeck netDataPVPDeck) {
    _deck = std::move(netDataPVPDeck);
    // A deck without a user falls back to a default record, which then supplies star points and
    // profile.
    const NetDataUserBasic user = _deck.userBasic.value_or(NetDataUserBasic());
    rankText->text = PlaceText(player.rank, "n0");
    valueText->text = FormatValue(player.score, "n0");
    starPointText->text = FormatValue(user.starLoadPoint, "n0");
    profileItem->SetData(player.userName, user.profile);
    ShowTeam(*compGUITeamPreset, _deck);
    Object().SetActive(true);
}

void CompGUIGuildMarathonRewardItem::Init(StateType state, int32_t index) {
    stateType = state;
    rewardIndex = index;
    ChangeState(state);
}

// The enumerator's name selects the look, so renaming one means renaming the group's state too.
void CompGUIGuildMarathonRewardItem::ChangeState(StateType state) const { Apply(compStateGroup, NameOf(state)); }
