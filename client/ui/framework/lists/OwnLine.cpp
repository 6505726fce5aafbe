#include "client/ui/framework/lists/OwnLine.h"

#include "engine/widgets/Image.h"

COMPONENT(OwnLine);

void OwnLine::Gild(const Component& line, bool isHis) {
    line.GetComponent<Image>()->picture = isHis ? "ui/card_on" : "ui/card";
}

void OwnLine::Follow(int32_t item) {
    _item = item;
    OnLateFrame();
}

void OwnLine::OnLateFrame() {
    const bool isSeen = IsSeen();
    Show(line, !isSeen);
    const float gain = (isSeen ? room : 0) - std::exchange(_gained, isSeen ? room : 0);
    if (gain == 0) return;
    Layout layout = Object().GetLayout();
    layout.size.y += gain;
    layout.offset.y -= gain * (1 - layout.pivot.y);  // its upper edge stays
    Object().SetLayout(layout);
}

/// Wholly, and also when the line takes its room again: else the two would take turns.
bool OwnLine::IsSeen() const {
    if (_item < 0) return _item == kAlwaysSeen;
    const auto list = GetComponent<CompGUIScrollPooling>();
    const Rect place = list->PlaceOfLine(_item);
    const float endWithLine = list->End().y + _gained - room;
    const float above = std::min(list->Position().y, std::max(endWithLine, 0.f)), height = Object().Size().y - _gained;
    return place.y >= above && place.y + place.height <= above + height;
}
