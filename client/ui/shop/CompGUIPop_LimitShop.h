#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/PlayerData.h"
#include "client/ui/framework/CompGUIPop.h"

class CompElementGroup;
class CompGUITabGroup;
class Label;
class LimitPackageGroup;

/// All that is on sale for a while, each kind on a tab of its own, which is only there while it has something.
class CompGUIPop_LimitShop : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::TimeLimmitShop;
    enum class TabType { Gem, Key, Weekly, SummonFestival, Rune, Jumping1, Jumping3, Jumping5, Max, None = 99 };

    // Where it opens; without a word on the first tab that has something.

    void OnFestival() { _firstTab = TabType::SummonFestival; }
    void OnWeekly() { _firstTab = TabType::Weekly; }

    void Open() override;
    void BeginDay() override;

    /// Its offers are shown anew when it is chosen next.
    void InvalidateTab(TabType tab);
    void InvalidateAllTabs() { _loaded = {}; }

private:
    struct Kind;
    static const Kind kKinds[];

    using Offers = std::vector<SpecialProduct>;

    /// Those on sale now, in the order in which they are shown.
    static Offers OffersOf(const Kind& kind);
    void ShowTabs();
    void OnSelectTab(int32_t index);
    void BuildTab(TabType tab);
    void ShowSoldOut() const;

    Ref<CompGUITabGroup> tabGroup;
    std::vector<Ref<GameObject>> contentScroll;  // by tab
    Ref<GameObject> soldOut;
    Ref<Label> soldOutText;
    Ref<LimitPackageGroup> gemProduct, keyProduct;
    std::vector<Ref<LimitPackageGroup>> weeklyProduct, summonFestivalProduct, normalPackagelProduct;
    std::vector<Ref<CompElementGroup>> jumpingProduct;  // for dragons of one, three and five stars

    TabType _firstTab = TabType::None, _tabType = TabType::None;
    std::array<bool, size_t(TabType::Max)> _loaded = {};

    FIELDS(CompGUIPop_LimitShop, tabGroup, contentScroll, soldOut, soldOutText, gemProduct, keyProduct, weeklyProduct,
           summonFestivalProduct, normalPackagelProduct, jumpingProduct);
    ACTIONS(CompGUIPop_LimitShop, OnSelectTab);
};
