// Looks that follow a value or a curve. Their templates set them up, and nothing else names their classes.

#include "client/ui/framework/Show.h"
#include "engine/Component.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/VectorMath.h"
#include "engine/objects/Time.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Slider.h"

namespace {

/// A bar along a path of points, filled up to the one that is reached.
class JGuiFixedProgress : public Component {
public:
    int32_t Index() const { return index; }
    void SetIndex(int32_t reached) { index = reached; }

    // Drawn anew each late frame, so a changed index or a moved point needs no call.
    void OnLateFrame() override { Refresh(); }
    void Refresh() {
        // The index has to name an existing point, and a path needs two of them. Otherwise the
        // last look stays.
        if (!fillAmountImage || pointArray.size() < 2 || index < 0 || size_t(index) >= pointArray.size()) return;
        const float total = LengthTo(pointArray.size() - 1);
        // The fill follows length, not the number of points. With points at 0, 1 and 4 on a line,
        // index 1 gives 1 / 4 = 0.25. Points that all lie in one place give 0 instead of a
        // division by zero.
        fillAmountImage->fill = total > 0 ? LengthTo(size_t(index)) / total : 0;
        for (size_t i = 0; i < graphicArray.size(); ++i) {
            // The reached point itself counts as filled: index 1 colours graphics 0 and 1. The
            // array may be longer or shorter than the path and may have gaps.
            if (graphicArray[i]) graphicArray[i]->color = i <= size_t(index) ? fillColor : emptyColor;
        }
        if (currentMark) currentMark->SetPosition(pointArray[size_t(index)]->Position());
    }

private:
    // Sums the stretches up to the given point, so point 0 gives 0. The caller has to keep it
    // within pointArray.
    float LengthTo(size_t point) const {
        float length = 0;
        for (size_t i = 1; i <= point; ++i)
            length += Distance(pointArray[i - 1]->Position(), pointArray[i]->Position());
        return length;
    }

    Ref<Image> fillAmountImage;
    std::vector<Ref<GameObject>> pointArray;
    std::vector<Ref<Image>> graphicArray;
    Color emptyColor, fillColor;
    Ref<GameObject> currentMark;
    int32_t index = 0;
    FIELDS(JGuiFixedProgress, fillAmountImage, pointArray, graphicArray, emptyColor, fillColor, currentMark, index);
};
COMPONENT(JGuiFixedProgress);

/// Colours a picture by how full another, or a slider, is.
class JGuiFillAmountColor : public Component {
public:
    enum class AmountType { Image, Slider };

    void OnLateFrame() override {
        // Looked up until it is found, then kept.
        if (!graphic) graphic = GetComponent<::Image>();
        // Only the source that amountType selects is asked for. Without it the colour stays, and
        // Amount is never called on a null reference.
        const bool hasSource = amountType == AmountType::Image ? bool(image) : bool(slider);
        if (hasSource && graphic) graphic->color = gradient.Evaluate(Amount());
    }

private:
    float Amount() const {
        if (amountType == AmountType::Slider) return slider->Share();
        // A NaN, which a division of 0 by 0 can leave in a fill, is read as empty, so the gradient
        // gets a usable number.
        return std::isnan(image->fill) ? 0 : image->fill;
    }

    AmountType amountType = AmountType::Image;
    Ref<::Image> image;
    Ref<::Slider> slider;
    Gradient gradient;
    Ref<::Image> graphic;  // without one: that of its object
    FIELDS(JGuiFillAmountColor, amountType, image, slider, gradient, graphic);
};
NAMES(JGuiFillAmountColor::AmountType, Image, Slider);
COMPONENT(JGuiFillAmountColor);

/// Plays a curve of transparency once. Before and after that its picture is not seen.
class JGuiCurveAlpha : public Component {
public:
    // Calling it during a run starts the curve again from its beginning.
    void Play() {
        _startTime = Now();
        // The inverse turns seconds into a share of the run: with a duration of 0.5 it is 2, so
        // 0.25 seconds give 0.5.
        if (i_Duration != 0) _inverseDuration = 1 / i_Duration;
        _isUpdate = true;
        Set_Alpha(0);
    }
    // Leaves the transparency as it is at that moment; only OnDisable clears it too.
    void Stop() { _isUpdate = false; }
    void Set_Alpha(float alpha) {
        if (i_Graphic) i_Graphic->color.a = alpha;
    }

    void OnEnable() override { Set_Alpha(0); }
    void OnDisable() override {
        Stop();
        Set_Alpha(0);
    }
    void OnFrame() override {
        if (!_isUpdate) return;
        const float t = float(Now() - _startTime) * _inverseDuration;
        // Decided before the curve is read, so the frame that passes the end still draws once.
        _isUpdate = t < 1;
        // The last frame rarely falls on the end. At t = 1.03 with a last key at 1, the curve is
        // read at 1, and that alpha then stays. The check for keys keeps back() from being called
        // on an empty list.
        Set_Alpha(i_SpeedCurve.Evaluate(_isUpdate || i_SpeedCurve.keys.empty() ? t : i_SpeedCurve.keys.back().time));
    }

private:
    // Play and OnFrame have to use the same clock, so i_UnscaledTime shouldn't change during a
    // run.
    double Now() const { return i_UnscaledTime ? Time::Real() : Time::Game(); }

    Ref<Image> i_Graphic;
    Curve i_SpeedCurve;
    float i_Duration = 0;  // seconds
    bool i_UnscaledTime = false;
    bool _isUpdate = false;
    float _inverseDuration = 0;
    double _startTime = 0;
    FIELDS(JGuiCurveAlpha, i_Graphic, i_SpeedCurve, i_Duration, i_UnscaledTime);
    ACTIONS(JGuiCurveAlpha, Play, Stop);
};
COMPONENT(JGuiCurveAlpha);

/// Tells when its list opens and closes.
class JDropdown : public DropDown {
public:
    Event<> onShow, onHide;

    void OnAwake() override {
        // Passes the base class's signals on to events that are fields and so can be set up in a
        // template.
        onOpen.Add(this, [this] { onShow.Raise(); });
        onClose.Add(this, [this] { onHide.Raise(); });
    }

    FIELDS(JDropdown, onShow, onHide);
};
COMPONENT(JDropdown);

}  // namespace
