#include <algorithm>
#include <cmath>

#include "engine/Component.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"

/// Gives the title depth: it leans away from the pointer, and a nearer one leans further.
class TitleLayer : public Component {
public:
    void OnFrame() override {
        Layout layout = Object().GetLayout();
        layout.offset += (Lean() * -reach - layout.offset) * std::min(1.f, kEagerness * Time::UnscaledDelta());
        if (coversScreen) layout.size = CoveringSize();
        Object().SetLayout(layout);
    }

private:
    static constexpr float kEagerness = 4;  // of the way that is left, in a second
    static constexpr Vector2 kForm{1280, 720};

    /// From -1 to 1; none until the pointer has been anywhere.
    static Vector2 Lean() {
        if (Input::PointerPlace() == Vector2()) return {};
        const Vector2 place = Screen::ToUnits(Input::PointerPlace()), half = Screen::Size() / 2;
        return {std::clamp(place.x / half.x - 1, -1.f, 1.f), std::clamp(place.y / half.y - 1, -1.f, 1.f)};
    }

    Vector2 CoveringSize() const {
        const Vector2 needed = Screen::Size() + Vector2{2 * reach, 2 * reach};
        return kForm * std::max(needed.x / kForm.x, needed.y / kForm.y);
    }

    float reach = 0;            // units
    bool coversScreen = false;  // of any form, however it leans

    FIELDS(TitleLayer, reach, coversScreen);
};
COMPONENT(TitleLayer);
