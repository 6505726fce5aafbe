/*
 * Declares the window of the tree event, which works from a single stored answer. Set must come
 * before Enter, because it only keeps the answer and draws nothing, while Enter reads it for the
 * texts, the ranking and the gauge.
 */
#pragma once

#include "client/net/commands/EventCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIScrollPooling;
class CompGUITreeRankItem;
class CompGUI_Item;
class EventTreeSchedulePopup;
class Gauge;
class Image;
class Label;
struct SubTableItem_EventSchedule;

/// The wishing tree, which a group of players trims together.
class CompGUIWindow_EventTree : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::EventTree;

    void Set(ResTreeEventInfo eventInfo) { treeEventInfo = std::move(eventInfo); }
    void Enter(bool isBack) override;
    /// The group's gauge, its prizes, and how far the tree is trimmed.
    void UpdateSymbolReward();

private:
    // Looked up in the table on each call, so it follows whichever answer was set last.
    const SubTableItem_EventSchedule* Season() const;
    void OnClickShop();
    void OnClickSchedule();

    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<CompGUITreeRankItem> myRaningItem;
    std::vector<Ref<CompGUI_Item>> achieveRwardItems;
    // The mark at index i shows once more than i fifths of the goal are reached.
    std::vector<Ref<GameObject>> stepMarks;
    Ref<Image> treeImg;
    Ref<Gauge> rewardGauge;
    Ref<Label> cicleText, eventDateText;
    Ref<EventTreeSchedulePopup> schedulePopup;
    ResTreeEventInfo treeEventInfo;

    FIELDS(CompGUIWindow_EventTree, scrollPooling, myRaningItem, achieveRwardItems, stepMarks, treeImg, rewardGauge,
           cicleText, eventDateText, schedulePopup);
    ACTIONS(CompGUIWindow_EventTree, OnClickShop, OnClickSchedule);
};
