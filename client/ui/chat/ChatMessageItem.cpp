/*
 * Lays out and shows one chat line at a time in a row that is used again for others, and can tell
 * how high a line would be without showing it. Bind keeps the shared MessageData and works from
 * top to bottom: header, bubble, then summoned dragons, adding up the height that it returns.
 * HeightOf goes through the same Measure and RoomBelow. The taps act on the line bound last, so
 * Bind must come before them. Blocking and reporting wait for answers, so they run on the
 * ChatController with their own copies of the line's values.
 */
#include "client/ui/chat/ChatMessageItem.h"

#include <cmath>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/JsonInText.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ChatCommands.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/ChatPop.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/canvas/Arranger.h"
#include "engine/device/Clipboard.h"
#include "engine/draw/Text.h"
#include "engine/values/Strings.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Stack.h"

COMPONENT(ChatMessageItem);
COMPONENT(ChatNotiSpawnDragon);

using Network::Socket::ChatMessage;
using Network::Socket::NotiType;

namespace {

constexpr float kBelowText = 10, kAroundRank = 5;

void ChatToast(std::string_view stringId) { Toast(Text(stringId), ToastLook::Info, 3); }

// Rounded up, because a label even a fraction too narrow could wrap or lose its last letter. A
// label that the template lacks takes no room.
float WidthOf(const Ref<Label>& label) { return label ? std::ceil(label->WantedSize().x) : 0; }

/// Of a clan member, his clan first. A stray bracket of his could close our own tag.
std::string NameOf(const ChatMessage& message) {
    // Nick and clan name go into a rich text, so "a<b" becomes "a‹b" and can't open a tag there.
    const std::string plainNick = ReplaceAll(message.nick, "<", "‹");
    if (message.clanName.empty()) return plainNick;
    return Format("<color=green>[{0}]</color> {1}", {ReplaceAll(message.clanName, "<", "‹"), plainNick});
}

// Falls back to the id itself when the tables have no such set or the set has no character, so a
// row is never left without a name.
std::string NameOfDragon(const std::string& evolutionSet) {
    const auto* row = Tables().Get<SubTable_EvolutionSet>().Get_Item(evolutionSet);
    return row && row->UnitCharItem() ? row->UnitCharItem()->CharacterName() : evolutionSet;
}

}  // namespace

// How high a line is

ChatMessageItem::Bubble ChatMessageItem::Measure(const MessageData& line, const ChatLane& lane) const {
    // Wants the text's own width for a player's message, the whole room for a notice. With a
    // bubbleMaxWidth of 400 and pads of 20 + 20 the room is 360: a text 100 wide gets a bubble of
    // 140, one 500 wide is wrapped at 360 and gets 400.
    const std::string words = line.content.GetText();
    const TextStyle style = text->Style();
    const float pads = padLeft + padRight, room = std::max(0.f, lane.bubbleMaxWidth - pads);
    const bool isMessage = line.content.notiType == NotiType::None;
    const float wanted = isMessage && adaptiveBubbleWidth ? std::ceil(Text::Measure(words, style).x) : room;
    // The height must be measured with the final width, since that decides where the words wrap. A
    // message whose text is 30 high gets 30 + 12 + 12 + 10 = 64, a notice 54.
    const float width = std::min(wanted, room), height = std::ceil(Text::Measure(words, style, width).y);
    return {{std::min(lane.bubbleMaxWidth, pads + width), height + padTop + padBottom + (isMessage ? kBelowText : 0)},
            {width, height}};
}

float ChatMessageItem::RoomBelow(const MessageData& line) const {
    // The player's own lines have no button to translate, so they need no room for it. Bind shows
    // the button under the same condition; change both together.
    if (line.content.notiType == NotiType::None) return line.isLocal ? 0 : translateRoom;
    return line.content.notiType == NotiType::SpawnDragonResult ? summonRoom : noticeRoom;
}

float ChatMessageItem::HeightOf(const MessageData& line, const ChatLane& lane) const {
    // The same test as in BindHeader. For a player's message the sum equals what Bind returns:
    // with a header of 36, a gap of 4, a bubble of 64 and 60 for the button it is 164 both times.
    const float above = header && lane.headerHeight > 0 ? lane.headerHeight + lane.headerToBubble : 0;
    return above + Measure(line, lane).size.y + RoomBelow(line);
}

