#pragma once

#include <any>

#include "engine/layout/LayoutRole.h"
#include "engine/objects/Component.h"

class CircularScrollingList;

/// What a ring asks for its contents.
class IListBank {
public:
    virtual int32_t GetContentCount() const = 0;
    /// Of a type that the boxes know, and good until the bank changes.
    virtual std::any GetListContent(int32_t index) const = 0;

protected:
    ~IListBank() = default;
};

/// One box of a ring. It shows another content each time that it has passed behind.
class ListBox : public Component {
public:
    static constexpr int32_t kNoContent = -1;

    int32_t ContentID() const { return _contentID; }

    void OnPointerClick(const Pointer& pointer) override;

protected:
    /// Once, before its first content.
    virtual void OnInitialized() {}
    virtual void UpdateDisplayContent(const std::any& /*content*/) {}

    const CircularScrollingList& List() const { return *_list; }

private:
    friend class CircularScrollingList;

    Ref<CircularScrollingList> _list;
    int32_t _contentID = kNoContent;

    FIELDS(ListBox);
};

/// Boxes on a ring that the player spins, and that comes to rest with one of them in front. The contents go round
/// without an end, however few they are. It begins at the first each time that it is shown. Its template places it.
class CircularScrollingList : public Component, public HasLayoutRole {
public:
    Event<Ref<ListBox>> onBoxClick;
    Event<Ref<ListBox>> onFocusingBoxChanged;  // the one in front, or on its way there
    Event<> onMovementEnd;

    /// Asks the bank anew, and turns the shorter way to this content, if one is named.
    void Refresh(int32_t focusingContentID = ListBox::kNoContent);
    const std::vector<Ref<ListBox>>& Boxes() const { return listBoxes; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }
    void OnEnable() override;
    void OnLateFrame() override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

private:
    // Steps count boxes round the ring without an end: step 0 has the first box and the first content.

    int32_t ContentAt(int32_t step) const;
    Ref<ListBox> BoxAt(int32_t step) const;
    void ShowBoxes();
    void Place(ListBox& box, float stepsFromFront) const;

    Ref<IListBank> listBank;
    std::vector<Ref<ListBox>> listBoxes;  // siblings, whose order is the ring's to choose
    Vector2 radius{400, 80};
    float backScale = 0.4f;  // of the box that is furthest away

    float _turn = 0;                // the step that is in front
    float _dragSpeed = 0;           // steps a second
    float _turnBefore = 0;          // in the last frame of a drag
    std::optional<int32_t> _goal;   // while it turns by itself
    std::optional<int32_t> _focus;  // the step that was last told
    bool _isDragged = false, _mustAskBank = true;

    FIELDS(CircularScrollingList, listBank, listBoxes, radius, backScale, onBoxClick, onFocusingBoxChanged,
           onMovementEnd);
};
