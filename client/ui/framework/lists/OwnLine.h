#pragma once

#include "client/ui/framework/lists/Fill.h"
#include "engine/Component.h"

/// Beside a ranking's list: the player's own line stands below it while the list doesn't show it, and else leaves its
/// room to the list.
class OwnLine : public Component {
public:
    static constexpr int32_t kNowhere = -1, kAlwaysSeen = -2;

    /// The list's own lines: his is golden.
    static void Gild(const Component& line, bool isHis);

    void Follow(int32_t item);
    /// The first of the list's items that is his, if any.
    template <class Item, class IsHis> void Follow(IsHis isHis) {
        const std::vector<Item>& items = ItemsOf<Item>(*GetComponent<CompGUIScrollPooling>());
        const auto his = std::ranges::find_if(items, isHis);
        Follow(his == items.end() ? kNowhere : int32_t(his - items.begin()));
    }

    void OnLateFrame() override;

private:
    bool IsSeen() const;

    Ref<GameObject> line;
    float room = 0;  // which the list gains without it

    int32_t _item = kAlwaysSeen;  // until the list has come
    float _gained = 0;

    FIELDS(OwnLine, line, room);
};
