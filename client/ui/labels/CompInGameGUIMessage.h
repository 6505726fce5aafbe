#pragma once

#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "engine/math/Color.h"

class Image;
class Label;

/// A few words over something on the field.
class CompInGameGUIMessage : public Component {
public:
    enum class ColorType { Normal, Success, Fail };
    static constexpr float kUntilDespawned = -1;

    struct Look {
        Vector3 offset;  // from the object, in the world
        JUI_WorldToCanvasCoord::InGameGUILayerType layer = JUI_WorldToCanvasCoord::InGameGUILayerType::InGameGUI;
        ColorType color = ColorType::Normal;
        float lifeTime = kUntilDespawned;  // seconds of game time
    };

    /// One from the pool, which it makes if need be.
    static Ref<JPoolObject> Create(std::string_view message, Ref<GameObject> over, const Look& look);
    void Init(std::string_view message, Ref<GameObject> over, const Look& look);

private:
    Ref<Label> _text;
    Ref<Image> _bgImage;
    std::vector<Color> _bgColors;  // by ColorType

    FIELDS(CompInGameGUIMessage, _text, _bgImage, _bgColors);
};
