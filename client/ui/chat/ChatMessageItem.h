#pragma once

#include "client/ui/chat/MessageData.h"
#include "engine/Component.h"
#include "engine/math/Rect.h"

class CompElementGroup;
class CompGUIStateGroup;
class CompGUIUserProfileItem;
class Label;
enum class RarityId;

/// The room that a list gives to one line, in units from its left edge.
struct ChatLane {
    float viewportWidth = 0, laneLeftPad = 0, laneRightPad = 0, bubbleMaxWidth = 0;
    float headerHeight = 0, headerToBubble = 0;
    bool alignRight = false;  // the player's own

    float Right() const { return viewportWidth - laneRightPad; }
};

/// A row of the chat: a player's message with his badge, a notice, or what somebody has summoned. Its template says
/// which, and the row is given one line after another.
class ChatMessageItem : public Component {
public:
    /// The string of a summon's notice; empty for a rarity that is not announced.
    static std::string_view GetRaritySpawnDragonString(RarityId rarity);
    /// With the colour of the multiplier.
    static std::string GetSpawnDragonValueColor(int32_t value);

    /// Answers how high the row is now.
    float Bind(std::shared_ptr<MessageData> line, const ChatLane& lane);
    /// How high it would be with a line that it doesn't show.
    float HeightOf(const MessageData& line, const ChatLane& lane) const;

    const std::shared_ptr<MessageData>& Line() const { return _line; }

    void OnDisable() override;

private:
    /// A bubble and the text in it.
    struct Bubble {
        Vector2 size, textSize;
    };

    Bubble Measure(const MessageData& line, const ChatLane& lane) const;
    float RoomBelow(const MessageData& line) const;
    float LeftOf(const Bubble& shown, const ChatLane& lane) const;
    void ShowText(const Bubble& shown, Vector2 corner);
    float BindHeader(const ChatLane& lane);
    void PlaceHeader(const ChatLane& lane, float height);
    float ShowDragons(Rect place) const;

    void OnClick();
    void PlacePanel();
    void OnClickBlock();
    void OnClickReport();
    void OnClickCopy();
    void OnClickTranslate();

    Ref<GameObject> header, bubble, rankGround, statRoadGroup, translateBtnObj, chatBlockObj, goSpawnDragonValue;
    Ref<Label> text, nick, rank, statRoad, time, txtSpawnDragonValue;
    Ref<CompGUIUserProfileItem> profile;
    Ref<CompGUIStateGroup> translateState;  // "On" and "Off"
    Ref<CompElementGroup> txtSpawnDragonElementGroup;

    float padLeft = 20, padRight = 20, padTop = 12, padBottom = 12;
    // What lies below the text: the button that translates, and what notices have there.
    float translateRoom = 60, noticeRoom = 50, summonRoom = 100;
    bool adaptiveBubbleWidth = true;  // short texts have narrow bubbles
    bool headerFillLane = false;      // else it is as wide as its content
    float rightSnapOffset = 0, headerSpacing = 0, headerMinGap = 0, headerExtraPaddingH = 0, headerOffset = 0;

    std::shared_ptr<MessageData> _line;

    std::optional<Vector3> _panelPlace;  // as the template has it

    FIELDS(ChatMessageItem, header, bubble, rankGround, statRoadGroup, translateBtnObj, chatBlockObj,
           goSpawnDragonValue, text, nick, rank, statRoad, time, txtSpawnDragonValue, profile, translateState,
           txtSpawnDragonElementGroup, padLeft, padRight, padTop, padBottom, translateRoom, noticeRoom, summonRoom,
           adaptiveBubbleWidth, headerFillLane, rightSnapOffset, headerSpacing, headerMinGap, headerExtraPaddingH,
           headerOffset);
    ACTIONS(ChatMessageItem, OnClick, OnClickBlock, OnClickReport, OnClickCopy, OnClickTranslate);
};

/// A kind of dragon that somebody has summoned.
class ChatNotiSpawnDragon : public Component {
public:
    void Set(std::string name, int32_t count);

private:
    Ref<Label> txtDragonName, txtValue;

    FIELDS(ChatNotiSpawnDragon, txtDragonName, txtValue);
};
