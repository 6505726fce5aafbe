#pragma once

#include "engine/canvas/Widget.h"

/// A small window on a canvas that shows the frames a second, for developers.
class JFPSOnGUI : public Widget {
public:
    float i_Frequency = 0.5f;          // seconds of game time between two figures
    Rect i_StartRect{10, 10, 75, 50};  // from its parent's left upper corner
    bool i_UpdateColor = true;
    bool i_AllowDrag = true;

    const std::string& ShownText() const { return _text; }
    Color WindowColor() const { return i_UpdateColor ? _color : Color(); }

    void OnAwake() override;
    void OnEnable() override { StartRoutine(CR_Average()); }
    void OnFrame() override;
    void OnDrag(const Pointer& pointer) override;
    void Draw(const Pen& pen) override;

private:
    Routine CR_Average();

    float _sum = 0;
    int32_t _frames = 0;
    std::string _text;
    Color _color;

    FIELDS(JFPSOnGUI, i_Frequency, i_StartRect, i_UpdateColor, i_AllowDrag);
};
