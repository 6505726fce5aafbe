/*
 * Measures children and lays them out in a row, a column or a grid. Arrange drives it: it first
 * fits the object to its content unless a ScrollView is beside it, then places the children, and
 * last notes the fingerprint by which HasChanged tells whether to do it again. Measuring and
 * placing both ask WishOf, which goes down into nested stacks, so a parent knows their sizes
 * before they have arranged themselves. Places are reckoned from the upper left corner, and Place
 * turns them into layouts, whose y goes up.
 */
#include "engine/widgets/Stack.h"

#include <algorithm>
#include <bit>

#include "engine/widgets/ScrollView.h"

COMPONENT(Stack);

namespace {

bool TakesPart(const GameObject& child) { return child.IsActive() && !IsGround(child); }

/// What a child asks of its stack.
struct Wish {
    Vector2 size;
    // For a side that may stretch to the room across. The size still holds what the content would
    // like, which counts towards the largest of its line.
    bool fillsWidth = false, fillsHeight = false;
};

/// Where it has no size of its own, a widget says what it would like.
Vector2 SizeByWidgets(const GameObject& child, float width, bool& isByContent) {
    Vector2 wanted;
    for (const auto& component : child.OwnedComponents()) {
        const Widget* widget = component->IsEnabled() ? component->As<Widget>() : nullptr;
        if (!widget) continue;
        isByContent = widget->IsSizedByContent();
        // A widget sized by its content wins over those before it; otherwise the first wish that
        // isn't zero stands.
        if (isByContent) return widget->WantedSize(width);
        if (wanted == Vector2{}) wanted = widget->WantedSize(width);
    }
    return wanted;
}

/// `width` is the room that it may fill, or 0 in a row.
Wish WishOf(const GameObject& child, float width) {
    const Layout& layout = child.GetLayout();
    Wish wish{layout.size, layout.anchors.width > 0 || layout.size.x <= 0,
              layout.anchors.height > 0 || layout.size.y <= 0};
    const Ref<Stack> stack = child.GetComponent<Stack>();
    // Beside a ScrollView the stack may be longer than its object, so what it wants doesn't count
    // here.
    if (stack && stack->IsEnabled() && !child.GetComponent<ScrollView>()) {
        const bool isRow = stack->isRow && stack->columns <= 0;
        const bool fitsWidth = isRow ? stack->fitsContent : stack->fitsAcross;
        const bool fitsHeight = isRow ? stack->fitsAcross : stack->fitsContent;
        const Vector2 wanted = stack->WantedSize(fitsWidth ? 0 : wish.fillsWidth ? width : layout.size.x);
        return {{fitsWidth || wish.fillsWidth ? wanted.x : layout.size.x,
                 fitsHeight || wish.fillsHeight ? wanted.y : layout.size.y},
                wish.fillsWidth && !fitsWidth,
                wish.fillsHeight && !fitsHeight};
    }
    bool isByContent = false;
    const Vector2 wanted = SizeByWidgets(child, width, isByContent);
    if (isByContent) return {wanted, true, true};
    if (wish.fillsWidth) wish.size.x = wanted.x;
    if (wish.fillsHeight) wish.size.y = wanted.y;
    return wish;
}

/// Of the room that is left, before the child.
Vector2 SharesOf(Align align) {
    const int index = int(align);
    // Across it is 0, 0.5 or 1; down it is 0.5 for the first three values and 0 for the others.
    // The value 4 gives {0.5, 0}.
    return {float(index % 3) / 2, index < 3 ? 0.5f : 0};
}

/// Anchors remember that a child fills its room, now that it has a size.
void Place(GameObject& child, Rect place, bool fillsWidth, bool fillsHeight) {
    const Vector2 room = child.Parent()->Size(), pivot = child.GetLayout().pivot;
    const Rect anchors{0, fillsHeight ? 0.f : 1.f, fillsWidth ? 1.f : 0.f, fillsHeight ? 1.f : 0.f};
    // The layout's size is added to what the anchors span: in a room 300 wide, a filling child
    // with a place 280 wide gets -20, and one that doesn't fill gets 280.
    const Vector2 size = place.Size() - room * anchors.Size();
    const Vector2 corner{place.x, room.y - place.y - place.height};
    child.SetLayout({anchors, corner - room * anchors.Corner() + size * pivot, size, pivot});
}

/// Calls `take` with each run of children that holds so many who take part.
void ForEachLine(const GameObject& object, int32_t perLine, auto take) {
    const auto children = object.OwnedChildren();
    for (size_t first = 0, end = 0; first < children.size(); first = end) {
        int32_t count = 0;
        // Children who take no part stay in the run but aren't counted: of a, hidden, b, c with
        // two to a line, the first run is a, hidden, b. The number per line must be above 0, or
        // the loop would never advance.
        for (; end < children.size() && count < perLine; ++end) count += TakesPart(*children[end]);
        if (count > 0) take(children.subspan(first, end - first));
    }
}

Vector2 LargestWish(std::span<const std::unique_ptr<GameObject>> line, float width) {
    Vector2 largest;
    for (const auto& child : line) {
        if (!TakesPart(*child)) continue;
        const Vector2 size = WishOf(*child, width).size;
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }
    return largest;
}

}  // namespace

Borders Stack::Margins() const {
    const Ref<ScrollView> view = GetComponent<ScrollView>();
    const Borders around = view ? view->Margins() : Borders{};
    return {around.left + padding, around.top + padding, around.right + padding, around.bottom + padding};
}

