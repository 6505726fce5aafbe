/*
 * Three independent helpers for what is drawn: a cover with a hole, a canvas order by layer, and a
 * picture by language.
 */
#include "client/reserve/framework/LookHelpers.h"

#include <algorithm>

#include "client/game/settings/UserSettings.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompGUICutoutMaskUI);
COMPONENT(CompCanvasSortingLayer);
COMPONENT(JTextureLocalization);

namespace {

constexpr int32_t kOrdersOfLayer = 6000;  // all popups fit into one, and the top one stays below the input's cover

}  // namespace

void CompGUICutoutMaskUI::SetToCanvasSize() {
    const Ref<Canvas> canvas = Object().GetComponentInParent<Canvas>(Search::AlsoInactive);
    if (!canvas) return;
    const GameObject& whole = canvas->Object();
    Object().SetLayout({.size = whole.Size()});
    // The centre of the canvas, measured from its pivot. For a size of 200 by 100 and a pivot of
    // (0, 0) this is (100, 50); for a pivot in the middle it is zero.
    Object().SetPosition(whole.ToWorld(WithZ(whole.Size() * (Vector2{0.5f, 0.5f} - whole.GetLayout().pivot), 0)));
    Object().isPlacedByHand = true;
}

void CompGUICutoutMaskUI::Draw(const Pen& pen) {
    DrawOutsideClip([&] { picture.empty() ? pen.Fill(pen.Whole(), color) : Image::Draw(pen); });
}

void CompCanvasSortingLayer::OnStart() {
    Canvas& canvas = *GetComponent<Canvas>();
    // An order of 7 in a layer of value 2 becomes 2 * 6000 + 7 = 12007. The remainder drops an
    // earlier layer's share, so a second run would give 12007 again.
    canvas.order = int32_t(sortingLayerId) * kOrdersOfLayer + canvas.order % kOrdersOfLayer;
}

void JTextureLocalization::OnAwake() {
    if (!firstTexture.empty()) image->ShowNamed(firstTexture);
}

void JTextureLocalization::OnEnable() {
    const auto info = std::ranges::find(localizationChangeInfos, UserSettings::languageType.Value(),
                                        &LocalizationChangeInfo::language);
    // Without an entry for the language, or with one that names no texture, the image keeps what
    // it shows.
    if (info != localizationChangeInfos.end() && !info->texture.empty()) image->ShowNamed(info->texture);
}
