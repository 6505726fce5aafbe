/*
 * Lists one outfit per group, marks the group being worn, and leads on to the window of a chosen
 * group or buys its first outfit directly. Refresh rebuilds the list from the wardrobe on entering
 * and after a purchase, so no state is kept here.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TamerCommands.h"
#include "client/ui/outfits/CompGUIWindow_GoddessCloth.h"
#include "client/ui/outfits/OutfitItems.h"

/// The wardrobe: the base outfit of each group.
class CompGUIWindow_GoddessSelect : public CompGUIWindow {
public:
    void Enter(bool /*isBack*/) override { Refresh(); }

private:
    using Cloth = const DataGoddessCloth*;

    void Refresh() const {
        const auto& wardrobe = MyPlayerData().Get<SubPlayerData_GoddessCloth>();
        const DataGoddessCloth* dressed = wardrobe.DressedDataCloth();
        std::vector<Cloth> leaders;
        for (const auto& [id, cloth] : wardrobe.dataCloth_Dic) {
            // A group is led by the outfit whose id is its mainId: of 10 and 11, both with mainId
            // 10, only 10 is listed.
            if (cloth.SubTableItem->id == cloth.SubTableItem->mainId) leaders.push_back(&cloth);
        }
        Fill(totalAbilityGroup, std::move(leaders),
             [dressed](CompGUIGoddessSelectItem& item, const Cloth& cloth, int32_t index) {
                 // Compares groups, not outfits: wearing 11 marks the item of 10.
                 item.Set(cloth, dressed && dressed->SubTableItem->mainId == cloth->SubTableItem->mainId);
                 if (item.tutorialGuideSetter)
                     item.tutorialGuideSetter->SetTutorialKey(index == 0 ? "selecttamer" : "");
             });
    }

    Routine OnClickBuyItem(Ref<CompGUIGoddessSelectItem> item) {
        // The result isn't looked at, as the redraw shows whatever the wardrobe holds afterwards.
        co_await Ask<PacketEnum::TamerLevelUp>({.tamerId = ItemOf<Cloth>(*item)->id, .updateCount = 1});
        Refresh();
    }

    void OnClickSelectItem(Ref<CompGUIGoddessSelectItem> item) {
        const int32_t id = ItemOf<Cloth>(*item)->SubTableItem->mainId;
        // The id is captured by value and handed to the window, which opens on the group's base
        // outfit even if another of the group is worn.
        ShowWindow<CompGUIWindow_GoddessCloth>([id](auto& window) { window.SetSelectCloth(id); });
    }

    Ref<CompElementGroup> totalAbilityGroup;

    FIELDS(CompGUIWindow_GoddessSelect, totalAbilityGroup);
    ACTIONS(CompGUIWindow_GoddessSelect, OnClickBuyItem, OnClickSelectItem);
};
COMPONENT(CompGUIWindow_GoddessSelect);
