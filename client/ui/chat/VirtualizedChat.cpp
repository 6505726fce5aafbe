/*
 * Keeps the start of each line in _yStarts and gives row objects only to lines in or near the
 * view. New lines are measured and appended by LayOutNewLines; ShowRows then frees rows that went
 * out of sight, reuses them and corrects the starts when a filled row turns out to have another
 * height. _yStarts must hold one entry more than there are lines, or ShowRows does nothing. Laying
 * out only appends, so replaced or removed lines need a Reset.
 */
#include "client/ui/chat/VirtualizedChat.h"

#include <algorithm>
#include <cmath>

#include "client/ui/chat/ChatController.h"
#include "client/ui/framework/Show.h"
#include "engine/canvas/Arranger.h"
#include "engine/draw/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Meadow.h"

COMPONENT(VirtualizedChat, 1000);  // after those who bring it lines

using Network::Socket::NotiType;

namespace {

constexpr float kNarrowestBubble = 100, kSystemMargin = 12, kAroundSystemText = 8;
constexpr int32_t kMostRounds = 4;  // of lines that turn out higher when they are shown

const ChatController::Lines& PresentLines() {
    static const ChatController::Lines kNone;
    const Ref<ChatController> chat = ChatController::Instance();
    return chat ? chat->data() : kNone;
}

}  // namespace

void VirtualizedChat::Draw(const Pen& pen) {
    ScrollView::Draw(pen);
    Meadow::DrawGround(pen);
}

// What a line needs

VirtualizedChat::Kind VirtualizedChat::KindOf(const MessageData& line) {
    if (line.isSystem) return Kind::System;
    switch (line.content.notiType) {
        case NotiType::Message:
        case NotiType::SpawnDragonTry: return Kind::Notice;
        case NotiType::SpawnDragonResult: return Kind::Summon;
        default: return line.isMine ? Kind::Right : Kind::Left;
    }
}

const Ref<ChatMessageItem>& VirtualizedChat::OriginalOf(Kind kind) const {
    switch (kind) {
        // A System line would get the left bubble here, so callers sort it out first.
        case Kind::Notice: return notiItemPrefab;
        case Kind::Summon: return notiSpawnDragonItemPrefab;
        default: return kind == Kind::Right ? rightItemPrefab : leftItemPrefab;
    }
}

ChatLane VirtualizedChat::LaneOf(Kind kind) const {
    const bool isOwn = kind == Kind::Right, isBubble = isOwn || kind == Kind::Left;
    ChatLane lane{.viewportWidth = Object().Size().x,
                  .laneLeftPad = kind == Kind::Left ? reservedLeftX : gutterLeft,
                  .laneRightPad = isOwn ? reservedRightX : gutterRight,
                  .alignRight = isOwn};
    // A room of 500 at a ratio of 0.9 gives 450. A room of 80 gives 72, which is raised to 100,
    // wider than the room itself.
    const float room = std::max(0.f, lane.Right() - lane.laneLeftPad), share = room * bubbleMaxWidthRatio;
    lane.bubbleMaxWidth = share < kNarrowestBubble ? kNarrowestBubble : std::min(room, share);
    if (isBubble) {
        lane.headerHeight = isOwn ? headerHeightRight : headerHeightLeft;
        lane.headerToBubble = headerToBubbleSpacing;
    }
    return lane;
}

float VirtualizedChat::HeightOf(MessageData& line) const {
    // A height counts only for the width it was measured at, so a new width outdates all lines
    // without touching them.
    if (line.cachedHeight >= 0 && line.cachedWidth == _width) return line.cachedHeight;
    const Kind kind = KindOf(line);
    const ChatLane lane = LaneOf(kind);
    line.cachedWidth = _width;
    if (kind != Kind::System) return line.cachedHeight = OriginalOf(kind)->HeightOf(line, lane);
    const float width = lane.bubbleMaxWidth - 2 * kSystemMargin;
    const float height = Text::Measure(line.content.text, systemLinePrefab->Style(), width).y;
    return line.cachedHeight = std::ceil(height + kAroundSystemText);
}

// Where the lines stand

double VirtualizedChat::ContentLength(int axis) const {
    if (axis == 0) return 0;
    // The last entry already includes the spacing after the last line, which is taken off again.
    // Lines of 40 and 30 start at 12 and 60, the next would at 98, and the length is 98 - 8 + 12 =
    // 102.
    return _yStarts.size() < 2 ? paddingTop + paddingBottom : _yStarts.back() - spacing + paddingBottom;
}

