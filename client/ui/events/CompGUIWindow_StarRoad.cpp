/*
 * Shows one of two roads of reward steps as a scrolling list, with a gauge, a keeper and a curtain
 * that lie outside the list and are moved to match it. SelectTab sets currentTabIdx, through which
 * the points, the last taken step and the table are then read. SetTableList cuts out the steps
 * around the last reached one, and Refresh fills the list from them and scrolls it. A tap on a
 * step asks for the rewards of the whole road, and after the answer the list is cut and filled
 * again. While the window is open, OnFrame watches for new points and OnLateFrame keeps the loose
 * parts in line with the scrolling.
 */
#include "client/ui/events/CompGUIWindow_StarRoad.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/events/CompGUIItem_StarRoad.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/lists/CompScrollSlider.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "engine/Figure.h"
#include "engine/Motion.h"

COMPONENT(CompGUIWindow_StarRoad);

namespace {

constexpr int32_t kStepsBehind = 30;
constexpr float kCellWidth = 200;  // the road's steps lie in the middle of their cells
constexpr float kBesideStep = 60;
constexpr float kCurtainWidth = 110;  // on the screen, beyond the last step
constexpr float kCurtainAway = 1000;  // to the right of its place
constexpr float kRewardSeconds = 15;

const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

/// What it has opened, or for a dragon that he may choose the post, where it waits. Empty for a plain gift.
std::string_view RoomOf(const SubTableItem_Item& item) {
    if (item.type == eItemType::SelectDragon) return ContentId::Mail;
    return item.type == eItemType::Contents ? item.GetTable<SubTableItem_Contents>()->contents : "";
}

/// Says what these are good for, and leads there. A lesson does that itself.
void Explain(const std::vector<const SubTableItem_Item*>& rooms, CompGUIWindowManager::RewardWindow& window) {
    constexpr int32_t kMostNames = 8;
    constexpr size_t kMostExplained = 3;  // a line each
    std::string names, lines;
    int32_t opened = 0;
    for (const SubTableItem_Item* item : rooms) {
        // The count goes on past the eighth name, because it stands on the left of the comparison.
        // With 10 opened contents, 8 are named and the text ends in " (+2)". Dragons to choose are
        // not counted or named here, but they do get a line below.
        if (item->type == eItemType::Contents && ++opened <= kMostNames)
            names += (names.empty() ? "" : ", ") + item->Name();
        lines += Format("{0}{1}: {2}", {lines.empty() ? "" : "\n", item->Name(), item->Desc()});
        const auto menu = CompBattleUIMenu::OfMainMode();
        const std::string room(RoomOf(*item));
        // Each item that passes this test overwrites the one before, so the window leads to the
        // last such room.
        if (!menu || TutorialManager::IsPlaying() || !CompBattleUIMenu::HasRoom(room)) continue;
        window.roomName = item->Name();
        window.onRoom = {menu, [menu, room] { menu->OpenRoom(room); }};
    }
    if (opened > kMostNames) names += Format(" (+{0})", {opened - kMostNames});
    if (!names.empty()) window.description = Text(StringId::Str_Table_NowOpen, names);
    // One room gets the sentence with its name and then its description. Two or three get a line
    // each in place of that sentence, and with more of them the names alone must do.
    if (rooms.size() == 1)
        window.description += " " + rooms.front()->Desc();
    else if (rooms.size() <= kMostExplained)
        window.description = lines;
    // Has to come last, since it wraps the finished description into the hint about the post.
    if (std::ranges::any_of(rooms, &SubTableItem_Item::ComesByPost))
        window.description = Text(StringId::Str_Caption_LookInPost, window.description);
}

/// With the lesson, however the window ends, and though the road is left.
Routine CR_GoOnAfter(Ref<GameObject> rewardWindow) {
    co_await UntilHidden(rewardWindow);
    TutorialManager::SetNextStepPause(false);
}

// A step holds a gift when it lies beyond the last taken one and its points are reached, exact
// equality included.
bool HoldsGift(const SubTable_StarRoad& road, int32_t points, int32_t lastTaken) {
    return std::ranges::any_of(
        road, [=](const SubTableItem_StarRoad& step) { return step.id > lastTaken && step.point <= points; });
}

void MoveAlong(GameObject& object, float x) {
    Layout layout = object.GetLayout();
    // Runs twice in each late frame, so the layout is set only when x has really changed.
    if (std::exchange(layout.offset.x, x) != x) object.SetLayout(layout);
}

}  // namespace

