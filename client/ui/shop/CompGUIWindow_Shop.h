#pragma once

#include "client/ui/framework/CompGUIWindow.h"

class CompGUIScrollPooling;
class CompGUITabGroup;

/// The shop: a tab for each category of products, and a way to the mailbox, where purchases arrive.
class CompGUIWindow_Shop : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Shop;
    enum class TabType { Key, Dia, Gold, Dragon, Event, Length, None = 99 };

    TabType tabType = TabType::None;  // that it opens with: the opener's choice, else the last one

    void Enter(bool isBack) override;
    /// The store has its products now: what waits for them may go on.
    void OnIAPIntializedSuccess() const;
    void ReEnter() override { Enter(false); }  // the plus of a counter leads to its tab from here, too
    void BeginDay() override { Refresh(); }
    void ShowIncome() override { Refresh(); }

private:
    void OnSelectTab(int32_t index);
    void Refresh();
    Routine OnBuyItem(int64_t productId);
    Routine OnClickPost();

    Ref<CompGUITabGroup> tapGroup;
    std::vector<Ref<CompGUIScrollPooling>> tabScroll;  // by TabType

    FIELDS(CompGUIWindow_Shop, tapGroup, tabScroll);
    ACTIONS(CompGUIWindow_Shop, OnSelectTab, OnBuyItem, OnClickPost);
};