void VirtualizedChat::LayOutNewLines() {
    const ChatController::Lines& lines = PresentLines();
    if (_yStarts.empty()) _yStarts.push_back(paddingTop);
    // One less than the number of starts is the number of lines already laid out, so this goes on
    // where it last stopped.
    for (size_t i = _yStarts.size() - 1; i < lines.size(); ++i)
        _yStarts.push_back(_yStarts.back() + HeightOf(*lines[i]) + spacing);
}

void VirtualizedChat::LayOutAll() {
    // The width has to be set before the lines are measured, since HeightOf compares its cache
    // with it.
    _width = Object().Size().x;
    Clear();
    LayOutNewLines();
}

void VirtualizedChat::Clear() {
    _yStarts.clear();
    FreeRowsOutside(0, 0);
}

/// The first whose lower edge is not above that place.
int32_t VirtualizedChat::FirstLineAt(double y) const {
    const auto next = std::ranges::upper_bound(_yStarts, y);
    return std::max(int32_t(next - _yStarts.begin()) - 1, 0);
}

// The rows. Their places count from the first one, so that they are small however long the chat is.

void VirtualizedChat::ShowRows(bool mustFill) {
    const ChatController::Lines& lines = PresentLines();
    // ShowPosition leads here too. A call that comes while rows are being placed is dropped, as it
    // could add to _rows and leave the outer loop with a dangling Row.
    if (!IsRunning() || _isShowing || _yStarts.size() != lines.size() + 1) return;
    _isShowing = true;
    const double top = PositionOf(1), end = top + Object().Size().y + overscan;
    const int32_t first = FirstLineAt(top - overscan);
    int32_t last = first;
    while (last < std::ssize(lines) && _yStarts[size_t(last)] < end) ++last;
    // Freeing comes first, so that rows which scrolled out can serve the lines that scrolled in.
    FreeRowsOutside(first, last);

    // Differences are taken in double and only then narrowed to float, so a long chat doesn't lose
    // precision.
    const double base = _yStarts[size_t(first)];
    Object().SetChildShift({0, float(top - base)});
    bool hasCorrected = false;
    for (int32_t index = first; index < last; ++index) {
        const std::shared_ptr<MessageData>& line = lines[size_t(index)];
        Row& row = RowFor(index, *line);
        // The row shares ownership of its line, so an equal pointer does mean the same line. A
        // freed row holds null and is filled again.
        if (mustFill || row.line != line) {
            const float height = FillRow(row, line);
            hasCorrected |= height != line->cachedHeight;
            line->cachedHeight = height;
        }
        const double start = _yStarts[size_t(index)];
        const Rect place = PlaceInParent(*row.object);
        SetPlaceInParent(*row.object, {place.x, float(start - base), place.width, line->cachedHeight});
        if (hasCorrected) _yStarts[size_t(index) + 1] = start + line->cachedHeight + spacing;
    }
    // The lines below the view have no row to correct them, so their starts are moved with the
    // heights they have cached.
    for (size_t i = size_t(last); hasCorrected && i < lines.size(); ++i)
        _yStarts[i + 1] = _yStarts[i] + HeightOf(*lines[i]) + spacing;
    _isShowing = false;
}

void VirtualizedChat::FreeRowsOutside(int32_t first, int32_t end) {
    for (Row& row : _rows) {
        if (row.index < 0 || (row.index >= first && row.index < end)) continue;
        // The row keeps its object and kind, by which RowFor finds it again for another line.
        row.index = -1;
        row.line = nullptr;
        row.object->SetActive(false);
    }
}

int32_t VirtualizedChat::IndexOf(const GameObject& inRow) const {
    const auto found = std::ranges::find_if(_rows, [&](const Row& row) { return inRow.IsWithin(*row.object); });
    // A freed row answers -1 as well, by its own index.
    return found != _rows.end() ? found->index : -1;
}

VirtualizedChat::Row& VirtualizedChat::RowFor(int32_t index, const MessageData& line) {
    // The row is taken by index without a look at its kind, so Clear must come before other lines
    // take over the same indexes.
    if (const auto same = std::ranges::find(_rows, index, &Row::index); same != _rows.end()) return *same;
    const Kind kind = KindOf(line);
    auto free = std::ranges::find_if(_rows, [&](const Row& row) { return row.index < 0 && row.kind == kind; });
    if (free == _rows.end()) {
        GameObject& original = kind == Kind::System ? systemLinePrefab->Object() : OriginalOf(kind)->Object();
        // Adding a row may move the others in memory, so a Row reference from an earlier call must
        // not be kept.
        free = _rows.insert(_rows.end(), {.kind = kind, .object = Instantiate(original, Object())});
    }
    free->index = index;
    free->object->SetActive(true);
    return *free;
}