float Stack::ColumnWidth(float width) const {
    if (width <= 0) return 0;
    // Four columns at a width of 320, with margins of 10 and gaps of 8, get (300 - 24) / 4 = 69
    // each.
    return std::max((Margins().Inside({0, 0, width, 0}).width - gap * float(PerLine() - 1)) / float(PerLine()), 1.f);
}

Vector2 Stack::WantedSize(float width) const {
    Vector2 content;
    float gapBefore = 0;
    ForEachLine(Object(), PerLine(), [&](auto line) {
        const Vector2 size = LargestWish(line, RunsRight() ? 0 : ColumnWidth(width));
        const float lead = std::exchange(gapBefore, gap);
        // A grid counts all its columns as broad as the broadest child, even where no line is
        // full: three of 50 with gaps of 8 make 58 * 3 - 8 = 166.
        content = RunsRight() ? Vector2{content.x + lead + size.x, std::max(content.y, size.y)}
                              : Vector2{std::max(content.x, (size.x + gap) * float(PerLine()) - gap),
                                        content.y + lead + size.y};
    });
    // An empty rect inside the margins has a negative size, so subtracting it adds them.
    return content - Margins().Inside({}).Size();
}

void Stack::Arrange() {
    if (!GetComponent<ScrollView>()) FitContent();
    RunsRight() ? ArrangeRow() : ArrangeLines();
    // Taken last, since placing changes the children's sizes, which are part of it.
    _fingerprint = Fingerprint();
}

void Stack::FitContent() {
    const bool fitsWidth = RunsRight() ? fitsContent : fitsAcross, fitsHeight = RunsRight() ? fitsAcross : fitsContent;
    const Vector2 wanted = WantedSize(fitsWidth ? 0 : Object().Size().x);
    const Vector2 missing = wanted - Object().Size();
    Layout layout = Object().GetLayout();
    // The difference is added rather than the size set, since a layout's size is relative to its
    // anchors. Up to 0.01 it passes for rounding.
    if (fitsWidth && std::abs(missing.x) > 0.01f) layout.size.x += missing.x;
    if (fitsHeight && std::abs(missing.y) > 0.01f) layout.size.y += missing.y;
    Object().SetLayout(layout);
}

void Stack::ArrangeRow() {
    const Vector2 size = Object().Size(), shares = SharesOf(align);
    const Rect room = Margins().Inside({0, 0, size.x, size.y});
    const bool scrolls = bool(GetComponent<ScrollView>());
    float x = room.x + (scrolls && !isCentered ? 0 : std::max(size.x - WantedSize().x, 0.f) * shares.x);
    for (const auto& child : Object().OwnedChildren()) {
        if (!TakesPart(*child)) continue;
        const Wish wish = WishOf(*child, 0);
        const float height = wish.fillsHeight ? room.height : wish.size.y;
        // A row of fixed length that doesn't scroll cuts such a child at its end: with 50 left, a
        // wish of 80 becomes 50.
        const bool endsWithRow = wish.fillsWidth && !fitsContent && !scrolls;
        const float width = endsWithRow ? std::max(std::min(wish.size.x, room.x + room.width - x), 0.f) : wish.size.x;
        Place(*child, {x, room.y + (room.height - height) * shares.y, width, height}, false, wish.fillsHeight);
        x += width + gap;
    }
}

void Stack::ArrangeLines() {
    const Vector2 shares = SharesOf(align);
    const Borders margins = Margins();
    const Vector2 room = Object().Size();
    const float column = ColumnWidth(room.x);
    float y = margins.top + (isCentered ? std::max(room.y - WantedSize(room.x).y, 0.f) / 2 : 0);
    ForEachLine(Object(), PerLine(), [&](auto line) {
        const float height = LargestWish(line, column).y;
        // The places that stay empty in this line. A centred line moves by half of what they would
        // take: one of 90 with a gap of 8 gives 49.
        const auto missing =
            float(PerLine() - std::ranges::count_if(line, [](const auto& child) { return TakesPart(*child); }));
        // Lines are still counted from the first; only the side that y is measured from changes.
        const float top = growsUp ? room.y - y - height : y;
        float x = margins.left + (isCentered ? missing * (column + gap) / 2 : 0);
        for (const auto& child : line) {
            if (!TakesPart(*child)) continue;
            const Wish wish = WishOf(*child, column);
            const Vector2 size{wish.fillsWidth ? column : wish.size.x, wish.size.y};
            const Vector2 corner = Vector2{x, top} + (Vector2{column, height} - size) * shares;
            Place(*child, {corner.x, corner.y, size.x, size.y}, wish.fillsWidth, false);
            x += column + gap;
        }
        y += height + gap;
    });
}

/// Of its fields and its children's sizes, which change without a word to the tree.
uint64_t Stack::Fingerprint() const {
    uint64_t print = 0;
    // Multiplying and rotating make the order count, so two children who swap their sizes give
    // another print.
    const auto add = [&](auto... numbers) {
        ((print = std::rotl(print * 0x100000001b3, 7) ^ std::bit_cast<uint32_t>(float(numbers))), ...);
    };
    // The margins stand in for the padding, since those of a ScrollView can change too.
    const Borders margins = Margins();
    add(isRow, columns, isCentered, growsUp, gap, int(align), fitsContent, fitsAcross, margins.left, margins.right,
        margins.bottom);
    for (const auto& child : Object().OwnedChildren()) add(child->GetLayout().size.x, child->GetLayout().size.y);
    return print;
}