// Showing one

float ChatMessageItem::Bind(std::shared_ptr<MessageData> line, const ChatLane& lane) {
    if (line != _line) Hide(chatBlockObj);  // what it offers would hit another player
    _line = std::move(line);
    const ChatMessage& message = _line->content;
    const bool isMessage = message.notiType == NotiType::None;
    Bubble shown = Measure(*_line, lane);
    const float below = RoomBelow(*_line), above = BindHeader(lane), left = LeftOf(shown, lane);
    // A message's bubble grows to hold the translate button, while a notice keeps its bubble and
    // has the room underneath. That is why below is added here for the one and to the height
    // further down for the other.
    if (isMessage) shown.size.y += below;
    ShowText(shown, {left, above});
    Show(translateBtnObj, isMessage && !_line->isLocal);
    Apply(translateState, message.isTranslated ? "On" : "Off");
    Write(time, ChatTime(message.ts).ToString("HH:mm:ss"));
    if (profile) {
        profile->SetData("", Profile{.uid = message.uid,
                                     .currProfileId = message.currProfileId,
                                     .currFrameId = message.currFrameId,
                                     .profileUrl = message.profileUrl,
                                     .country = message.country});
    }
    ArrangeNow(*bubble);
    const float end = above + shown.size.y;
    // For a message, end already contains the room below, so adding it again would leave a gap. A
    // notice with a bubble of 54 and a noticeRoom of 50 comes to 104 without a header. The dragons
    // start at the bubble's end, in line with its text.
    const float height = end + (isMessage ? 0 : below) + ShowDragons({left + padLeft, end, shown.textSize.x, 0});
    // Keeps the y that the row has: where it stands in the list is not decided here, only its
    // width and height.
    SetPlaceInParent(Object(), {0, PlaceInParent(Object()).y, lane.viewportWidth, height});
    return height;
}

/// Notices stand in the middle.
float ChatMessageItem::LeftOf(const Bubble& shown, const ChatLane& lane) const {
    // In a viewport of 600, a notice 300 wide starts at 150. A message of the player's own that is
    // 140 wide, with a right pad of 20, starts at 580 - 140 = 440, plus rightSnapOffset.
    if (_line->content.notiType != NotiType::None) return (lane.viewportWidth - shown.size.x) / 2;
    return lane.alignRight ? lane.Right() - shown.size.x + rightSnapOffset : lane.laneLeftPad;
}

void ChatMessageItem::ShowText(const Bubble& shown, Vector2 corner) {
    text->text = _line->content.GetText();
    SetPlaceInParent(*bubble, {corner.x, corner.y, shown.size.x, shown.size.y});
    SetPlaceInParent(text->Object(), {padLeft, padTop, shown.textSize.x, shown.textSize.y});
}

/// Answers the room that it takes above the bubble.
float ChatMessageItem::BindHeader(const ChatLane& lane) {
    if (!header) return 0;
    Show(header, lane.headerHeight > 0);
    // A lane without a header height hides the header and leaves its labels as they were, so
    // nothing may be read from them then.
    if (lane.headerHeight <= 0) return 0;
    const ChatMessage& message = _line->content;
    Write(nick, NameOf(message));
    Write(statRoad, FormatValue(message.starRoad));
    Write(rank, RankColor::Words(message.rank));
    RankColor::Apply(rank, message.rank);
    Show(rankGround, RankColor::IsPale(message.rank));
    // Has to follow the writing above, because the places are worked out from how wide the new
    // words are.
    PlaceHeader(lane, lane.headerHeight);
    return lane.headerHeight + lane.headerToBubble;
}

