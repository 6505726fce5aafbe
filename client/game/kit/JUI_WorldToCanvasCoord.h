#pragma once

#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPoolObject.h"

/// Keeps a label on one of the canvases of the battle, over something that moves on the field.
class JUI_WorldToCanvasCoord : public Component, public IJPoolObjectEventAfterEnable {
public:
    using InGameGUILayerType = JInGameGUICanvas::InGameGUILayerType;

    Ref<GameObject> targetTransform;
    Vector3 away;             // from the target, in the world
    bool followOnce = false;  // it is placed once, and stays there
    float headroom = 0;       // units at the canvas' upper edge that it keeps off; 0: it goes beyond

    void Init(Ref<GameObject> target, Vector3 offsetInWorld, InGameGUILayerType layer);

    void SetInGameGUILayerType(InGameGUILayerType layer);
    Ref<::Canvas> Canvas() const { return _canvas; }

    /// Where a place in the world lies on the first canvas, from its middle.
    static Vector2 WorldToCanvsCoord(Vector3 worldPos);

    void OnSpawnedAfterEnable() override;
    void OnAwake() override { JInGameGUICanvas::Create(); }
    void OnEnable() override;
    void OnLateFrame() override;

private:
    void Refresh_Layer();
    void PlaceAt(Vector2 place);

    InGameGUILayerType _inGameGUILayerType = InGameGUILayerType::InGameGUI;
    Ref<::Canvas> _canvas;
    bool _enableUpdate = false;
    std::optional<Vector2> _placed;

    FIELDS(JUI_WorldToCanvasCoord, _inGameGUILayerType, targetTransform, away, followOnce, headroom);
};
