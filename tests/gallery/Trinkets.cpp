// The small helpers of assets, tabs and gestures.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/reserve/framework/AssetGroups.h"
#include "client/reserve/framework/PointerRelays.h"
#include "client/reserve/framework/ScrollCompanions.h"
#include "client/reserve/screens/WindowTabs.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"

namespace {

// A label that can be given an asset and writes its count, such as "20 gems". It says gems
// whatever the asset is, and the asset must not be null.
class SampleHolding : public Label, public ISet<SharedCountable> {
public:
    void Set(SharedCountable asset) override { text = asset->Count().ToString() + " gems"; }

    FIELDS(SampleHolding);
};
COMPONENT(SampleHolding);

// Sets up one of each helper in OnStart and makes their reactions visible: gestures on the pad
// write a word, and taps turn the panel or the page.
class SampleTrinkets : public Component {
public:
    void OnStart() override {
        // Names and amounts are matched by position: 5000 gold, 20 gems and 3 stones.
        rewards->Set(AssetCountable::CreateAssetList(std::array{"Asset_Gold", "Asset_Gem", "Asset_AwakenStone"},
                                                     std::array{5000, 20, 3}, MyPlayerData()));
        coins->Collect("Asset_Gold");
        coins->Refresh();
        // The three pages are in the list before the page buttons are created.
        Fill(pageList, std::vector<std::string>{"icon/fire", "icon/water", "icon/tree"},
             [](Image& page, const std::string& picture) { page.picture = picture; });
        pages->Create_Button();
        thirdTab->Set();
        // Takes the first Uncommon character of the table, so there must be one.
        searchItem->Set(Tables().Get<SubTable_Character>().Get_ItemList(CharacterType::Uncommon).at(0)->id);
        pad->GetComponent<JUI_ButtonEvent>()->onPointerDown = Say("Pressed");
        pad->GetComponent<JUI_DragEvent>()->onEndDrag = Say("Dragged");
    }

private:
    // Makes a callback that ignores the pointer and writes the word. It keeps its own copy, since
    // it is called long after Say has returned.
    Callback<const Pointer&> Say(std::string word) {
        return {this, [this, word](const Pointer&) { gestureText->text = word; }};
    }

    // The click is passed on first, so that IsDescription is asked for the state after it.
    void OnClickTurn() {
        infoPanel->DescriptionOnButtonClicked();
        infoPanel->StateGroup(infoPanel->IsDescription());
    }

    // A button's position in its strip is also the number of its page: the second button scrolls
    // to index 1.
    void OnClickPage(Ref<CompElementGroup> strip, Ref<GameObject> button) {
        pageList->ScrollTo(strip->IndexOf(*button));
    }

    Ref<CompGUIAssetGroup> rewards;
    Ref<CompGUIAssetIcon> coins;
    Ref<CompGUIAssetInfoPanel> infoPanel;
    Ref<CompGUIScrollButton> pages;
    Ref<CompGUIScrollPooling> pageList;
    Ref<CompGUIThirdTab> thirdTab;
    Ref<CompGUITab_DragonSearchItem> searchItem;
    Ref<GameObject> pad;
    Ref<Label> gestureText;

    FIELDS(SampleTrinkets, rewards, coins, infoPanel, pages, pageList, thirdTab, searchItem, pad, gestureText);
    ACTIONS(SampleTrinkets, OnClickTurn, OnClickPage);
};
COMPONENT(SampleTrinkets);

}  // namespace