void CompGUIWindow_StarRoad::OnAwake() {
    scrollSlider->alignType = CompScrollSlider::eAlignType::Middle;
    rankButton->onClick.Add(this, [] { JPop::Instance()->ShowLeaderBoard(WorldId::TotalStage); });
}

void CompGUIWindow_StarRoad::Enter(bool) {
    // With 0 seconds the curtain starts out of the way, and isShowCurtain starts in agreement with
    // it. OnLateFrame brings it in only when the two differ.
    MoveCurtain(false, 0);
    if (const auto* dressed = MyPlayerData().Get<SubPlayerData_GoddessCloth>().DressedDataCloth())
        keeper->GetComponent<Figure>()->figure = dressed->SubTableItem->GetModelPath();
    const bool hasRuins = Progress().IsOpenContent(ContentId::AncientDungeon);
    Show(tabGroup, hasRuins);
    // Without the ruins there is no choice of tabs, so the star road is selected directly.
    if (!hasRuins) return SelectTab(0);
    const auto battle = CompBattleController::Instance();
    // Opens the road that fits the present battle: the star road in the campaign or without a
    // battle, the ancient one in any other world.
    tabGroup->Select_Tab(!battle || battle->worldId == WorldId::Campaign ? 0 : 1);
}

void CompGUIWindow_StarRoad::SelectTab(int32_t index) {
    // The index must be set first, as what follows reads it through IsAncient. The list must then
    // be cut before Refresh searches it.
    currentTabIdx = index;
    tapState->Apply(IsAncient() ? "Ancient" : "Campaign");
    SetTableList();
    Refresh();
}

int32_t CompGUIWindow_StarRoad::Points() const {
    return IsAncient() ? Progress().AncientRoadGauge() : Progress().StarRoadGauge();
}

int32_t CompGUIWindow_StarRoad::LastTaken() const {
    return IsAncient() ? Progress().AncientRoadGetRewardLastIdx() : Progress().StarRoadGetRewardLastIdx();
}

void CompGUIWindow_StarRoad::SetTableList() {
    receiveEnableIndex = LastReached();
    const int32_t ahead = Tables().Get_ConfigInt(ConfigId::StarRoadViewCount);
    tableList.clear();
    for (const SubTableItem_StarRoad& step : Road()) {
        // With step 50 reached and a view of 20 steps ahead, this keeps the ids 21 to 70. The list
        // holds pointers to the table's own rows and owns nothing.
        if (step.id > receiveEnableIndex - kStepsBehind && step.id <= receiveEnableIndex + ahead) {
            tableList.push_back(&step);
        }
    }
}

const SubTable_StarRoad& CompGUIWindow_StarRoad::Road() const {
    return IsAncient() ? Tables().Get<SubTable_AncientRoad>() : Tables().Get<SubTable_StarRoad>();
}

// Stops at the first step that costs more than the player has, so the road must be sorted by
// rising points. With ids 1 to 3 at 10, 20 and 30 points, 25 points give 2. If not even the first
// step is reached, the last taken one is the answer.
int32_t CompGUIWindow_StarRoad::LastReached() const {
    int32_t reached = LastTaken();
    for (const SubTableItem_StarRoad& step : Road()) {
        if (step.point > Points()) break;
        reached = step.id;
    }
    return reached;
}

void CompGUIWindow_StarRoad::Refresh() {
    ShowSteps();
    const int32_t target = tutorialGuideId >= 1 ? tutorialGuideId : LastTaken();
    const auto found = std::ranges::find(tableList, target, &SubTableItem_StarRoad::id);
    // The 1 makes room for the home cell that ShowSteps puts in front. If the list begins with id
    // 21, step 31 is at place 10 and so in cell 11. A target outside the list leads to the home
    // cell.
    const auto index = int32_t(found == tableList.end() ? 0 : found - tableList.begin() + 1);  // 0: his home
    scrollSlider->ImmediateMoveToTarget(scrollPooling->GetItemPos(index));
}