/// The name stands next to the badge, and behind it rank and stars.
void ChatMessageItem::PlaceHeader(const ChatLane& lane, float height) {
    const Ref<Stack> stars = statRoadGroup ? statRoadGroup->GetComponent<Stack>() : nullptr;
    const float starsWidth = stars ? std::ceil(stars->WantedSize().x) : 0, rankWidth = WidthOf(rank);
    // The spacing counts only between two parts that are both there; a missing rank or missing
    // stars leave no hole.
    const float pair = starsWidth + rankWidth + (starsWidth > 0 && rankWidth > 0 ? headerSpacing : 0);
    const float wanted = std::max(1.f, headerExtraPaddingH + WidthOf(nick) + pair + headerMinGap);
    const float width = headerFillLane ? std::max(0.f, lane.Right() - lane.laneLeftPad) : wanted;
    const float left = lane.alignRight ? lane.Right() - width + rightSnapOffset : lane.laneLeftPad;
    // The offset moves the header up without changing the height that BindHeader returns, so the
    // bubble stays where it is.
    SetPlaceInParent(*header, {left, -headerOffset, width, height});

    // The name gives way first, while rank and stars keep their full width. In a header 300 wide,
    // with a pair of 80 and a gap of 10, a name that wants 250 gets 210.
    const float nickWidth = std::min(WidthOf(nick), std::max(0.f, width - pair - headerMinGap));
    const auto place = [height](GameObject* part, float x, float partWidth) {
        if (part) SetPlaceInParent(*part, {x, 0, partWidth, height});
    };
    const auto objectOf = [](const Ref<Label>& label) { return label ? &label->Object() : nullptr; };
    const float afterNick = lane.alignRight ? 0 : nickWidth + headerMinGap;
    // Seen from the left, the order is name, rank, stars; on the right side it is stars, rank,
    // name. With rank 30, stars 44, spacing 6 and the 300 from above, the left has the name at 0,
    // rank at 220 and stars at 256, and the right has stars at 0, rank at 50 and the name at 90.
    const float starsAt = lane.alignRight || rankWidth <= 0 ? afterNick : afterNick + rankWidth + headerSpacing;
    const float rankAt = lane.alignRight && starsWidth > 0 ? starsWidth + headerSpacing : afterNick;
    place(objectOf(nick), lane.alignRight ? width - nickWidth : 0, nickWidth);
    place(objectOf(rank), rankAt, rankWidth);
    // The ground sticks out by kAroundRank on both sides: a rank 30 wide at 220 gets a ground from
    // 215 to 255.
    place(rankGround.Get(), rankAt - kAroundRank, rankWidth + 2 * kAroundRank);
    place(statRoadGroup.Get(), starsAt, starsWidth);
}

/// Answers how high their rows are.
float ChatMessageItem::ShowDragons(Rect place) const {
    if (_line->content.notiType != NotiType::SpawnDragonResult || !txtSpawnDragonElementGroup) return 0;
    auto summon = ReadJsonInText<Network::Socket::NotiMessageSpawnDragonResult>(_line->content.notiparams.value_or(""));
    Show(goSpawnDragonValue, summon.value > 1);
    Write(txtSpawnDragonValue, GetSpawnDragonValueColor(summon.value));
    if (summon.result.empty()) return 0;
    Fill(txtSpawnDragonElementGroup, std::move(summon.result),
         [](ChatNotiSpawnDragon& row, const DragonGachaResult& dragon) {
             row.Set(NameOfDragon(dragon.evoSetId), dragon.count);
         });
    // The place comes with a height of 0. The rows must be filled and arranged before the size is
    // read, or the answer would not fit the new number of dragons.
    SetPlaceInParent(txtSpawnDragonElementGroup->Object(), place);
    ArrangeNow(txtSpawnDragonElementGroup->Object());
    return txtSpawnDragonElementGroup->Object().Size().y;
}

std::string_view ChatMessageItem::GetRaritySpawnDragonString(RarityId rarity) {
    return Network::Socket::SummonStringOf(rarity);
}

std::string ChatMessageItem::GetSpawnDragonValueColor(int32_t value) {
    constexpr std::tuple<int32_t, int32_t, std::string_view> kColors[] = {
        {1, 4, "FFFFFF"}, {8, 16, "818DEA"}, {32, 64, "B86CFF"}, {128, 128, "FFC03E"}};
    // A power of two has a single bit, so 8 & 7 is 0 but 12 & 11 is 8. Testing value > 0 first
    // rules out 0 and keeps value - 1 from overflowing at the lowest number.
    const bool isStep = value > 0 && (value & (value - 1)) == 0;
    for (const auto& [from, to, color] : kColors) {
        // So 16 becomes "X<#818DEA>16</color>". What is no power of two, such as 12, or lies past
        // the last step, such as 256, is written plainly, without X and colour.
        if (isStep && value >= from && value <= to) return Format("X<#{0}>{1}</color>", {color, value});
    }
    return FormatValue(value);
}