float VirtualizedChat::FillRow(Row& row, const std::shared_ptr<MessageData>& line) const {
    row.line = line;
    if (row.kind != Kind::System) return row.object->GetComponent<ChatMessageItem>()->Bind(line, LaneOf(row.kind));
    row.object->GetComponent<Label>()->text = line->content.text;
    const float left = gutterLeft + kSystemMargin, right = gutterRight + kSystemMargin;
    // The height of 0 from the top is provisional: ShowRows sets the real one and keeps x and
    // width.
    SetPlaceInParent(*row.object, {left, 0, _width - left - right, line->cachedHeight});
    return line->cachedHeight;
}

/// Who has read to the end still sees it when a translation makes the last line higher.
void VirtualizedChat::RefreshVisible() {
    // This is asked before the rows are filled, because a higher last line moves the end away.
    const bool isAtEnd = IsNearBottom() && !IsDragged();
    const auto lastHeight = [this] { return _yStarts.size() < 2 ? 0 : _yStarts.back() - *(_yStarts.end() - 2); };
    const double before = lastHeight();
    ShowRows(true);
    if (isAtEnd && lastHeight() != before) SnapToBottomImmediate();
}

// Following the newest line

void VirtualizedChat::Reset() {
    LayOutAll();
    SnapToBottomImmediate();
}

void VirtualizedChat::SnapToBottomImmediate() {
    // Showing the last rows can correct their heights and so move the end. It jumps again until
    // the end stays put, or the rounds are used up.
    for (int32_t round = 0; round < kMostRounds; ++round) {
        const double end = EndOf(1);
        JumpTo(0, end);
        ShowRows(false);
        if (EndOf(1) == end) return;
    }
}

void VirtualizedChat::AddMessage(bool force) {
    // Lines that come meanwhile aren't lost: OnEnable lays out everything.
    if (!IsRunning()) return;
    const bool wasAtEnd = IsNearBottom() || _autoScroll;
    LayOutNewLines();
    // OnLateFrame shows the rows once, however many lines a frame brings.
    _hasNewLines = true;
    if (force || (autoScrollOnNewMessage && !IsDragged() && wasAtEnd)) AutoScrollBottom();
}

/// One that is on its way there takes the next lines along.
void VirtualizedChat::AutoScrollBottom() {
    if (!_autoScroll) _autoScroll = StartRoutine(CoAutoScrollBottom());
}

Routine VirtualizedChat::CoAutoScrollBottom() {
    // Without this wait the routine could end, and clear the handle, before AutoScrollBottom has
    // stored it; no later scroll would then start.
    co_await NextFrame();
    // The new lines count here, so an end more than 40 away is reached by a jump.
    if (smoothScrollOnAuto && IsNearBottom()) co_await CoSmoothScrollToBottom();
    SnapToBottomImmediate();
    _autoScroll = {};
}

Routine VirtualizedChat::CoSmoothScrollToBottom() {
    const double start = PositionOf(1);
    for (float passed = Time::UnscaledDelta(); passed < autoScrollDuration; passed += Time::UnscaledDelta()) {
        const float share = passed / autoScrollDuration;
        // The curve eases in and out: a share of 0.5 gives 0.5, one of 0.25 gives about 0.16. The
        // end is read each frame, so lines that come meanwhile are included. The last bit is left
        // to the snap, and a duration of 0 skips the loop.
        JumpTo(0, start + (3 - 2 * share) * share * share * (EndOf(1) - start));
        co_await NextFrame();
    }
}

void VirtualizedChat::OnEnable() { Reset(); }

void VirtualizedChat::OnResize() {
    // Heights depend on the width alone, so a change of height needs no new layout.
    if (Object().Size().x == _width) return;
    LayOutAll();
    ShowRows(true);
}

void VirtualizedChat::OnLateFrame() {
    ScrollView::OnLateFrame();
    if (std::exchange(_hasNewLines, false)) ShowRows(false);
}

void VirtualizedChat::OnDragEnd(const Pointer& pointer) {
    ScrollView::OnDragEnd(pointer);
    if (IsNearBottom()) SnapToBottomImmediate();
}