void CompGUIWindow_StarRoad::ShowSteps() {
    const int32_t rank = Progress().GetRanking();
    rankText->text = PlaceText(rank);
    RankColor::Apply(rankText, rank);
    RankColor::Apply(rankLabelText, rank);
    startRoadPointText->text = FormatValue(Progress().StarRoadGauge(), "n0");
    anchentRoadPointText->text = FormatValue(Progress().AncientRoadGauge(), "n0");
    const Table& tables = Tables();
    // Both tabs get their mark whichever one is open, so the gauges are read directly here and not
    // through Points, which knows only the current road.
    tabGroup->Get_TabButton(0)->RefreshNoti(
        HoldsGift(tables.Get<SubTable_StarRoad>(), Progress().StarRoadGauge(), Progress().StarRoadGetRewardLastIdx()));
    tabGroup->Get_TabButton(1)->RefreshNoti(HoldsGift(tables.Get<SubTable_AncientRoad>(), Progress().AncientRoadGauge(),
                                                      Progress().AncientRoadGetRewardLastIdx()));

    // The home cell goes into a copy. SetGauge and Refresh count on tableList holding nothing but
    // real steps.
    std::vector<const SubTableItem_StarRoad*> cells = tableList;
    cells.insert(cells.begin(), nullptr);  // his home
    Fill(scrollPooling, std::move(cells),
         [this](CompGUIItem_StarRoad& cell, const SubTableItem_StarRoad* step, int32_t position) {
             OnUpdateScrollItem(cell, step, position);
         },
         {.roomAtEnd = kCurtainWidth});
    // OnFrame compares with this value, so it must be noted at each fill, or the list would be
    // filled again in every frame.
    _shownPoints = Points();
    SetGauge(float(_shownPoints));
}

/// The team fights on behind the window.
void CompGUIWindow_StarRoad::OnFrame() {
    if (tableList.empty() || _shownPoints == Points()) return;
    // The list of steps is deliberately not cut anew here: new points light up more of the road
    // without shifting its cells under the player's finger.
    receiveEnableIndex = LastReached();
    ShowSteps();
}

/// Beyond the last listed step the road is all lit.
void CompGUIWindow_StarRoad::SetGauge(float point) {
    const auto count = float(tableList.size());
    float done = count, before = 0;  // the first in steps
    for (size_t i = 0; i < tableList.size(); ++i) {
        const auto goal = float(tableList[i]->point);
        if (goal > point) {
            // The divisor is above zero, because the passed goal is at most the present points and
            // this goal is greater.
            done = float(i) + (point - before) / (goal - before);
            break;
        }
        before = goal;
    }
    Layout road = starRoadPointSlider->GetLayout();
    road.size.x = count * kCellWidth;
    starRoadPointSlider->SetLayout(road);
    Layout lit = travelled->GetLayout();
    lit.anchors.width = tableList.empty() ? 0 : done / count;
    travelled->SetLayout(lit);
    const float lastStep = std::floor(done) * kCellWidth, way = done * kCellWidth;
    // The keeper walks 60 units ahead of the lit end, but at most to the middle between two steps.
    // At 2.05 steps he stands at 400 + 10 + 60 = 470; at 2.25 the sum would be 510, so he is held
    // at 500.
    _keepersWay = lastStep + std::min(way - lastStep + kBesideStep, kCellWidth / 2);  // on nobody's number
    travelled->SetActive(way >= road.size.y);  // a shorter piece would be a loose pill
    pointText->text = FormatValue(int64_t(point), "n0");
}

void CompGUIWindow_StarRoad::OnUpdateScrollItem(CompGUIItem_StarRoad& cell, const SubTableItem_StarRoad* step,
                                                int32_t index) {
    // The index counts the home cell, so the first step of tableList comes with 1, and the home
    // cell comes with a null step.
    cell.Init(step, Points(), LastTaken(), Progress().GetNextStarRoadRewardId(currentTabIdx));
    cell.Place(IsAncient(), index);
    cell.SetTutorailID(step && step->id == tutorialGuideId ? CompTutorialGuideSetter::STAR_ROAD : "");
    cell.OnClickItem = {this, &CompGUIWindow_StarRoad::OnClickStarRoadItem};
}

