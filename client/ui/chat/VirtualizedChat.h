#pragma once

#include "client/ui/chat/ChatMessageItem.h"
#include "engine/layout/LayoutRole.h"
#include "engine/widgets/HasRows.h"
#include "engine/widgets/ScrollView.h"

/// The lines of the present tab, the newest at the bottom, however many there are: each knows its height, and only
/// those in sight have a row. Who reads the newest line sees the next one come; who reads older ones is left alone.
class VirtualizedChat : public ScrollView, public HasRows, public HasLayoutRole {
public:
    /// Lays out what has come since, and follows it if the player was at the end, or in any case with `force`.
    void AddMessage(bool force);
    /// Measures all anew and goes to the end.
    void Reset();
    void AutoScrollBottom();
    /// Fills all rows again, for who has changed a line.
    void RefreshVisible();
    /// Shows no line until the next AddMessage.
    void Clear();

    bool IsNearBottom() const { return EndOf(1) - PositionOf(1) <= 40; }

    int32_t IndexOf(const GameObject& inRow) const override;
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }
    void Draw(const Pen& pen) override;                          // before a meadow
    void OnAwake() override { Object().keepsRevisions = true; }  // no layout above it needs to hear of its rows
    void OnEnable() override;
    void OnResize() override;
    void OnLateFrame() override;
    void OnDragEnd(const Pointer& pointer) override;

protected:
    double ContentLength(int axis) const override;
    void ShowPosition() override { ShowRows(false); }

private:
    /// Each has an original of its own.
    enum class Kind { System, Left, Right, Notice, Summon };
    struct Row {
        Kind kind;
        Ref<GameObject> object;
        int32_t index = -1;  // below 0: it waits for another line
        std::shared_ptr<MessageData> line;
    };

    static Kind KindOf(const MessageData& line);
    const Ref<ChatMessageItem>& OriginalOf(Kind kind) const;
    ChatLane LaneOf(Kind kind) const;
    float HeightOf(MessageData& line) const;

    void LayOutNewLines();
    void LayOutAll();
    int32_t FirstLineAt(double y) const;
    void ShowRows(bool mustFill);
    void FreeRowsOutside(int32_t first, int32_t end);
    Row& RowFor(int32_t index, const MessageData& line);
    float FillRow(Row& row, const std::shared_ptr<MessageData>& line) const;
    void SnapToBottomImmediate();
    Routine CoAutoScrollBottom();
    Routine CoSmoothScrollToBottom();

    Ref<Label> systemLinePrefab;
    Ref<ChatMessageItem> leftItemPrefab, rightItemPrefab, notiItemPrefab, notiSpawnDragonItemPrefab;

    float paddingTop = 12, paddingBottom = 12, spacing = 8;
    float bubbleMaxWidthRatio = 0.9f;  // of the lane
    // What a lane keeps free beside the lines of others, and beside the player's own.
    float reservedLeftX = 100, reservedRightX = 120, gutterLeft = 12, gutterRight = 12;
    float headerHeightLeft = 26, headerHeightRight = 26, headerToBubbleSpacing = 20;
    float overscan = 200;  // above and below, within which lines have their rows
    bool autoScrollOnNewMessage = true, smoothScrollOnAuto = true;
    float autoScrollDuration = 0.15f;  // real seconds

    std::vector<double> _yStarts;  // of each line, and last that of the next one
    std::vector<Row> _rows;
    float _width = 0;  // for which they are laid out
    bool _hasNewLines = false, _isShowing = false;
    RoutineHandle _autoScroll;

    FIELDS(VirtualizedChat, systemLinePrefab, leftItemPrefab, rightItemPrefab, notiItemPrefab,
           notiSpawnDragonItemPrefab, paddingTop, paddingBottom, spacing, bubbleMaxWidthRatio, reservedLeftX,
           reservedRightX, gutterLeft, gutterRight, headerHeightLeft, headerHeightRight, headerToBubbleSpacing,
           overscan, autoScrollOnNewMessage, smoothScrollOnAuto, autoScrollDuration);
};
