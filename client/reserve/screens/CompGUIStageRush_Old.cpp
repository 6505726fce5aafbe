/*
 * Plays the result of a rush as a timed sequence. Show stores the rush and resets clock and
 * totals; from then on OnFrame advances the clock and passes it to the base message, the bonus
 * message and, after its delay, the stage panel. The panel adds up the stages' payments as their
 * turns come. Hide, or the end of lifeTime, empties _rush, and OnFrame does nothing until the next
 * Show.
 */
#include "client/reserve/screens/CompGUIStageRush_Old.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/reserve/motion/UIAnimations.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIStageRush_Old);

static constexpr float kAfterLastStage = 1;  // seconds before it goes

void CompGUIStageRush_Old::OnAwake() { HideMessages(); }

void CompGUIStageRush_Old::HideMessages() {
    ::Hide(basePanel_Go, overBaseMessage_Go);
    // The leading :: is needed, because inside the class a plain Hide finds the member function.
    // All bonus messages are hidden here, as ShowBonusMessage touches just the one it chose.
    for (const OverBonusMessageInfo& message : overBonusMessageInfo_Array) ::Hide(message.go);
}

void CompGUIStageRush_Old::Show(const ActionItem_Campaign_Rush& rush) {
    HideMessages();
    _rush = rush.rushInfo;
    _time = 0;
    _nextStage = 0;
    _assetMoneyTotal = _assetMoneyBonusTotal = _assetMoneySpecialTotal = 0;
}

void CompGUIStageRush_Old::Hide() {
    _rush.reset();
    HideMessages();
}

void CompGUIStageRush_Old::OnFrame() {
    if (!_rush) return;
    _time += Time::Delta();
    if (_time > lifeTime) return Hide();
    ShowBaseMessage(_time);
    ShowBonusMessage(_time);
    if (_time > delayTime_BasePanel_Show) ShowStages(_time - delayTime_BasePanel_Show);
}

/// The first is also for who has no bonus.
const CompGUIStageRush_Old::OverBonusMessageInfo* CompGUIStageRush_Old::ChooseBonusMessage() const {
    if (overBonusMessageInfo_Array.empty()) return nullptr;
    // Also keeps the division below from a highest bonus of zero.
    if (_rush->bonusStageMaxCount != 0 && _rush->bonusStageCount != 0) {
        const float ratio = float(_rush->bonusStageCount) / float(_rush->bonusStageMaxCount);
        for (const OverBonusMessageInfo& message : overBonusMessageInfo_Array) {
            // The first entry that starts below the share wins, so the order of the array matters.
            // With starts of 0.6 and 0.2, a bonus of 5 out of 10 skips the first and takes the
            // second. A share equal to the start is not enough.
            if (message.ratioStartValue < ratio) return &message;
        }
    }
    return &overBonusMessageInfo_Array.front();
}

void CompGUIStageRush_Old::ShowBaseMessage(float seconds) {
    const bool isShown = seconds > delayTime_OverBaseMessage_Show && seconds <= delayTime_OverBaseMessage_Hide;
    ::Show(overBaseMessage_Go, isShown);
    if (!isShown) return;
    // Before the start the share is negative and is clamped to 0 below, so just the passed stages
    // are counted. With the default times, 2 seconds give 0.5: 10 passed stages and a bonus of 4
    // read 12, and from 2.5 seconds on 14.
    float share = (seconds - delayTime_overBaseMessageCountingUpStart) / overBaseMessageCountingUpDuration;
    if (_rush->bonusStageCount <= 0) share = 0;
    const float bonus = float(_rush->bonusStageCount) * std::clamp(share, 0.f, 1.f);
    overBaseMessage_Text->text =
        Text(StringId::Str_BattlePopup_SuccessRushMsg, _rush->passStageCount + int32_t(std::nearbyint(bonus)));
}

void CompGUIStageRush_Old::ShowBonusMessage(float seconds) const {
    const OverBonusMessageInfo* message = _rush->bonusStageCount > 0 ? ChooseBonusMessage() : nullptr;
    if (!message) return;
    ::Show(message->go, seconds > delayTime_OverBonusMessage_Show && seconds <= delayTime_OverBonusMessage_Hide);
    message->Message_Text->text = Format("+{0:#,0}", {_rush->bonusStageCount});
}

void CompGUIStageRush_Old::ShowStages(float seconds) {
    ::Show(basePanel_Go);
    const size_t count = _rush->stageRewardResultInfo_List.size();
    if (count == 0) return;
    // With the default times this is 9.5 - 4 - 1 = 4.5 seconds, so the final total stays readable
    // for the last second.
    const float room = lifeTime - delayTime_BasePanel_Show - kAfterLastStage;
    // Rounds down, so the last stage comes only when the time is used up. With 10 stages, 2.25
    // seconds give 0.5 * 9 = 4.5, or index 4.
    const auto last = size_t(std::clamp(seconds / room, 0.f, 1.f) * float(count - 1));
    // No new stage is due, so the texts stay and the colour animations are not started again.
    if (_nextStage > last) return;
    // A long frame can pass several stages: all are added to the totals, but only the last is
    // drawn.
    for (; _nextStage <= last; ++_nextStage) {
        const StageRewardResultInfo& stage = _rush->stageRewardResultInfo_List[_nextStage];
        _assetMoneyTotal += stage.assetMoneyCount;
        _assetMoneyBonusTotal += stage.assetMoneyBonusCount;
        _assetMoneySpecialTotal += stage.assetMoneySpecialCount;
    }
    DrawStage(last);
}

void CompGUIStageRush_Old::DrawStage(size_t index) {
    basePanel_Gold_Text->text = FormatValue(_assetMoneyTotal, "N0");
    basePanel_DragonStone_Text->text = FormatValue(_assetMoneyBonusTotal, "N0");
    ::Show(basePanel_SpecialReward_Go, _assetMoneySpecialTotal > 0);
    basePanel_SpecialReward_Text->text = FormatValue(_assetMoneySpecialTotal, "N0");
    basePanel_Title_Text->text = Format("{0:#,0}", {_rush->stageRewardResultInfo_List[index].stageIndex + 1});
    for (const Ref<JUI_ColorAnimation>& color : basePanelColor_List) color->Play();
}
