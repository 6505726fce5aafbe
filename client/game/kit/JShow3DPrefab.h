#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/DOduradira/Util/Scene/LayerType.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"
#include "engine/math/Color.h"

/// Shows a dragon or another model below its object, and perhaps a second one beside it. A path names a template, or
/// else a figure. One that names neither shows nothing.
class JShow3DPrefab : public Component, public HasLayoutRole {
public:
    static constexpr std::array<std::string_view, 1> ANIM_LIST{"pose"};

    bool showOnEnable = false, destroyOnDisable = false;
    std::string mainPrefabPath;
    Vector3 localPosition, localScale = Vector3::kOne;  // of the model
    LayerType layerType = LayerType::UI;
    std::string animationName;  // plays once it is loaded

    // Lifts the model's effects over other things of their layer.
    bool overridePaticleSystemSortingLayer = false;
    SortingLayerType paticleSystemSortingLayer = SortingLayerType::Default;
    int32_t addSoringLayerValue = 0;

    bool useExtraPrefab = false;
    std::string extraPrefabPath;
    bool sameWithMainPosition = false, sameWithMainRotation = false, sameWithMainLayerType = false;
    Vector3 extraPosition, extraRotation, extraLocalScale = Vector3::kOne;
    LayerType extraLayerType = LayerType::UI;

    /// Shows what the fields say. A model that is there already is kept.
    void Init();
    /// Takes another model first.
    void Init(std::string_view path);
    void Init(std::string_view path, Vector3 position, Vector3 scale, std::string_view animation);
    void Destroy_ParentGo();

    Ref<GameObject> MainGo() const { return _mainGo; }
    Ref<GameObject> ExtraGo() const { return _extraGo; }

    // The listener hears the names of the clips' events.

    /// Once, and then "idle" for ever.
    void Play_Animation(std::string_view animation, Callback<std::string_view> onAnimationNoti = {});
    /// One after another; a fighter plays only the first.
    void Play_Animations(std::vector<std::string> animations, Callback<std::string_view> onAnimationNoti = {});
    void PlayRandomAnimation();
    void SetColor(Color color);
    /// In lilac only, for who is yet to be met.
    void ShowAsDrawing(bool isDrawing);

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Destroy_ParentGo(); }
    LayoutRole RoleInLayout() const override { return LayoutRole::Stage; }

private:
    Ref<GameObject> MakeModel(std::string_view path);
    void SortEffects() const;
    void ShowExtra();
    template <class T> Ref<T> InModel() const { return _mainGo ? _mainGo->GetComponentInChildren<T>() : nullptr; }

    std::string _loadedMainPrefabPath;
    Ref<GameObject> _mainGo, _extraGo;

    FIELDS(JShow3DPrefab, showOnEnable, destroyOnDisable, mainPrefabPath, localPosition, localScale, layerType,
           animationName, overridePaticleSystemSortingLayer, paticleSystemSortingLayer, addSoringLayerValue,
           useExtraPrefab, extraPrefabPath, sameWithMainPosition, extraPosition, sameWithMainRotation, extraRotation,
           extraLocalScale, sameWithMainLayerType, extraLayerType);
};
