#pragma once

#include <functional>

#include "engine/canvas/Arranger.h"
#include "engine/motion/Playing.h"
#include "engine/widgets/Button.h"

namespace detail::layout {
struct Chrome;
struct Memory;
}  // namespace detail::layout

/// Makes a window of its object, and arranges and dresses all below it by the rules of content/LOOK.md: when it begins
/// to run, and again before drawing when something there was shown, hidden, made or destroyed. Its object's rectangle
/// is the window's frame. No object is ever moved in the tree, shown or hidden for it.
class AutoLayout : public Widget, public Arranger {
public:
    /// The name by which the sentence of an empty list is asked for.
    static constexpr std::string_view kEmptyListName = "emptyList";

    /// The game's text for the name of an object; "" leaves it to the name's words. It lasts as long as the World.
    static inline std::function<std::string(std::string_view name)> captionSource;

    /// Without it nothing is placed: all lies where the template says, in the middle 1280 x 720 of the screen. Tabs and
    /// lists still get their look, marks their neighbour, and it opens in motion.
    bool arranges = true;
    bool hasVeil = true;         // which also keeps touches from what lies behind
    bool hasCloseButton = true;  // one is made where there is none: it calls the action Close, or else Close below
    bool hasFrame = true;        // without it there is no window: all is arranged in the rectangle that the object has
    bool hasMotion = true;       // it opens each time that it is shown

    AutoLayout();
    ~AutoLayout() override;

    /// From the beginning, also while it is closing.
    Playing Open();
    /// It takes no more input, goes, and then hides its object. Who awaits this goes on after that.
    Playing Close();
    bool IsClosing() const { return _isClosing; }

    /// Among containers that have become tabs.
    void ShowPage(size_t index);

    void OnEnable() override;
    void OnDisable() override;
    void Draw(const Pen& pen) override;
    std::optional<Rect> TouchedPart() const override;
    bool IsDrawnFirst() const override { return true; }

    FIELDS(AutoLayout, arranges, hasVeil, hasCloseButton, hasFrame, hasMotion);

protected:
    void Arrange() override;
    bool HasChanged() const override;

private:
    /// What an arrangement depends on besides the tree.
    struct Circumstances {
        Rect screen;  // in the parent's rectangle
        bool arranges = false, hasCloseButton = false, hasFrame = false;

        bool operator==(const Circumstances&) const = default;
    };

    /// How far it is from standing open.
    struct Pose {
        float alpha = 1, scale = 1, drop = 0, ribbonAlpha = 1;
    };

    Circumstances Present() const;
    Rect VeilPlace() const;
    void SetOpened(float share);
    void SetClosed(float share);
    void SetPose(const Pose& pose);
    void Drop(float way);
    Routine HideWhenClosed();

    std::unique_ptr<detail::layout::Memory> _memory;
    std::unique_ptr<detail::layout::Chrome> _chrome;
    Circumstances _arrangedIn;
    Playing _motion;
    Pose _pose;
    bool _isClosing = false;
};

/// Arranges one cell of a CellList as a line or a tile. AutoLayout gives it to the original.
class CellLayout : public Component, public Arranger {
public:
    FIELDS(CellLayout);

protected:
    void Arrange() override;
};

/// The close button that is made for a window without one.
class LayoutCloseButton : public Button {
public:
    void OnAwake() override { onClick.Add(this, &LayoutCloseButton::CloseWindow); }

    FIELDS(LayoutCloseButton);

private:
    void CloseWindow();
};

/// The tab that is made for a container of a crowded window.
class LayoutPageButton : public Button {
public:
    void OnAwake() override { onClick.Add(this, &LayoutPageButton::ShowPage); }

    FIELDS(LayoutPageButton);

private:
    void ShowPage();
};