// Collecting

void CompGUIWindow_StarRoad::OnClickStarRoadItem(Ref<CompGUIItem_StarRoad> clicked) {
    if (!clicked->SubTableItem()) return;
    // While a gift is waiting, a tap on any step collects, even on one that is far ahead. Only
    // when nothing is left to take does a tap show the tooltip, and it closes those of the other
    // cells.
    if (LastTaken() < receiveEnableIndex) {
        StartRoutine(CR_Collect());
        return;
    }
    for (const auto& cell : scrollPooling->Object().GetComponentsInChildren<CompGUIItem_StarRoad>()) {
        if (cell == clicked)
            cell->ShowToolTip();
        else
            cell->ShowToolTip(false);
    }
}

Routine CompGUIWindow_StarRoad::CR_Collect() {
    ReqGetStarRoadReward request;
    request.type = currentTabIdx;
    const auto answer = co_await UnseenGains::Ask<PacketEnum::GetStarRoadReward>(std::move(request));
    if (!answer) co_return;
    LetNewcomersEnter(*answer);
    // The pause must be set before the quest is cleared, so that the lesson does not move on while
    // the rewards are still on show. CR_GoOnAfter lifts it, which is why ShowRewardFX has to
    // follow on this path.
    TutorialManager::SetNextStepPause(true);
    TutorialManager::ClearQuest(eTutorialQuest::ContentsOpen, 1);
    co_await CR_ShowDragonsOf(answer->rewards);
    ShowRewardFX(*answer);
}

void CompGUIWindow_StarRoad::ShowRewardFX(const ResStarRoadReward& response) {
    // The tutorial's step has served its purpose. Left in place, it would make Refresh below
    // scroll there and not to the step just taken.
    tutorialGuideId = 0;
    Ref<GameObject> shown;
    if (!response.rewards.empty()) {
        CompGUIWindowManager::RewardWindow window{.title = Text(StringId::Str_PopTitle_StarRoadReward),
                                                  .rewards = SummedByItem(response.rewards),
                                                  .lifeTime = kRewardSeconds};
        std::vector<const SubTableItem_Item*> rooms;
        // Taken by reference, because the count is cleared in the window's own list.
        for (ItemInfo& reward : window.rewards) {
            const SubTableItem_Item* item = reward.GetSubTableItem();
            if (!item || RoomOf(*item).empty()) continue;
            rooms.push_back(item);
            reward.cnt = 0;  // nobody counts rooms
        }
        Explain(rooms, window);
        shown = CompGUIWindowManager::PopGetReward(std::move(window));
    }
    // Started on the popup manager and not on this window, so that closing the road does not leave
    // the lesson paused. It also runs when there were no rewards, as the pause was set in that
    // case too.
    JPop::Instance()->StartRoutine(CR_GoOnAfter(shown));
    SetTableList();
    Refresh();
}

// The curtain, and the road below the list

void CompGUIWindow_StarRoad::OnLateFrame() {
    if (tableList.empty()) return;
    // The road begins at the middle of the home cell, 100 units in, and moves with the list:
    // scrolled to -400, it lies at -300. This belongs in the late frame, after the list has had
    // its turn to move.
    const float home = kCellWidth / 2 + scrollPooling->AnchoredPosition();
    MoveAlong(*starRoadPointSlider, home);
    MoveAlong(*keeper, home + _keepersWay);
    // The curtain comes in for about the last two steps: with 20 steps, from 1 - 2/20 = 0.9 of the
    // way. With one or two steps the limit is not above zero.
    const bool isAtEnd = scrollPooling->NormalizedPosition().x >= 1 - 2 / float(tableList.size());
    // Acts only on a change, otherwise the motion would start over in each frame.
    if (isAtEnd != isShowCurtain) MoveCurtain(isAtEnd, 0.05f);
}

void CompGUIWindow_StarRoad::MoveCurtain(bool isIn, float seconds) {
    isShowCurtain = isIn;
    MoveTo(lastCurtain, {isIn ? 0 : kCurtainAway, 0, 0}, seconds);
}
