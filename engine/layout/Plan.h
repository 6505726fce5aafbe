#pragma once

#include "engine/layout/Part.h"

namespace detail::layout {

/// What stands under one heading, or under none.
struct Section {
    Part* container = nullptr;
    Parts sentences, pictures, gauges;
    Parts rows;                // controls and facts
    std::vector<Parts> slots;  // those of each name
    Parts lines;

    bool IsEmpty() const;
};

struct TabRow {
    Parts tabs;
    HasLayoutRole* group = nullptr;
};

struct Stepper {
    Part *minus = nullptr, *amount = nullptr, *plus = nullptr;
};

enum class WindowSize { Small, Medium, Full };

/// What surrounds the things of a plan.
enum class Setting {
    Window,  // a frame, with a ribbon and a close button
    Area,    // a rectangle that somebody else has chosen
    List,    // the inside of a scroll view, which has no end
};

/// The second stage: where each shown thing in a part belongs. It knows no coordinates.
struct Plan {
    /// Of containers that are tabs, only the one of index `page` is planned.
    Plan(Part& top, Setting itsSetting, size_t page = 0);

    Setting setting;
    WindowSize size = WindowSize::Small;
    Part *title = nullptr, *close = nullptr;
    Part* emptyText = nullptr;  // stands on the first list
    Parts counters, sideButtons, mainPictures, lists;
    Parts actions;  // the main one first
    Parts pages;    // containers that are tabs
    std::vector<TabRow> tabRows;
    std::optional<Stepper> stepper;
    std::vector<Section> sections;  // the first has no heading

    bool HasTabs() const { return !tabRows.empty() || !pages.empty(); }
    bool HasSidePanel() const;

private:
    void Take(Part& part, Section& section);
    void TakeTwins(const Parts& twins, Section& section);
    void TakeContent(Part& container, Section& section);
    void FindStepper();
    void FindEmptyText();
    void SettleButtons();
    WindowSize ChooseSize(const Part& top) const;

    Parts _sectionContainers;
};

/// The control that makes an object a tab; null if it has none.
Part* ControlOf(Part& tab);
/// Of a group of tabs, without those that are hidden or placed by hand.
TabRow TabsOf(Part& group);

}  // namespace detail::layout
