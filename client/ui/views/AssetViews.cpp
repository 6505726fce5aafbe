/*
 * Draws assets into a template's widgets: icons, counts, and whether a price is covered. The bound
 * views get their asset through AssetView, which calls Draw only for one of the right kind. On a
 * count change the count view redraws the asset it is bound to, whereas the price view takes the
 * asset it is told of as the player's holding.
 */
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/AssetView.h"

namespace {

COMPONENT(CompGUIViewCountText);

// Any asset

class CompGUIViewAssetIcon : public AssetView<Asset> {
    void Draw(const Asset& asset) override {
        assetIconImage->picture = ResourceManager::Get_Sprite(asset.IconSpriteName());
    }

    Ref<Image> assetIconImage;
    FIELDS(CompGUIViewAssetIcon, assetIconImage);
};
COMPONENT(CompGUIViewAssetIcon);

/// For a template that names the asset. So a picture is never that of another one.
class AssetIcon : public Image {
    void OnAwake() override { picture = ResourceManager::GetSprite_AssetIcon(assetId); }

    std::string assetId;
    FIELDS(AssetIcon, assetId);
};
COMPONENT(AssetIcon);

// One with a count

class CompGUIViewAssetCount : public CompGUIViewCountText {
    void Draw(const AssetCountable& asset) override {
        if (countText) countText->text = TextFor(asset.Count());
    }
    std::string TextFor(const BigInt& count) const {
        // Checked first, so a zero shows the word for free even when a format is set.
        if (showFreeOnZero && count.IsZero()) return Text(StringId::Str_Word_Free);
        if (!useFormat) return CountText(count, useSimpleNum);
        // The shortened count is already text. The full count goes in as a number, so that a
        // format such as {0:N0} can still group its digits.
        return useSimpleNum ? Format(format, {CountText(count, true)}) : Format(format, {count});
    }

    Ref<Label> countText;
    bool useSimpleNum = false, useFormat = false, showFreeOnZero = false;
    std::string format = "{0:N0}";
    FIELDS(CompGUIViewAssetCount, countText, useSimpleNum, useFormat, showFreeOnZero, format);
};
COMPONENT(CompGUIViewAssetCount);

/// It is bound to a price, and learns from the listener on its object what the player has.
class CompGUIViewEnoughCost : public AssetView<AssetCountable>, public IDataEventAssetCountable_CountChanged {
    void Draw(const AssetCountable& price) override {
        // Until a holding is known, neither state is applied. Equal counts are enough: 100 held
        // covers a price of 100.
        if (_held) (_held->Count() >= price.Count() ? enoughState : notEnoughState).Apply();
    }
    void OnAssetCountableChanged(SharedCountable held) override {
        _held = std::move(held);
        Refresh();
    }

    GUIState enoughState, notEnoughState;
    SharedCountable _held;
    FIELDS(CompGUIViewEnoughCost, enoughState, notEnoughState);
};
COMPONENT(CompGUIViewEnoughCost);

}  // namespace
