/*
 * Judges one drawn frame by three records: the draw commands, the sightings of components and
 * their words, and, when asked for all kinds of fault, the pixels. A Look serves one call: its
 * constructor marks which commands are text, then Findings goes through words, controls,
 * scrollers, missing pictures and at last the object tree. Most checks lay a grid of points over a
 * rectangle and ask which later commands cover them. This rests on order: commands and sightings
 * are sorted as drawn, so a higher index lies on top. What a check finds goes through Find, which
 * drops exempt and repeated lines.
 */
#include "engine/drive/Inspection.h"

#include <algorithm>
#include <bitset>
#include <cctype>
#include <cmath>

#include <fmt/format.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/MeantSo.h"
#include "engine/canvas/Staging.h"
#include "engine/draw/Display.h"
#include "engine/draw/Draw.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/layout/AutoLayout.h"
#include "engine/layout/LayoutRole.h"
#include "engine/layout/Trimming.h"
#include "engine/math/RectMath.h"
#include "engine/objects/ObjectTree.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Caption.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"

namespace {

using Drawn = detail::Command;
using detail::Sightings;

// The limits further down are counted in these 24 points: a place is gone from 20 hidden points
// on, a control may have 8 hidden, and letters 4.
constexpr int kAcross = 8, kDown = 3, kPoints = kAcross * kDown;  // at which a thing is looked at
constexpr int kSolid = 150;                                       // alpha through which nothing can be read
constexpr int kOpaque = 250;                                      // and through which nothing can be seen
constexpr float kReach = 2;                                       // pixels by which edges may stand over
// A ratio as ContrastOf answers it: 1 for equal luminance, 21 for black on white.
constexpr float kLeastContrast = 1.8f;
// In units, so it is multiplied by the pixels per unit before use: at 2 pixels per unit the side
// is 96 pixels.
constexpr float kLeastTouch = 48;
constexpr float kLeastGap = 1.5f, kWidestIcon = 80;  // units between letters and an icon, and of such an icon

using Points = std::bitset<kPoints>;

// Points are counted row by row and lie in the middle of their cells, so none falls on an edge
// that a neighbour shares. Index 10 is column 2 of row 1: shares 2.5 / 8 and 1.5 / 3, which in a
// place of 80 x 30 is 25 right and 15 down from the corner.
Vector2 PointIn(Rect place, int index) {
    const Vector2 share{(float(index % kAcross) + 0.5f) / kAcross, (float(index / kAcross) + 0.5f) / kDown};
    return place.Corner() + place.Size() * share;
}

// Left and top belong to the box, right and bottom don't, so of two boxes that share an edge only
// one contains a point on it.
bool Contains(const detail::Box& box, Vector2 point) {
    return point.x >= float(box.left) && point.x < float(box.right) && point.y >= float(box.top) &&
           point.y < float(box.bottom);
}

/// Without the ink around them, which may touch that of a neighbour.
detail::Box LettersOf(const Drawn& text) {
    // A box of 100 x 24 loses 6 at each side and 3 above and below, which leaves 88 x 18. The
    // quarter matters for narrow words: a box 8 wide loses 2 at each side and keeps half.
    const int32_t x = std::min(text.bounds.Width() / 4, 6), y = text.bounds.Height() / 8;
    return {text.bounds.left + x, text.bounds.top + y, text.bounds.right - x, text.bounds.bottom - y};
}

// How much one command covers the point, from 0 to 255. A command without a bitmap is taken to
// fill its bounds with its colour.
int AlphaAt(const Drawn& command, Vector2 point) {
    if (!Contains(command.bounds, point)) return 0;
    if (!command.bitmap) return command.color.a;
    // A picture spans a parallelogram: origin + u * across + v * down. Solving for u and v by
    // Cramer's rule serves turned and mirrored pictures alike. With across (100, 0), down (0, 50)
    // and way (25, 10), the area is 5000, u = 25 * 50 / 5000 = 0.25 and v = 100 * 10 / 5000 = 0.2.
    const Vector2 way = point - command.origin, across = command.across, down = command.down;
    const float area = across.x * down.y - across.y * down.x;
    const float u = (way.x * down.y - way.y * down.x) / area, v = (across.x * way.y - across.y * way.x) / area;
    // The bounds of a turned picture have corners that the picture itself doesn't fill. This also
    // keeps the pixel looked up below within the part.
    if (u < 0 || u >= 1 || v < 0 || v >= 1) return 0;
    const int32_t x = command.part.left + int32_t(u * float(command.part.Width()));
    const int32_t y = command.part.top + int32_t(v * float(command.part.Height()));
    // The pixel's alpha is its top byte, and the command's colour scales it: 200 under a colour
    // alpha of 128 gives 200 * 128 / 255 = 100, which is below kSolid.
    return int(command.bitmap->Finish().Row(y)[x] >> 24) * command.color.a / 255;
}

// From 0 for black to 1 for white. The parts must be made linear before they are weighed; the
// power of 2.2 stands in for the sRGB curve. A grey of 128 comes to about 0.22, not to a half.
float Luminance(Rgba color) {
    const auto linear = [](uint8_t part) { return std::pow(float(part) / 255, 2.2f); };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

// Climbs from the object to the root, so one MeantSo exempts everything below it. An empty list of
// faults means all of them, and a null object is not exempt.
bool IsExempt(const GameObject* object, PictureFault fault) {
    for (; object; object = object->Parent().Get()) {
        const Ref<MeantSo> meant = object->GetComponent<MeantSo>();
        if (meant && (meant->faults.empty() || std::ranges::count(meant->faults, fault) > 0)) return true;
    }
    return false;
}

// Signs of text that was not filled in: a "Str_" anywhere, or a brace with a figure after it. "{0}
// coins" is raw, "{name}" is not.
bool IsRaw(std::string_view text) {
    const size_t brace = text.find('{');
    return text.find("Str_") != text.npos ||
           (brace != text.npos && brace + 1 < text.size() && text[brace + 1] >= '0' && text[brace + 1] <= '9');
}

// False beyond the end, so that callers may ask about the next character without a check of their
// own.
bool IsDigitAt(std::string_view text, size_t place) {
    return place < text.size() && text[place] >= '0' && text[place] <= '9';
}

/// What a countdown says at its longest hour: "00m 00s" for "5m 7s", since no figure is wider than a zero.
std::string AtItsWidest(std::string_view text) {
    std::string widest;
    bool isMarkup = false;
    for (size_t i = 0; i < text.size(); ++i) {
        // Stays true on the closing '>' and ends with the character after it, so figures within a
        // tag such as "<size=20>" are copied as they are. At 0 the flag is still false, which
        // keeps text[i - 1] from being read.
        isMarkup = text[i] == '<' || (isMarkup && text[i - 1] != '>');
        const bool isFigure = IsDigitAt(text, i) && !isMarkup;
        // Only a single figure with a unit right behind it grows to two. In "12m" neither figure
        // is alone, so it becomes "00m"; in "1 / 5" no unit follows, so it becomes "0 / 0". Bytes
        // above 127 belong to letters outside ASCII in UTF-8 and count as units.
        const bool isAlone = (i == 0 || text[i - 1] == ' ') && i + 1 < text.size() && !IsDigitAt(text, i + 1);
        const bool hasUnit = isAlone && (std::isalpha(uint8_t(text[i + 1])) || uint8_t(text[i + 1]) > 127);
        widest += isFigure ? (hasUnit ? "00" : "0") : std::string(1, text[i]);
    }
    return widest;
}

/// One look at one frame.
class Look {
public:
    Look(const Sightings& seen, std::optional<PictureFault> only)
        : _seen(seen), _only(only), _commands(detail::CommandsOfFrame()), _isText(_commands.size()) {
        for (const Sightings::Words& words : seen.words) {
            if (words.command < _isText.size()) _isText[words.command] = true;
        }
        if (!_only) _pixels = Draw::Read();
    }

    // To be called once, since it moves the findings out. Components may be gone by now, so each
    // loop tests for that before it asks for an object.
    std::vector<std::string> Findings() {
        const bool isForCut = _only == PictureFault::Cut;  // asked often, and most words have room
        for (const Sightings::Words& words : _seen.words) {
            if (_seen.sights[words.sight].component && (!isForCut || IsCut(words))) LookAtWords(words);
        }
        if (isForCut) return std::move(_findings);
        for (size_t i = 0; i < _seen.sights.size(); ++i) {
            if (As<Control>(_seen.sights[i])) LookAtControl(i);
            if (As<ScrollView>(_seen.sights[i])) LookAtScroller(i);
        }
        for (const auto& [sight, name] : _seen.missingPictures) {
            if (_seen.sights[sight].component)
                Find(ObjectOf(sight), PictureFault::NoPicture, "there is no picture {}", name);
        }
        LookBelow(ObjectTree::Top(), false);
        return std::move(_findings);
    }

private:
    /// What later things leave to be seen of a place.
    struct Rest {
        // One bit for each point of PointIn. A point can be in both sets, when letters and later
        // something solid lie on it.
        Points hidden, written;  // written: under other letters
        // Who last covered a further point. Null also when the drawer isn't known, which the
        // findings call "something".
        const GameObject *cover = nullptr, *writer = nullptr;

        // Only solid cover counts here; words lying over a place don't make it gone.
        bool IsGone() const { return hidden.count() >= kPoints * 5 / 6; }
    };

    /// Null for another class, and for who is gone.
    template <class T> static const T* As(const Sightings::Sight& sight) {
        return sight.component ? sight.component->As<T>() : nullptr;
    }

    // The component must still be there: callers have tested it, directly or through As.
    const GameObject& ObjectOf(size_t sight) const { return _seen.sights[sight].component->Object(); }

    // The one way into the findings. The wanted kind and the exemptions are tested first, so that
    // no text is formatted in vain. Equal lines are kept once, in the order in which they were
    // first found.
    template <class... Args>
    void Find(const GameObject& object, PictureFault fault, fmt::format_string<Args...> what, Args&&... args) {
        if ((_only && fault != *_only) || IsExempt(&object, fault)) return;
        const std::string line = fmt::format("{}: {}", object.Path(), fmt::format(what, std::forward<Args>(args)...));
        if (std::ranges::count(_findings, line) == 0) _findings.push_back(line);
    }

    // Which object drew a command, found by binary search over the first commands. With ranges 0
    // to 3, 3 to 5 and an empty 3 to 3, ends excluded, command 3 steps back over the empty one and
    // finds 3 to 5. Command 5 stops at once, since a sight that began earlier has already ended.
    // Null when no sight holds the command or its component is gone.
    const GameObject* DrawerOf(size_t command) const {
        const auto after = std::ranges::upper_bound(_seen.sights, command, {}, &Sightings::Sight::firstCommand);
        for (auto sight = after; sight != _seen.sights.begin();) {
            if (--sight; command < sight->endCommand) return sight->component ? &sight->component->Object() : nullptr;
            if (sight->firstCommand < command) break;
        }
        return nullptr;
    }

    /// A control is not hidden by what lies in it; letters are.
    Rest WhatIsLeftOf(const GameObject& object, Rect place, size_t firstLater, bool isLetters = false) const {
        // Goes through the commands from firstLater upwards and stops as soon as the place is
        // gone, so the counts may be incomplete then.
        Rest rest;
        for (size_t i = firstLater; i < _commands.size() && !rest.IsGone(); ++i) {
            const detail::Box& box = _commands[i].bounds;
            if (float(box.right) <= place.x || float(box.left) >= place.x + place.width ||
                float(box.bottom) <= place.y || float(box.top) >= place.y + place.height)
                continue;
            const GameObject* drawer = DrawerOf(i);
            // For letters only the object's own commands are passed over, so a child drawn onto
            // its parent's words counts. For a control everything within it is passed over. A
            // command without a known drawer counts as cover.
            if (drawer && (isLetters ? drawer == &object : drawer->IsWithin(object))) continue;
            Cover(rest, place, i, drawer);
        }
        return rest;
    }

    void Cover(Rest& rest, Rect place, size_t command, const GameObject* drawer) const {
        for (int point = 0; point < kPoints; ++point) {
            const Vector2 at = PointIn(place, point);
            if (rest.hidden[size_t(point)]) continue;
            // Text covers the whole box of its letters whatever its alpha; anything else must
            // reach kSolid at the very point. Commands are judged singly, so the alphas of several
            // thin layers are not added up.
            if (_isText[command] ? !Contains(LettersOf(_commands[command]), at)
                                 : AlphaAt(_commands[command], at) < kSolid)
                continue;
            (_isText[command] ? rest.written : rest.hidden).set(size_t(point));
            (_isText[command] ? rest.writer : rest.cover) = drawer;
        }
    }

    /// False when nothing more is to be said, since it can't be seen.
    bool LookAtPlace(const GameObject& object, Rect place, size_t firstLater, bool isLetters) {
        // Letters bear 4 hidden points and 1 under other words; a control bears 8 hidden. More
        // than kPoints can't be written, so words lying on a control are not reported.
        const size_t mostHidden = isLetters ? kPoints / 6 : kPoints / 3, mostWritten = isLetters ? 1 : kPoints;
        const Rest rest = WhatIsLeftOf(object, place, firstLater, isLetters);
        if (rest.IsGone()) return false;
        // A popup is expected to cover things, so no overlap is reported, but the caller goes on
        // with its other checks.
        if (IsBehindPopup(firstLater)) return true;
        // Find asks whether the covered object is exempt; this asks the same of the one that lies
        // over it, so a MeantSo on either side is enough.
        const auto isMeant = [](const GameObject* other) { return other && IsExempt(other, PictureFault::Overlap); };
        if (rest.hidden.count() > mostHidden && !isMeant(rest.cover))
            Find(object, PictureFault::Overlap, "{} lies on it", rest.cover ? rest.cover->Path() : "something");
        if (rest.written.count() > mostWritten && !isMeant(rest.writer))
            Find(object, PictureFault::Overlap, "the words of {} lie on it",
                 rest.writer ? rest.writer->Path() : "something");
        return true;
    }

    /// Something that takes all touches has come over it, and may still be fading in.
    bool IsBehindPopup(size_t firstLater) const {
        const Rect screen{0, 0, Draw::ScreenSize().x, Draw::ScreenSize().y};
        // Drawn later and catching touches is not enough. A layout must have both veil and frame;
        // any other widget must fill the whole screen, which holds when cutting its place to the
        // screen gives the screen again.
        return std::ranges::any_of(_seen.sights, [&](const Sightings::Sight& sight) {
            const Widget* widget = As<Widget>(sight);
            if (!widget || !widget->catchesTouch || sight.firstCommand < firstLater) return false;
            const AutoLayout* layout = As<AutoLayout>(sight);
            return layout ? layout->hasVeil && layout->hasFrame : Intersection(sight.place, screen) == screen;
        });
    }

    /// `visible` is what clipping has left of it.
    void LookAtScreenEdge(const GameObject& object, Rect place, Rect visible) {
        // Two things must hold at an edge: the place goes beyond it by more than kReach, and the
        // visible part gets as far as the edge. On a screen 1280 wide, a place from 1200 to 1300
        // is reported if it is visible up to 1280. If a scroll view clips it at 1250, it is not,
        // since the view cut it and not the screen.
        const Vector2 screen = Draw::ScreenSize();
        const bool isCutThere = (place.x < -kReach && visible.x <= 0) || (place.y < -kReach && visible.y <= 0) ||
                                (place.x + place.width > screen.x + kReach && visible.x + visible.width >= screen.x) ||
                                (place.y + place.height > screen.y + kReach && visible.y + visible.height >= screen.y);
        if (isCutThere) Find(object, PictureFault::OffScreen, "it reaches beyond the screen");
    }

    /// Empty when nothing of them was drawn.
    Rect VisiblePartOf(const Sightings::Words& words) const {
        if (words.command >= _seen.sights[words.sight].endCommand) return {};
        const detail::Box& box = _commands[words.command].bounds;
        return {float(box.left), float(box.top), float(box.Width()), float(box.Height())};
    }

    static bool IsCut(const Sightings::Words& words) {
        constexpr float kInkMargin = 5;  // at both sides together: 1.5 each, and the rest of a pixel
        // Positive where the words are larger than their box. With an edge of 1 and a size of 20,
        // they may be 7 too wide and 10 too high before they count as cut.
        const Vector2 over = words.size - words.box;
        const bool isOver =
            words.fit != Fit::None && (over.x > 2 * words.style.edge + kInkMargin || over.y > words.style.size / 2);
        // A box within 1 of the words' own width was sized to them and would grow along with them,
        // so only the present words must fit. Any other box must also hold the widest state of a
        // countdown.
        const bool isMadeForIt = std::abs(Text::Measure(words.text, words.style).x - words.box.x) < 1;
        const std::string longest = isMadeForIt ? words.text : AtItsWidest(words.text);
        return isOver || Text::IsCut(longest, words.style, words.box, words.fit);
    }

    // The order matters: blank and turned words are skipped, words without room end the look, and
    // the screen edge is checked before words that are mostly clipped or hidden are given up. What
    // follows is asked only of words that a player can see.
    void LookAtWords(const Sightings::Words& words) {
        const Sightings::Sight& sight = _seen.sights[words.sight];
        const GameObject& object = ObjectOf(words.sight);
        const Rect visible = VisiblePartOf(words);
        if (words.text.find_first_not_of(' ') == words.text.npos || sight.isTurned) return;
        // Negated as a whole, so that a size that is not a number counts as no room, too.
        if (!(words.box.x > 0 && words.box.y > 0) && words.fit != Fit::None)
            return Find(object, PictureFault::NoPlace, "its words have no room");
        LookAtScreenEdge(object, words.ink, visible);
        const bool isWhole = visible.height > words.ink.height / 2 && visible.width > words.ink.width / 2;
        if (!isWhole || !LookAtPlace(object, visible, words.command + 1, true)) return;

        if (const GameObject* icon = IconThatTouches(words); icon && !IsBehindPopup(words.command + 1))
            Find(object, PictureFault::Overlap, "{} touches \"{}\"", icon->Path(), words.text);
        if (IsRaw(words.text)) Find(object, PictureFault::RawText, "\"{}\" is no text for a player", words.text);
        if (IsNameOf(*sight.component, words.text))
            Find(object, PictureFault::NameAsCaption, "\"{}\" is the name of an object, not a text of the game",
                 words.text);
        if (IsCut(words))
            Find(object, PictureFault::Cut, "\"{}\" has no room in {:.0f} x {:.0f}", words.text, words.box.x,
                 words.box.y);
        // Colours mixed during a fade or under a popup's veil would give a false ratio, so both
        // are left out. So are letters with an edge of 1 or more.
        if (words.style.edge < 1 && ContrastOf(words) < kLeastContrast && !IsFading(object) &&
            !IsBehindPopup(words.command + 1))
            Find(object, PictureFault::Contrast, "\"{}\" can hardly be told from its ground", words.text);
    }

    /// An icon that stands beside the letters, not behind them, and touches them. Null for none.
    const GameObject* IconThatTouches(const Sightings::Words& words) const {
        const Rect ink = words.ink;
        for (const Sightings::Sight& sight : _seen.sights) {
            const Image* icon = As<Image>(sight);
            const Rect place = sight.place;
            // The icon must be an unturned sibling that drew something, which makes its first
            // command valid below. It must also be small, and the middle of the ink must lie at
            // least half an icon's width from the icon's middle; nearer than that, it stands
            // behind the letters.
            if (!icon || icon->Object().Parent() != ObjectOf(words.sight).Parent() || sight.isTurned ||
                sight.firstCommand == sight.endCommand || place.width > kWidestIcon * Screen::PixelsPerUnit() ||
                std::abs(place.Center().x - ink.Center().x) < place.width / 2)
                continue;
            const float gap = kLeastGap * Screen::PixelsPerUnit();
            // A column just outside the ink, on the icon's side. At 2 pixels per unit the gap is
            // 3, so for ink that begins at x = 100 and an icon to its left, the points lie at x =
            // 97. They are tested by alpha, so the clear margin of a picture doesn't count as
            // touching.
            const float x = place.Center().x < ink.Center().x ? ink.x - gap : ink.x + ink.width + gap;
            for (int i = 0; i < kAcross; ++i) {
                const Vector2 beside{x, ink.y + ink.height * (float(i) + 0.5f) / kAcross};
                if (AlphaAt(_commands[sight.firstCommand], beside) >= kSolid) return &icon->Object();
            }
        }
        return nullptr;
    }

    /// Its ground comes or goes with it.
    static bool IsFading(const GameObject& object) {
        const Ref<CanvasGroup> group = object.GetComponentInParent<CanvasGroup>();
        return group && group->alpha < 1;
    }

    /// Between the letters and the pixels above and below them.
    float ContrastOf(const Sightings::Words& words) const {
        // Takes up to 16 samples, 2 pixels above the ink and 1 below it, and leaves out those
        // beyond the screen. The letters' own luminance comes from their style, not from the
        // pixels.
        std::vector<float> ground;
        for (int i = 0; i < kAcross; ++i) {
            for (const float y : {words.ink.y - 2, words.ink.y + words.ink.height + 1}) {
                const auto x = int32_t(words.ink.x + words.ink.width * (float(i) + 0.5f) / kAcross);
                if (x < 0 || y < 0 || x >= _pixels.width || y >= float(_pixels.height)) continue;
                ground.push_back(Luminance(_pixels.At(x, int32_t(y))));
            }
        }
        // Nothing to compare with. The caller reports only what is below this limit, so the limit
        // itself means no fault.
        if (ground.empty()) return kLeastContrast;
        // The median, so that a few odd pixels, such as a line in the background, don't decide. Of
        // 16 samples it is the one at index 8 in sorted order.
        std::ranges::nth_element(ground, ground.begin() + ptrdiff_t(ground.size() / 2));
        const float behind = ground[ground.size() / 2], letters = Luminance(words.style.color);
        // Lighter over darker, so it is at least 1 either way round; the 0.05 keeps black from
        // dividing by zero. White letters on a ground of 0.5 give 1.05 / 0.55 = 1.9, which just
        // passes.
        return (std::max(behind, letters) + 0.05f) / (std::min(behind, letters) + 0.05f);
    }

    static bool IsNameOf(Component& component, std::string_view words) {
        if (!AutoLayout::captionSource) return false;
        const auto isIt = [&](const std::string& name) {
            // The words must be what CaptionFor makes of the name, and the source must have no
            // text for that name. A name for which the source has a text is a proper caption.
            return CaptionFor(name) == words && AutoLayout::captionSource(name).empty();
        };
        const GameObject& object = component.Object();
        // A button with a caption of its own is left alone; layouts and trimmings are compared
        // with the classes of their components and with the names of all active objects below.
        if (const Button* button = component.As<Button>()) return button->caption.empty() && isIt(object.name);
        if (!component.As<AutoLayout>() && !component.As<LayoutTrimming>()) return false;
        for (const auto& other : object.OwnedComponents()) {
            if (isIt(std::string(other->Class().Name()))) return true;
        }
        return IsNameBelow(object, isIt);
    }

    static bool IsNameBelow(const GameObject& object, const auto& isIt) {
        return isIt(object.name) || std::ranges::any_of(object.OwnedChildren(), [&](const auto& child) {
                   return child->IsActive() && IsNameBelow(*child, isIt);
               });
    }

    void LookAtControl(size_t index) {
        const Sightings::Sight& sight = _seen.sights[index];
        const GameObject& object = ObjectOf(index);
        const Rect visible = Intersection(sight.place, sight.clip);
        if (sight.firstCommand == sight.endCommand || sight.isTurned) return;
        LookAtScreenEdge(object, sight.place, visible);
        // A control scrolled half out of sight is not judged further, since scrolling can bring it
        // back.
        if (visible.width < sight.place.width / 2 || visible.height < sight.place.height / 2) return;
        if (!LookAtPlace(object, visible, sight.endCommand, false)) return LookForTouchThrough(index, visible);
        // With 24 points, 7 taken ones leave 0.71 and pass, while 8 leave 0.67 and are reported.
        if (ShareThatAFingerFinds(index) < 0.7f && !IsBehindPopup(sight.endCommand))
            Find(object, PictureFault::SmallTarget, "a finger can hardly hit its {:.0f} x {:.0f}", object.Size().x,
                 object.Size().y);
    }

    /// For a control that can't be seen any more: what covers the screen must take its touches, too.
    void LookForTouchThrough(size_t index, Rect place) {
        const GameObject& object = ObjectOf(index);
        const Vector2 middle = place.Center(), screen = Draw::ScreenSize();
        // Input counts y from the bottom and drawing from the top: on a screen 720 high, y = 100
        // becomes 620. If another object is in front there, the touch doesn't get through.
        if (Input::FrontAt({middle.x, screen.y - middle.y}).Get() != &object) return;
        for (size_t i = _seen.sights[index].endCommand; i < _commands.size(); ++i) {
            const detail::Box& box = _commands[i].bounds;
            // A cover is as high as the screen and at least half as wide, and at the control's
            // middle it must be all but opaque.
            const bool isCover = float(box.Height()) >= screen.y && float(box.Width()) >= screen.x / 2;
            if (!isCover || AlphaAt(_commands[i], middle) < kOpaque) continue;
            const GameObject* cover = DrawerOf(i);
            if (cover && !IsExempt(cover, PictureFault::TouchThrough))
                return Find(object, PictureFault::TouchThrough, "{} hides it, and lets touches through", cover->Path());
        }
    }

    /// Of the least place that a finger needs, how much is left by the controls that are drawn later.
    float ShareThatAFingerFinds(size_t index) const {
        // The control's own size doesn't count: a tiny button with free space around it has a
        // share of 1. What counts is a square around its middle and how much of it later controls
        // take.
        const float side = kLeastTouch * Screen::PixelsPerUnit();
        const Vector2 middle = _seen.sights[index].place.Center();
        const Rect needed{middle.x - side / 2, middle.y - side / 2, side, side};
        Points taken;
        for (size_t i = index + 1; i < _seen.sights.size(); ++i) {
            const Control* other = As<Control>(_seen.sights[i]);
            const Rect visible = Intersection(_seen.sights[i].place, _seen.sights[i].clip);
            if (!other || other->Object().IsWithin(ObjectOf(index)) || !Overlaps(visible, needed)) continue;
            for (int point = 0; point < kPoints; ++point) {
                // Collected as a set of points, so a spot under two controls is taken once.
                if (visible.Contains(PointIn(needed, point))) taken.set(size_t(point));
            }
        }
        return 1 - float(taken.count()) / kPoints;
    }

    void LookAtScroller(size_t index) {
        const Sightings::Sight& sight = _seen.sights[index];
        const auto& view = *sight.component->As<ScrollView>();
        const GameObject& object = ObjectOf(index);
        const bool isWithinOther = object.Parent() && object.Parent()->GetComponentInParent<ScrollView>();
        // Passes over views within another, those that can't be dragged, and those whose content
        // ends less than a pixel away in both directions.
        if (isWithinOther || !view.isDraggable || std::max(view.End().x, view.End().y) < 1) return;
        const Rect visible = Intersection(sight.place, sight.clip);
        if (visible.IsEmpty() || WhatIsLeftOf(object, visible, sight.endCommand).IsGone()) return;
        if (_scroller) Find(object, PictureFault::Scrollers, "it scrolls, and so does {}", _scroller->Path());
        // Kept from one call to the next, so a later scroller is reported together with the one
        // before it. An exempt one is not kept, so that it brings no finding upon others.
        if (!IsExempt(&object, PictureFault::Scrollers)) _scroller = &object;
    }

    /// For what draws nothing.
    void LookBelow(const GameObject& parent, bool isByHand) {
        for (const auto& child : parent.OwnedChildren()) {
            const Ref<CanvasGroup> group = child->GetComponent<CanvasGroup>();
            const Ref<Staging> staging = child->GetComponent<Staging>();
            if (!child->IsActive() || (group && group->alpha <= 0)) continue;
            const Ref<AutoLayout> layout = child->GetComponent<AutoLayout>();
            const bool isItsByHand = layout ? !layout->arranges : isByHand;
            // Folded objects are not searched further. They are a fault only where the parent's
            // side leaves placing to hand; under a layout that arranges, folding is no fault.
            if (staging && staging->isFolded) {
                if (isByHand && child->GetComponent<Widget>())
                    Find(*child, PictureFault::NoPlace, "it has no place: write at = x y width height, or hide it");
                continue;
            }
            LookAtStage(*child);
            LookBelow(*child, isItsByHand);
        }
    }

    void LookAtStage(const GameObject& object) {
        const Ref<HasLayoutRole> role = object.GetComponent<HasLayoutRole>();
        if (role && role->RoleInLayout() == LayoutRole::Stage && object.GetComponentsInChildren<Drawable>().empty())
            Find(object, PictureFault::EmptyStage, "no model stands on it");
    }

    // Borrowed, like the commands below: a Look must not outlive the sightings or the frame it was
    // made from.
    const Sightings& _seen;
    const std::optional<PictureFault> _only;
    std::span<const Drawn> _commands;
    std::vector<bool> _isText;  // by command
    // Filled only when all kinds are asked for.
    Pixels _pixels;
    const GameObject* _scroller = nullptr;
    std::vector<std::string> _findings;
};

}  // namespace

std::vector<std::string> Inspection::Findings(std::optional<PictureFault> only) const {
    return Look(_seen, only).Findings();
}
