/*
 * Shows a model, made from a path, under its own object, and a second one with it if
 * useExtraPrefab is set. The Init overloads store their arguments in the fields and end in the
 * plain Init, which builds the main model only when the path has changed or the model is gone, but
 * applies place, scale, layer and animation each time. The methods for animation and colour look
 * for a fighter and a player component and drive whichever they find.
 */
#include "client/game/kit/JShow3DPrefab.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/animation/QVSpineAnimationBasic.h"
#include "client/game/motion/QVAnimationUI.h"
#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/content/Content.h"

COMPONENT(JShow3DPrefab);

namespace {

constexpr int32_t kOrdersOfSortingLayer = 1000;

/// Hidden at once, so it is not seen beside the next one.
void Drop(Ref<GameObject>& model) {
    if (!model) return;
    model->SetActive(false);
    // Empties the caller's reference as well, so that a later Init builds a new model and doesn't
    // take up one that is being destroyed.
    Destroy(std::exchange(model, nullptr));
}

}  // namespace

void JShow3DPrefab::OnEnable() {
    if (showOnEnable) Init();
}

void JShow3DPrefab::OnDisable() {
    // Otherwise the model stays, and an Init after the next OnEnable uses it again.
    if (destroyOnDisable) Destroy_ParentGo();
}

void JShow3DPrefab::Init(std::string_view path) {
    mainPrefabPath = path;
    Init();
}

void JShow3DPrefab::Init(std::string_view path, Vector3 position, Vector3 scale, std::string_view animation) {
    // These stay in the fields, so a later plain Init, such as that of OnEnable, shows the same
    // again.
    localPosition = position;
    localScale = scale;
    animationName = animation;
    Init(path);
}

void JShow3DPrefab::Init() {
    // Without a path, a model that is already shown stays as it is.
    if (mainPrefabPath.empty()) return;
    // The second test catches a model that has been destroyed while the path stayed the same.
    if (_loadedMainPrefabPath != mainPrefabPath || !_mainGo) {
        Destroy_ParentGo();
        _mainGo = MakeModel(mainPrefabPath);
        // The loaded path is still empty here, so the next Init tries again.
        if (!_mainGo) return;
        _loadedMainPrefabPath = mainPrefabPath;
        _mainGo->SetSiblingIndex(0);
        // Only for a new model: SortEffects adds to the orders, and a second pass over the same
        // effects would raise them twice.
        if (overridePaticleSystemSortingLayer) SortEffects();
    }
    _mainGo->SetLocalPosition(localPosition);
    _mainGo->SetLocalRotation({});
    _mainGo->SetLocalScale(localScale);
    Set_LayerRecursively(_mainGo, layerType);

    if (!animationName.empty()) {
        if (const auto fighter = InModel<QVSpineAnimationBasic>()) fighter->Play(animationName);
        if (const auto player = InModel<QVAnimationUI>()) player->Play(animationName, {.loop = true});
    }
    if (useExtraPrefab) ShowExtra();
}

void JShow3DPrefab::Destroy_ParentGo() {
    Drop(_mainGo);
    Drop(_extraGo);
    // Makes the next Init build anew even for the same path.
    _loadedMainPrefabPath.clear();
}

Ref<GameObject> JShow3DPrefab::MakeModel(std::string_view path) {
    Ref<GameObject> model;
    // A path that loads no object may still name a figure: "hero" is then looked up as
    // figures/hero/figure.txt and shown through the common template FigureModel.
    if (const Ref<GameObject> original = JResources::Instance()->LoadOBJ(path)) {
        model = Instantiate(original, Object());
    } else if (Content::Has("figures/" + std::string(path) + "/figure.txt")) {
        model = Instantiate(Templates::Original("FigureModel"), Object());
        model->GetComponent<Figure>()->figure = path;
    } else {
        Log::Error("[JShow3DPrefab] There is no model " + std::string(path));
        return nullptr;
    }
    model->isPlacedByHand = true;
    model->SetActive(true);
    return model;
}

void JShow3DPrefab::SortEffects() const {
    for (const Ref<Effect>& effect : _mainGo->GetComponentsInChildren<Effect>(Search::AlsoInactive)) {
        // Added and not set, so the effects of a model keep their order among themselves. Sorting
        // layer 2 with an extra 5 lifts an effect from 3 to 2008.
        effect->order += int32_t(paticleSystemSortingLayer) * kOrdersOfSortingLayer + addSoringLayerValue;
    }
}

void JShow3DPrefab::ShowExtra() {
    // Unlike the main model, this one is made anew at each Init.
    Drop(_extraGo);
    _extraGo = MakeModel(extraPrefabPath);
    if (!_extraGo) return;
    _extraGo->SetLocalPosition(sameWithMainPosition ? Vector3() : extraPosition - localPosition);
    _extraGo->SetRotation(sameWithMainRotation ? Quaternion() : Quaternion::Euler(extraRotation));
    _extraGo->SetLocalScale(extraLocalScale);
    Set_LayerRecursively(_extraGo, sameWithMainLayerType ? layerType : extraLayerType);
}

void JShow3DPrefab::Play_Animation(std::string_view animation, Callback<std::string_view> onAnimationNoti) {
    if (animation.empty()) return;
    if (const auto fighter = InModel<QVSpineAnimationBasic>()) fighter->Play(animation);
    if (const auto player = InModel<QVAnimationUI>()) {
        // The callback goes to the player alone; a model with only a fighter never calls it.
        player->PlayQueue({std::string(animation), "idle"}, {.loop = true, .onNotication = onAnimationNoti});
    }
}

void JShow3DPrefab::Play_Animations(std::vector<std::string> animations, Callback<std::string_view> onAnimationNoti) {
    // A fighter plays just the first of the list. It has its turn before the player, because the
    // move below takes the list away.
    if (const auto fighter = InModel<QVSpineAnimationBasic>(); fighter && !animations.empty()) {
        fighter->Play(animations.front());
    }
    if (const auto player = InModel<QVAnimationUI>()) {
        player->PlayQueue(std::move(animations), {.onNotication = onAnimationNoti});
    }
}

void JShow3DPrefab::PlayRandomAnimation() {
    // Each draws its own pick, so the two may differ.
    if (const auto fighter = InModel<QVSpineAnimationBasic>()) fighter->Play(SelectRandom(ANIM_LIST));
    if (const auto player = InModel<QVAnimationUI>()) player->Play(SelectRandom(ANIM_LIST));
}

void JShow3DPrefab::SetColor(Color color) {
    if (const auto fighter = InModel<QVSpineAnimationBasic>()) fighter->SetColor(color);
    if (const auto player = InModel<QVAnimationUI>()) player->SetColor(color);
}

void JShow3DPrefab::ShowAsDrawing(bool isDrawing) {
    constexpr Color kLilac{0.5f, 0.3f, 1};
    constexpr float kPaleness = 0.5f;
    // A call with false takes back both parts, with a default Color here and a flash of 0 below.
    // The flash needs a Figure; a model without one gets the tint alone.
    SetColor(isDrawing ? kLilac : Color());
    if (const auto figure = InModel<Figure>()) figure->flash = isDrawing ? kPaleness : 0;
}
