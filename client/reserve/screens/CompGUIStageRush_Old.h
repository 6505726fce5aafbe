/*
 * Holds the timing, the widgets and the running state of the rush result display. The times and
 * widgets are listed in FIELDS, while the members with a leading underscore belong to one showing
 * and are reset by Show.
 */
#pragma once

#include "client/data/player/actions/Actions_Campaign.h"
#include "engine/Component.h"

class JUI_ColorAnimation;
class Label;

/// How many stages a rush has passed, its bonus, and what each stage has paid: one after another. All delays are game
/// seconds since it was shown.
class CompGUIStageRush_Old : public Component {
public:
    enum class OverBonusMessageType { Normal, Good, Best };
    struct OverBonusMessageInfo {
        OverBonusMessageType overBonusMessageType = OverBonusMessageType::Normal;
        Ref<GameObject> go;
        Ref<Label> Message_Text;
        float ratioStartValue = 0;  // it is for a greater share of the highest bonus
        FIELDS(OverBonusMessageInfo, overBonusMessageType, go, Message_Text, ratioStartValue);
    };

    void Show(const ActionItem_Campaign_Rush& rush);
    void Hide();

    void OnAwake() override;
    void OnFrame() override;

private:
    void HideMessages();
    // Points into overBonusMessageInfo_Array; null when that is empty.
    const OverBonusMessageInfo* ChooseBonusMessage() const;
    void ShowBaseMessage(float seconds);
    void ShowBonusMessage(float seconds) const;
    // Here seconds count from the opening of the base panel, not from Show as in the two methods
    // above.
    void ShowStages(float seconds);
    void DrawStage(size_t index);

    // Must exceed the panel's delay by more than the second kept after the last stage, or no time
    // is left to step through the stages.
    float lifeTime = 9.5f;
    float delayTime_BasePanel_Show = 4;
    float delayTime_OverBaseMessage_Show = 0, delayTime_OverBaseMessage_Hide = 4;
    float delayTime_OverBonusMessage_Show = 1, delayTime_OverBonusMessage_Hide = 2;
    // The count should end before the base message is hidden: by default it runs from 1.5 to 2.5
    // seconds, and the message stays until 4.
    float delayTime_overBaseMessageCountingUpStart = 1.5f, overBaseMessageCountingUpDuration = 1;

    Ref<GameObject> basePanel_Go, basePanel_SpecialReward_Go, overBaseMessage_Go;
    Ref<Label> basePanel_Title_Text, basePanel_Gold_Text, basePanel_DragonStone_Text, basePanel_SpecialReward_Text,
        overBaseMessage_Text;
    std::vector<Ref<JUI_ColorAnimation>> basePanelColor_List;
    // Searched from the front, so its order decides which message is chosen.
    std::vector<OverBonusMessageInfo> overBonusMessageInfo_Array;

    std::optional<RushInfo> _rush;  // while it is shown
    float _time = 0;
    // The first stage not yet added; the totals below cover exactly the stages before it.
    size_t _nextStage = 0;
    int64_t _assetMoneyTotal = 0, _assetMoneyBonusTotal = 0, _assetMoneySpecialTotal = 0;

    FIELDS(CompGUIStageRush_Old, lifeTime, delayTime_BasePanel_Show, delayTime_OverBaseMessage_Show,
           delayTime_OverBaseMessage_Hide, delayTime_OverBonusMessage_Show, delayTime_OverBonusMessage_Hide,
           delayTime_overBaseMessageCountingUpStart, overBaseMessageCountingUpDuration, basePanel_Go,
           basePanel_SpecialReward_Go, overBaseMessage_Go, basePanel_Title_Text, basePanel_Gold_Text,
           basePanel_DragonStone_Text, basePanel_SpecialReward_Text, overBaseMessage_Text, basePanelColor_List,
           overBonusMessageInfo_Array);
};
NAMES(CompGUIStageRush_Old::OverBonusMessageType, Normal, Good, Best);
