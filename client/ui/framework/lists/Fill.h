#pragma once

// Lists in one line each. What fills a row is a method of it, or a lambda with (Row&, const Item&); either may take an
// int32_t index as well. Row is a component in the row, or GameObject.

#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/lists/CompGUIScrollPooling.h"

namespace detail {

template <class Row, class Result, class... Args> Row* RowOfMethod(Result (Row::*)(Args...));
template <class Row, class Lambda, class Result, class... Args> Row* RowOfCall(Result (Lambda::*)(Row&, Args...) const);

template <class F> auto* RowOf(F fill) {
    if constexpr (std::is_member_pointer_v<F>)
        return decltype(RowOfMethod(fill)){};
    else
        return decltype(RowOfCall(&F::operator())){};
}

template <class F, class Row, class Item> void FillRow(const F& fill, Row& row, const Item& item, int32_t index) {
    if constexpr (std::is_invocable_v<const F&, Row&, const Item&, int32_t>)
        std::invoke(fill, row, item, index);
    else
        std::invoke(fill, row, item);
}

template <class Item> struct Items : AnyItems {
    std::vector<Item> all;

    const std::type_info& ItemType() const override { return typeid(Item); }
    int32_t Count() const override { return int32_t(all.size()); }
};

template <class Item, class F> struct ItemsWithFill final : Items<Item> {
    F fill;

    ItemsWithFill(std::vector<Item> items, F function) : fill(std::move(function)) { this->all = std::move(items); }

    void FillRow(GameObject& row, int32_t index) const override {
        using Row = std::remove_pointer_t<decltype(RowOf(fill))>;
        if constexpr (std::is_same_v<Row, GameObject>)
            detail::FillRow(fill, row, this->all[size_t(index)], index);
        else
            detail::FillRow(fill, *row.GetComponentInChildren<Row>(Search::AlsoInactive), this->all[size_t(index)],
                            index);
    }
};

template <class Item, class F> std::unique_ptr<AnyItems> Keep(std::vector<Item>& items, F& fill) {
    return std::unique_ptr<AnyItems>(new ItemsWithFill<Item, F>(std::move(items), std::move(fill)));
}

}  // namespace detail

/// One cell per item: `Fill(scroll, mails, &ItemPost::SetData)`. The list keeps the items, so a cell that scrolls in
/// later shows what was given here: move in what you don't need yourself, and let a lambda capture no local by
/// reference. Items may point into the player's data and the tables: the list keeps both alive.
template <class Item, class F>
void Fill(Ref<CompGUIScrollPooling> list, std::vector<Item> items, F fill, ListLook look = {}) {
    list->ShowItems(detail::Keep(items, fill), look);
}

/// Fill for a few items, each of which has an element of its own.
template <class Item, class F> void Fill(Ref<CompElementGroup> group, std::vector<Item> items, F fill) {
    group->ShowItems(detail::Keep(items, fill));
}

/// Fill for slots that the template has; those left over are hidden, and items beyond the last are left out.
template <class Slot, class Item, class F>
void Fill(const std::vector<Ref<Slot>>& slots, const std::vector<Item>& items, F fill) {
    for (size_t i = 0; i < slots.size(); ++i) {
        Show(slots[i], i < items.size());
        if (slots[i] && i < items.size()) detail::FillRow(fill, *slots[i], items[i], int32_t(i));
    }
}

/// Slots that take such an item by their Set, as rewards do: `Fill(rewardItemList, rewards)`.
template <class Slot, class Item> void Fill(const std::vector<Ref<Slot>>& slots, const std::vector<Item>& items) {
    Fill(slots, items, [](Slot& slot, const Item& item) { slot.Set(item); });
}

/// What a list or group shows. Good until it is filled again: copy it before a wait.
template <class Item> const std::vector<Item>& ItemsOf(const ItemKeeper& list) {
    static const std::vector<Item> kNone;
    const auto* items = static_cast<const detail::Items<Item>*>(list.KeptItems(typeid(Item)));
    return items ? items->all : kNone;
}

/// What the row shows in which this lies. Good as long as ItemsOf.
template <class Item> const Item& ItemOf(const GameObject& inRow) {
    const auto [items, index] = ItemKeeper::FindItem(inRow, typeid(Item));
    return static_cast<const detail::Items<Item>&>(items).all[size_t(index)];
}
template <class Item> const Item& ItemOf(const Component& row) { return ItemOf<Item>(row.Object()); }
