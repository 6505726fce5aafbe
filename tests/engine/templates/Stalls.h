/*
 * Supplies the components that the template tests build, print and break. FIELDS lists what a
 * template line can set and ACTIONS what an arrow can wire, while members left out of both, such
 * as heard, serve the tests as a record. Several classes are shaped to force a particular decision
 * or error when a template leaves something unsaid.
 */
#pragma once

#include "engine/Widgets.h"
#include "engine/values/Strings.h"

// A market of small classes, each with one kind of field or action.

enum class Ware { Fruit, Fish, none };
// These are the words that a template writes for the values, and that an error message offers.
NAMES(Ware, Fruit, Fish, none);

// Neither a component nor concrete, so a template that leaves a field of this type open has to be
// told which class to use.
struct IPriced {
    virtual ~IPriced() = default;
};

struct Offer {
    Ware ware = Ware::Fruit;
    std::string title;
    Vector2 place;
    Ref<GameObject> seller;
    std::vector<int32_t> steps;
    Event<> onSold;
    FIELDS(Offer, ware, title, place, seller, steps, onSold);
};

/// Plain values only.
class StallSign : public Component, public IPriced {
public:
    std::string text = "open";
    bool isLit = false;
    // Holds 0 to 255, so both -1 and 256 are refused.
    uint8_t lamps = 0;
    double weight = 1;
    Ware ware = Ware::Fruit;
    Color color;
    Rect area;
    std::vector<std::string> lines{"fresh"};
    std::array<int32_t, 2> hours{8, 18};
    std::vector<std::vector<int32_t>> shelves;
    FIELDS(StallSign, text, isLit, lamps, weight, ware, color, area, lines, hours, shelves);
};

// Lists no fields of its own and has those of StallSign by inheritance.
class NeonSign : public StallSign {
    FIELDS(NeonSign);
};

/// References of every kind.
class StallLinks : public Component {
public:
    Ref<GameObject> object;
    Ref<StallSign> sign;
    Ref<IPriced> priced;
    std::vector<Ref<StallSign>> signs;
    std::vector<Offer> offers;
    FIELDS(StallLinks, object, sign, priced, signs, offers);
};

class StallBell : public Component {
public:
    Event<> onRing;
    Event<int32_t, std::string_view> onCall;
    FIELDS(StallBell, onRing, onCall);
};

/// Notes how its actions were called.
class StallKeeper : public Component {
public:
    void Greet() { heard.emplace_back("Greet"); }
    void Count(int32_t number) { heard.push_back(std::to_string(number)); }
    // The sign is not written in the wire; it is the StallSign above the keeper. Of the place only
    // y is noted.
    void Sell(Vector2 at, Ref<StallSign> sign, const std::string& what, int32_t number, std::string who) {
        heard.push_back(Join(std::array{PrintValue(at.y), sign->text, what, PrintValue(number), who}, ","));
    }
    void Point(Ref<GameObject> source, std::string_view word) { heard.push_back(source->name + std::string(word)); }

    std::vector<std::string> heard;

    FIELDS(StallKeeper);
    ACTIONS(StallKeeper, Greet, Count, Sell, Point);
};

class Stall : public Component {
public:
    // Records the title as it was when the stall woke, which shows whether fields were filled
    // before OnAwake. Without a title it records an empty text.
    void OnAwake() override { titleAtWaking = title ? title->text : ""; }
    void OnClick() { heard += "own "; }
    void OnClickLeave() { heard += "leave "; }
    void OnClickPVPInfo() { heard += "info "; }

    Ref<Label> title;
    Ref<Button> leaveButton;
    std::array<Ref<GameObject>, 2> posts;

    std::string heard, titleAtWaking;

    FIELDS(Stall, title, leaveButton, posts);
    ACTIONS(Stall, OnClick, OnClickLeave, OnClickPVPInfo);
};

class StallRow : public Component {
public:
    Ref<Stall> stall;
    Ref<Label> title, note;
    FIELDS(StallRow, stall, title, note);
};

// Refers to its own class, so creating each next unasked would have no end.
class StallChain : public Component {
public:
    Ref<StallChain> next;
    FIELDS(StallChain, next);
};

// Needs help from a template twice: Widget is abstract, so content needs a class, and OnClickPage
// takes a number that just a wire can give.
class StallFrame : public Component {
public:
    void OnClickPage(int32_t) {}
    Ref<Widget> content;
    FIELDS(StallFrame, content);
    ACTIONS(StallFrame, OnClickPage);
};
