#pragma once

#include <cstdint>

enum class LayoutRole {
    Tabs,        // its tabs are the objects below it that hold one button or toggle each
    Elements,    // its shown children are the cells of a list
    Counter,     // a picture, a number and perhaps a button: a chip at the screen's upper right
    Control,     // made of several widgets, it stands in a row as a slider does
    Tile,        // a square, whatever it holds
    Line,        // a card over the whole width, whatever it holds
    Stage,       // a main picture on which figures stand: its object is the ground between their feet
    Nothing,     // it takes no room, and all below it is left alone
    FullWindow,  // of the object with the AutoLayout: it has the full size, however little it holds
};

/// Derive a component from it, too, and it tells the automatic layout what its object is. Of two on one object, the
/// role that is named first above counts.
class HasLayoutRole {
public:
    virtual ~HasLayoutRole() = default;

    virtual LayoutRole RoleInLayout() const = 0;
    /// Of tabs: which of the shown ones is chosen. Without an answer it is the one whose toggle is on, or whose button
    /// is not interactable. Asked in each frame.
    virtual int32_t ChosenTab() const { return -1; }
};
