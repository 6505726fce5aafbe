#pragma once

#include "client/ui/race/CompGUIWindow_EventRace.h"

class Button;
class CompGUIEventRaceSelect;
class CompGUIStateGroup;
class Label;
class QVAnimationUI;

/// A runner that can be backed.
class EventRaceSelectItem : public Component {
public:
    int32_t id = 0;

    void Set(int32_t index, CompGUIEventRaceSelect& select, const HorseBettingInfoForResponse& horseInfo);
    void Select();
    void DeSelect();
    void UpdateBettingCount(int32_t count);
    const std::string& Name() const;

private:
    void OnClickSelect();

    Ref<CompGUIStateGroup> stateGroup;  // none, select
    Ref<Label> txtWinRatio, txtBettingCount, txtName;
    Ref<QVAnimationUI> racer;
    Ref<CompGUIEventRaceSelect> manager;

    FIELDS(EventRaceSelectItem, stateGroup, txtWinRatio, txtBettingCount, txtName, racer);
    ACTIONS(EventRaceSelectItem, OnClickSelect);
};

/// The runners of the next race, of which the player backs one.
class CompGUIEventRaceSelect : public CompGUIEventRaceBasic {
public:
    void Open(const std::any& param) override;
    void Pick(EventRaceSelectItem& item);
    void UpdateItems(const ResEventRaceBetting& response);

private:
    void Refresh();
    void OnBetting();
    void OnClickBack() { manager->ChangePage(CompGUIWindow_EventRace::ePage::Main); }
    void ShowBacking();

    std::vector<Ref<EventRaceSelectItem>> items;  // by lane
    Ref<Label> txtCanGetPoint;
    Ref<GameObject> prospect;  // holds txtCanGetPoint
    HorseBettingInfoForResponse horseInfo;
    Ref<EventRaceSelectItem> currentSelectItem;

    FIELDS(CompGUIEventRaceSelect, items, txtCanGetPoint, prospect);
    ACTIONS(CompGUIEventRaceSelect, OnBetting, OnClickBack);
};

/// How many coins he backs his runner with. It can't be taken back.
class EventRaceSelectBetting : public CompGUIEventRaceBasic {
public:
    struct OpenParam {
        Ref<CompGUIEventRaceSelect> select;
        Ref<EventRaceSelectItem> selectItem;
    };

    void Open(const std::any& param) override;

private:
    void SetBettingAmount(int64_t amount);
    void OnMin() { SetBettingAmount(0); }
    void OnMax() { SetBettingAmount(maxBettingCoin); }
    void OnMinus() { SetBettingAmount(int64_t{bettingCoin} - 1); }
    void OnPlus() { SetBettingAmount(int64_t{bettingCoin} + 1); }
    Routine OnBetting();

    Ref<Label> txtBettingAmount;
    Ref<Button> bet;
    Ref<EventRaceSelectItem> currentSelectItem;
    Ref<CompGUIEventRaceSelect> select;
    int32_t bettingCoin = 0, maxBettingCoin = 0;

    FIELDS(EventRaceSelectBetting, txtBettingAmount, bet);
    ACTIONS(EventRaceSelectBetting, OnMin, OnMax, OnMinus, OnPlus, OnBetting);
};
