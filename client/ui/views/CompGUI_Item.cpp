/*
 * Draws items as a tile, as a named line, or as a row of either. Set stores the item and Refresh
 * looks up its table row, stopping before it changes anything if there is none. The tile has two
 * looks, one for icons and one for art, each with its own image and count label. The group asks
 * its element list for as many elements as it has items and binds them one to one.
 */
#include "client/ui/views/CompGUI_Item.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/framework/widgets/CompGUIToolTipItem.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUI_Item);
COMPONENT(CompGUI_ItemBasic);
COMPONENT(CompGUI_ItemGroup);

namespace {

// These types have their picture loaded as a texture by name; the others take a sprite.
bool IsArt(eItemType type) {
    using enum eItemType;
    return type == Dragon || type == Egg || type == Tamer || type == Profile || type == DragonTreasure;
}

// At 0 the label is hidden and keeps its old text.
void ShowCount(const Ref<Label>& label, int64_t count, std::string text) {
    Show(label, count != 0);
    if (label && count != 0) label->text = std::move(text);
}

std::string CountText(int64_t count, CompGUI_Item::GUIFormat format) {
    // The leading :: picks the shared function; without it the name would find this one.
    return (format.showX ? "X" : "") + ::CountText(count, format.simpleCount);
}

void SetToolTip(Ref<CompGUIToolTipItem> tip, const GameObject& view, const ItemInfo& item) {
    // The search covers inactive objects too, as a tool tip may be hidden until it is needed.
    if (!tip) tip = view.GetComponentInChildren<CompGUIToolTipItem>(Search::AlsoInactive);
    if (tip) tip->Set(item);
}

}  // namespace

void CompGUI_Item::OnAwake() { Hide(activeGroup, receiveGroup); }

void CompGUI_Item::Set(ItemInfo item, GUIFormat format) {
    _item = item;
    Refresh(format);
}

void CompGUI_Item::Refresh(GUIFormat format) {
    const SubTableItem_Item* row = _item.GetSubTableItem();
    if (!row) return;
    const bool isArt = IsArt(row->type);
    // Both looks are set each time, because a tile may be given an icon after art, or the reverse.
    Show(itemTypes.at(0), !isArt);
    Show(itemTypes.at(1), isArt);
    if (isArt) {
        iconRawImg->ShowNamed(JResources::LoadTexture(row->icon, Object()));
        // Art ignores simpleCount: without the X, a count of 82400 is written in full, with its
        // digits grouped.
        ShowCount(dragonCountText, _item.cnt, format.showX ? TimesText(_item.cnt) : FormatValue(_item.cnt, "N0"));
    } else {
        // Both images get the sprite; the count decides below whether the uncounted one shows.
        uncountedImg->picture = iconImg->picture = ResourceManager::Get_Sprite(row->icon);
        ShowCount(countText, _item.cnt, CountText(_item.cnt, format));
        Show(uncounted, _item.cnt == 0);
    }
    SetToolTip(toolTipItem, Object(), _item);
}

void CompGUI_Item::CountUp() const {
    constexpr float kSeconds = 0.8f;
    // The label is chosen by which one is running, not by the item's type, so Set has to come
    // first.
    const Ref<Label> label = countText->IsRunning() ? countText : dragonCountText;
    const auto count = AddComponentOnly<CompGUITextAnim>(label->Object());
    // Abbreviation is off, so the animation ends on the whole number even if the label read
    // "82.4K" before.
    count->TextSetting.useSimpleNum = false;
    count->SetText({}, true);
    count->SetValue(BigInt(_item.cnt), kSeconds);
}

void CompGUI_ItemBasic::Set(ItemInfo item, bool showX) {
    _item = item;
    Refresh(showX);
}

void CompGUI_ItemBasic::Refresh(bool showX) {
    const SubTableItem_Item* row = _item.GetSubTableItem();
    if (!row) return;
    if (nameText) nameText->text = row->Name();
    iconImg->picture = ResourceManager::Get_Sprite(row->icon);
    // Here the short form is a setting of the template, while the caller decides on the X.
    ShowCount(countText, _item.cnt, CountText(_item.cnt, {.showX = showX, .simpleCount = useSimpleNum}));
    SetToolTip({}, Object(), _item);
}

void CompGUI_ItemGroup::Set(std::vector<ItemInfo> items) {
    asset_List = std::move(items);
    Refresh();
}

void CompGUI_ItemGroup::Refresh() {
    // Before the first Set there is no list and the elements stay as they are; an empty list, by
    // contrast, asks for 0 elements.
    if (asset_List) BindEach(assetIconGroup->Get_Element_List(int32_t(asset_List->size()), false, true), *asset_List);
}