void ChatNotiSpawnDragon::Set(std::string name, int32_t count) {
    txtDragonName->text = std::move(name);
    txtValue->text = TimesText(count);
}

// What a tap does

void ChatMessageItem::OnDisable() { Hide(chatBlockObj); }

void ChatMessageItem::OnClick() {
    const Ref<ChatPop> pop = ChatController::Instance()->chatPop;
    // Closes the panel of the line tapped before. It must come before Show: when the same line is
    // tapped twice, that panel is this one, and it would be hidden again.
    if (pop) pop->OnClickMessage(chatBlockObj);
    Object().SetSiblingIndex(INT32_MAX);  // it may stand over the neighbours
    Show(chatBlockObj);
    PlacePanel();
}

/// Above its line, or below where the list's edge would cut it.
void ChatMessageItem::PlacePanel() {
    const auto list = Object().GetComponentInParent<ScrollView>();
    if (!list) return;
    // Remembered once, before the first shift. Every later call starts from this place, so that
    // shifts don't add up from tap to tap.
    if (!_panelPlace) _panelPlace = chatBlockObj->LocalPosition();
    chatBlockObj->SetLocalPosition(*_panelPlace);
    const Rect edge = Canvas::RectOf(list->Object()), panel = Canvas::RectOf(*chatBlockObj);
    if (panel.y + panel.height <= edge.y + edge.height) return;
    const Rect line = Canvas::RectOf(*bubble);
    // Moves the panel up until its lower edge meets the bubble's upper one. If the panel ends at
    // 900 and the bubble begins at 700, it goes up by 200.
    chatBlockObj->SetLocalPosition(*_panelPlace - Vector3{0, panel.y + panel.height - line.y, 0});
}

// The row may have another line, or be gone, before these have ended.

static Routine CR_Block(int64_t uid, std::string nick, std::string said) {
    if (!co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_Popup_Chat_BlockConfirm, nick)})) co_return;
    if (!co_await Ask<PacketEnum::ChatBlock>({.targetUid = uid, .msg = said})) co_return;
    // Looked up after the waiting, not before, so that no reference into the player's data is held
    // while the routine sleeps.
    std::vector<int64_t>& blocked = ChangePlayerData().profile.chatBlockedList;
    // A player who is on the list already is not entered twice, and there is no second toast.
    if (std::ranges::count(blocked, uid) > 0) co_return;
    blocked.push_back(uid);
    ChatToast(StringId::Str_UI_ToastMsgChat_BlockComplete);
}

static Routine CR_Report(int64_t uid, std::string said) {
    if (!co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_Popup_Chat_ReportConfirm)})) co_return;
    if (co_await Ask<PacketEnum::ChatReport>({.targetUid = uid, .msg = said}))
        ChatToast(StringId::Str_UI_ToastMsgChat_ReportComplete);
}

void ChatMessageItem::OnClickBlock() {
    Hide(chatBlockObj);
    const ChatMessage& line = _line->content;
    // Started on the controller, not on this row, so that the routine doesn't depend on a row that
    // may be switched off when the list scrolls.
    ChatController::Instance()->StartRoutine(CR_Block(line.uid, line.nick, line.text));
}

void ChatMessageItem::OnClickReport() {
    Hide(chatBlockObj);
    ChatController::Instance()->StartRoutine(CR_Report(_line->content.uid, _line->content.text));
}

void ChatMessageItem::OnClickCopy() {
    Hide(chatBlockObj);
    // Takes the text as it was written, even while the bubble shows what GetText gives for a
    // translated line.
    Clipboard::SetText(_line->content.text);
    ChatToast(StringId::Str_ToastMsgChat_CopyMessage);
}

void ChatMessageItem::OnClickTranslate() {
    const Ref<ChatController> chat = ChatController::Instance();
    ChatMessage& message = _line->content;
    message.isTranslated = !message.isTranslated;
    // Asks for a translation only while there is none; switching back and forth later uses the
    // stored one. The flag sits in the shared line, not in the row, so it outlasts the row's next
    // Bind.
    if (message.isTranslated && !message.translateText) chat->Translate(_line);
    // Another text may need another height, so the list's visible rows are all refreshed, not just
    // this one.
    if (chat->chatPop) chat->chatPop->RefreshChatVisible();
}
