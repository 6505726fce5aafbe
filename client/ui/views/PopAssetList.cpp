/*
 * Opens a hidden panel and fills its tiles from the player's asset list. The close button only
 * hides the panel, and Show fills it anew each time it opens.
 */
#include "client/ui/views/PopAssetList.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

COMPONENT(PopAssetList);

void PopAssetList::OnAwake() {
    closeButton->onClick.Add(this, [this] { Object().SetActive(false); });
}

void PopAssetList::Show() {
    Object().SetActive(true);
    Fill(elementGroup, MyPlayerData().Get<SubPlayerData_Asset>().GetViewAssetList(),
         [](CompGUIAssetItem& tile, const std::shared_ptr<const AssetCountable>& asset) {
             tile.SetAndRefresh(asset);
             tile.SetToolTip(asset->SubTableItem().itemId);
             // An asset with a count of 0 still has its tile, told apart by the plain slot.
             tile.GetComponent<Image>()->picture = asset->Count() > 0 ? "ui/frame_prize" : "ui/slot";
         });
}
