#pragma once

#include "client/game/motion/JTransNormalTime.h"
#include "engine/math/Color.h"

class Visual;

/// A field of a visual that an animation takes over for a while.
struct MaterialInfo {
    Ref<Visual> targetRenderer;
    std::string parameterName;  // "color", a figure's "flash", a cord's "width"; one that it lacks is passed over
    bool useCurrentValueAsStartValue = false;

    FIELDS(MaterialInfo, targetRenderer, parameterName, useCurrentValueAsStartValue);
};

struct MaterialColorInfo : MaterialInfo {
    Color start, end;

    FIELDS(MaterialColorInfo, start, end);
};

struct MaterialFloatInfo : MaterialInfo {
    float start = 0, end = 0;

    FIELDS(MaterialFloatInfo, start, end);
};

/// Tints or flashes visuals, as on a hit. When it ends or stops they have their own values again, also those that
/// somebody has given them meanwhile.
class JMaterial_ColorAnimation : public JTransNormalTime {
public:
    Curve curve = Curve::EaseInOut(0, 0, 1, 1);  // from start to end, and beyond
    std::vector<MaterialColorInfo> materialColorInfo_List;
    std::vector<MaterialFloatInfo> materialFloatInfo_List;
    float leastInterval = 0;  // seconds of game time; a Play that follows another one sooner changes nothing

    void Play() override;
    void Stop() override;
    void OnAwake() override;

protected:
    void DoUpdate_Main(float t) override;

private:
    /// The fields of one type that it has written.
    template <class T> class Overrides {
    public:
        void Apply(const MaterialInfo& info, T value);
        void Remove();

    private:
        struct Written {
            Ref<T> field;
            T own, value;
        };
        std::vector<Written> _written;
    };

    Overrides<Color> _colors;
    Overrides<float> _floats;
    double _nextPlay = 0;  // in game time

    FIELDS(JMaterial_ColorAnimation, curve, materialColorInfo_List, materialFloatInfo_List, leastInterval);
};
