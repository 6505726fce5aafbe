#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

class Camera;
class Image;
class Label;

/// A label that stays over something in the world. On a canvas it covers that place as the target's camera sees it.
class CompWorldPositionToCanvas : public Component {
public:
    Ref<GameObject> i_TargetTransform;
    Ref<GameObject> i_TargetTransformXZ,
        i_TargetTransformY;  // without that one: the ground of one, the height of another
    Vector3 i_Offset;
    std::vector<Ref<Label>> i_Title_Text, i_Value_Text, i_ExtraValue_Text;
    Ref<Image> i_Icon_Image;

    // An offset of zero keeps the one that it has.
    void Init(Ref<GameObject> target, Vector3 offset);
    void Init(Ref<GameObject> targetXZ, Ref<GameObject> targetY, Vector3 offset);

    void Set_TitleText(std::string_view text) { Write(i_Title_Text, text); }
    void Set_ValueText(std::string_view text) { Write(i_Value_Text, text); }
    void Set_ExtraValueText(std::string_view text) { Write(i_ExtraValue_Text, text); }
    // Only for labels with "add" in their names, in any case of letters.
    void Set_TitleColor(Color color) { Paint(i_Title_Text, color); }
    void Set_ValueColor(Color color) { Paint(i_Value_Text, color); }
    void Set_ImageIcon(std::string_view picture);

    void OnLateFrame() override;

private:
    static void Write(std::span<const Ref<Label>> labels, std::string_view text);
    static void Paint(std::span<const Ref<Label>> labels, Color color);

    FIELDS(CompWorldPositionToCanvas, i_TargetTransform, i_TargetTransformXZ, i_TargetTransformY, i_Offset,
           i_Title_Text, i_Value_Text, i_ExtraValue_Text, i_Icon_Image);
};

/// Flies from the world to an element of a canvas, at its own distance from the camera. Between other kinds of objects
/// it stays where it is, and only tells when the time is over.
class CompTween_WorldPositon_Canvas : public Component {
public:
    float i_Speed = 1;               // metres a second
    Curve i_PosXCurve, i_PosYCurve;  // metres to the left and up, over the way
    Curve i_SpeedCurve = Curve::Linear(0, 0, 1, 1);
    float lifeTime = 1;  // seconds; towards a canvas it follows from the speed

    void Init(Ref<GameObject> target, Ref<Camera> myCamera, Callback<> onArrive, bool isMovingTarget);
    void Set_Camera(Ref<Camera> myCamera) { _camera = myCamera; }

    void OnFrame() override;

private:
    void Aim();
    void Fly(float share);

    Ref<GameObject> _target;
    Ref<Camera> _camera;
    Callback<> _onArrive;
    Vector3 _start, _targetInViewport;
    double _startedAt = 0;
    bool _isUnderWay = false, _flies = false, _isMovingTarget = false;

    FIELDS(CompTween_WorldPositon_Canvas, i_Speed, i_PosXCurve, i_PosYCurve, i_SpeedCurve, lifeTime);
};
