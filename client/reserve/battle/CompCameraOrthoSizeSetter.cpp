#include "engine/Component.h"
#include "engine/input/Screen.h"
#include "engine/view/Camera.h"

/// On a screen that is narrower than the one it was made for, its cameras see as much from side to side.
class CompCameraOrthoSizeSetter : public Component {
public:
    std::vector<Ref<Camera>> targetCameraArray;
    int32_t targetWidth = 1280, targetHeight = 720;
    float defaultOrthoSize = 5;

    void OnFrame() override {
        const float aspect = Screen::Size().x / Screen::Size().y;
        if (std::exchange(_currentAspect, aspect) == aspect) return;
        const float target = float(targetWidth) / float(targetHeight);
        for (const Ref<Camera>& camera : targetCameraArray) {
            if (camera) camera->orthographicSize = defaultOrthoSize * (aspect < target ? target / aspect : 1);
        }
    }

private:
    float _currentAspect = 0;

    FIELDS(CompCameraOrthoSizeSetter, targetCameraArray, targetWidth, targetHeight, defaultOrthoSize);
};

COMPONENT(CompCameraOrthoSizeSetter);
