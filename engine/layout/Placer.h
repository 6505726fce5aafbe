#pragma once

#include <functional>

#include "engine/layout/Cuts.h"
#include "engine/layout/Memory.h"
#include "engine/layout/Plan.h"

namespace detail::layout {

/// What a window draws itself, in its own rectangle.
struct Chrome {
    std::string_view frame;
    Rect ribbon;
    std::string title;  // where no label has one
    Ref<GameObject> titleObject;
};

/// The third stage: one arrangement of all below a top. All places are in the top's rectangle, with y down.
class Placer {
public:
    Placer(GameObject& top, Memory& memory);

    /// Sizes the top, too, and puts it in the middle of the screen, which is given as its parent sees it.
    Chrome PlaceWindow(Rect screen, bool hasCloseButton);
    /// Within the rectangle that the top has.
    void PlaceArea();
    void PlaceCell();
    /// Only what a template can't say.
    void PlaceByTemplate() { Finish(); }

private:
    static constexpr float kFooterHeight = 64;

    /// A piece of the whole width. They follow each other downwards.
    struct Band {
        float height;
        std::function<void(Rect)> place;
        float gapAfter = kSmallGap;
        bool grows = false;
    };
    using Bands = std::vector<Band>;

    /// Where ornaments go, and which pane moves what is put, as long as it lives.
    class Scope {
    public:
        Scope(Placer& placer, Part& owner);
        Scope(const Scope&) = delete;
        ~Scope() { _placer._owner = _before; }

    private:
        Placer& _placer;
        Part* _before;
    };

    struct Grid {
        size_t columns = 1;
        Vector2 cell;

        float HeightOf(size_t count) const;
    };

    // Placer.cpp
    void Put(Part& part, Rect place);
    void Cover(Part& container);
    void Lift(Part& part, Part& over, int32_t level);
    void Surface(std::string_view name, Rect place);
    void Icon(std::string_view name, Rect place, float alpha = 1);
    void Caption(std::string text, Rect place, TextLook look, Align align = Align::Left);
    Part& PaneOf(Part& host, const std::string& name, Rect place, float contentHeight);
    void Finish();
    void PlaceByHand(Part& part);
    void PlaceMark(Part& mark);
    void Commit(Part& part);

    // Placer_Window.cpp
    Vector2 WindowSizeFor(Plan& plan);
    Chrome PlaceChrome(Plan& plan, Rect screen);
    void PlaceBody(Part& host, Plan& plan, Rect room);
    void PlaceInside(Part& host);
    Rect PlaceTabs(Part& host, const Plan& plan, Rect room);
    void PlaceTabsAcross(const TabRow& row, Rect strip, float widest);
    void AddTabs(Bands& bands, const TabRow& row);
    void PlaceTabsWithin(Part& group, const TabRow& row);
    void PlaceTab(const TabRow& row, size_t index, Rect place);
    void PlacePageTabs(Part& host, const Plan& plan, Rect place);
    void PlaceFooter(const Parts& actions, Rect place);
    void Flow(Part& host, const std::string& paneName, Rect room, bool turns, const std::function<Bands(float)>& make);
    static float HeightOf(const Bands& bands);
    static void Lay(const Bands& bands, Rect room);

    // Placer_Bands.cpp
    Bands BandsOf(Plan& plan, float width, float stageHeight);
    Bands BandsAboveLists(Plan& plan, float width);
    Bands BandsOfSidePanel(Plan& plan, float width);
    Bands BandsInList(Plan& plan, float width);
    void AddSection(Bands& bands, const Section& section, float width, const Plan& plan);
    void AddSentences(Bands& bands, const Parts& sentences, float width, Setting setting);
    void AddGauges(Bands& bands, const Parts& gauges);
    void AddRows(Bands& bands, const Parts& rows, size_t columns);
    void AddSlots(Bands& bands, const Parts& slots, float width, float largest);
    void AddLines(Bands& bands, const Parts& lines, float width);
    void AddLists(Bands& bands, const Plan& plan);
    void AddStepper(Bands& bands, const Plan& plan);
    void PlaceStrip(const Plan& plan, Rect place);

    // Placer_Rows.cpp
    void PlaceRow(Part& row, Rect place);
    void PlaceFact(Part& fact, Rect place);
    void PlaceIconOf(Part& fact, Rect place);
    void PlaceControl(Part& control, Rect place);
    void PutControl(Part& control, Rect place, const Part* captionText = nullptr);
    void PlaceCounter(Part& counter, Rect place, bool isChip);
    void PlaceGauge(Part& gauge, Rect place);
    void PlaceOnGauge(Part& gauge, Rect place);
    void PlaceStepper(const Stepper& stepper, Rect place);
    void PlaceStage(const Parts& pictures, Rect place);
    void PlacePicture(Part& picture, Rect place);
    void PlaceButton(Part& button, Rect place, std::string_view look, std::string_view icon = {});
    void PlaceSideButton(Part& button, Rect place);
    void PlaceInButton(Part& button);
    void PlacePrice(const Parts& texts, Part* picture, Rect place);

    // Placer_Cells.cpp
    void PlaceList(Part& list, Rect place);
    void PlaceInView(Part& list, Rect place);
    void PlaceEmptiness(Rect place);
    void PlaceEmptyText(Part& text, Part& list);
    void PrepareCells(CellList& list, Vector2 size);
    void PlaceElements(Part& group);
    void PlaceGrid(const Parts& cells, const Grid& grid, Rect room);
    static Parts CellsOf(Part& list);
    static Grid GridFor(const Part& cell, Vector2 room, bool isSideways);
    void PlaceAsCell(Part& cell, Rect place);
    void PlaceTile(Part& tile, Rect place, bool isFramed = true);
    void PlaceOnTile(Parts content, Rect place);
    void PlaceLine(Part& line, Rect place);
    void PlaceLineContent(Parts content, Rect room);
    void PlaceLineHeading(Part& heading, Rect place);
    void PlaceLineEnd(Parts things, const Parts& facts, Rect& room);
    void PlaceInLine(Part& thing, Rect place, bool isMain);
    void PlaceLineFact(Part& fact, Rect place);

    Survey _survey;
    Memory& _memory;
    Part* _owner;
    std::string _subjectIcon;  // of the window's name
};

}  // namespace detail::layout
