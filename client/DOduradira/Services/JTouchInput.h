#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/Services/FingerInput.h"
#include "client/DOduradira/Util/Scene/LayerType.h"
#include "engine/input/PassingCover.h"
#include "engine/values/OrderedSet.h"

class Camera;

/// Hands the back key to whoever should take it, follows the fingers on the world, and keeps the locks on both kinds of
/// input. A lock is a label, by custom its holder's name. Labels are not counted: the first Remove releases one.
class JTouchInput : public JCoreSingleton<JTouchInput>, public PassingCover {
public:
    float screenWidth = 1080, screenHeight = 720;  // reference units; the screen has at least so many
    float dragThreshold = 15;                      // reference units
    float stationaryThresholdPerSec = 100;
    float doubleTouchDelay = 0.25f;  // seconds of game time
    LayerType raycastHitLayer = LayerType::JTouchInput;
    Ref<Camera> raycastCamera;  // without one, fingers cast no rays
    bool emulatesTouches;       // as in the editor: Control and a click pin a finger, and the mouse is a second one

    JTouchInput();

    // Widgets

    bool AllowUIInput() const { return _disallowUILabels.empty() || !_forceAllowUILabels.empty(); }
    void Add_DisallowUIInputLabel(std::string_view label);
    void Remove_DisallowUIInputLabel(std::string_view label);
    void ClearAll_DisallowUIInputLabel();
    /// These count more than all the others.
    void Add_ForceAllowUIInputLabel(std::string_view label);
    void Remove_ForceAllowUIInputLabel(std::string_view label);
    void ClearAll_ForceAllowUIInputLabel();
    std::vector<std::string> DisallowUIInputArray() const;
    std::string HeldBy() const override;
    void Refresh_UIInput();

    // The world. Each of these changes leaves out the fingers for one frame.

    bool AllowRayInput() const { return _disallowRayLabels.empty(); }
    void Add_DisallowRayInputLabel(std::string_view label);
    void Remove_DisallowRayInputLabel(std::string_view label);
    void ClearAll_DisallowRayInputLabel();
    std::vector<std::string> DisallowRayInputArray() const;

    // The back key, while no popup wants it. Only the latest handler is called; one that fails is dropped.

    void Add_OnBackButtonClickedEvent(Callback<> handler) { _backHandlers.push_back(std::move(handler)); }
    void Remove_OnBackButtonClickedEvent(const Callback<>& handler);

    // Fingers

    /// By their ids, without those that rest on widgets. A lifted one is here for one frame.
    const OrderedMap<int32_t, FingerInput>& Fingers() const { return fingerInputDic; }
    /// Null when there is none; good for this frame.
    const FingerInput* Get_FirstFingerInput() const;
    bool IsInputDrag() const;
    bool IsDoubleTouch() const { return _isDoubleTouch; }
    bool IsPointerOverGui() const { return _isPointerOverGui; }
    bool PrevIsPointerOverGui() const { return _prevIsPointerOverGui; }
    /// Whether a canvas with a JAddGraphicRaycaster keeps a touch at these pixels from the world.
    static bool IsInRaycastTouchArea(Vector2 position);

    double LastAnyInputRealTime() const { return _lastAnyInputRealTime; }
    void SetLastAnyInputRealTime(double time) { _lastAnyInputRealTime = time; }

    float GuiScale() const { return _guiScale; }  // pixels of a reference unit
    void Refresh_Resolution();

    int32_t RayHitLayer() const { return _rayHitLayer; }
    void Set_RayHitLayer(LayerType layer);
    /// A ground at height 0 for the rays to hit, in place of the one before.
    Ref<GameObject> Create_JTouchInput_TouchFloor(float width = 100, float depth = 100);
    Ref<GameObject> TouchFloor() const { return _touchFloor; }

    void OnFrame() override;
    void OnLateFrame() override { _prevIsPointerOverGui = _isPointerOverGui; }
    void OnPause(bool) override { _lastAnyInputRealTime = Time::Real(); }

private:
    void OnCreated() override;

    void HandleBackKey();
    /// True if a popup is shown, whether or not it has closed.
    bool OfferBackKeyToPopups() const;

    void UpdateFingers();
    void FollowTouches(std::span<const Touch> touches);
    void FollowMouse(std::span<const Touch> touches);
    void PressMouse(Vector2 point);
    void BeginFinger(int32_t id, Vector2 point);
    void UpdateFinger(int32_t id, TouchPhase phase, Vector2 point);
    void CountTouch();
    void NoticeDoubleTouch(int32_t leastCount);

    Ref<GameObject> blockUI;

    OrderedSet<std::string> _disallowUILabels, _forceAllowUILabels, _disallowRayLabels;
    std::vector<Callback<>> _backHandlers;
    OrderedMap<int32_t, FingerInput> fingerInputDic;
    std::optional<Vector2> _pinnedFinger;
    Ref<GameObject> _touchFloor;
    double _lastAnyInputRealTime = 0, _lastTouchedTime = 0;
    float _guiScale = 1;
    int32_t _rayHitLayer = 0, _doubleTouchStack = 0;
    bool _isSkipThisFrame = false, _isDoubleTouch = false, _isPointerOverGui = false, _prevIsPointerOverGui = false;

    FIELDS(JTouchInput, screenWidth, screenHeight, dragThreshold, stationaryThresholdPerSec, doubleTouchDelay,
           raycastHitLayer, raycastCamera, blockUI);
};
