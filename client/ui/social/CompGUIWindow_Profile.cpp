#include "client/ui/social/CompGUIWindow_Profile.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/social/FacebookService.h"
#include "client/ui/social/PopNameModifier.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

COMPONENT(CompGUIWindow_Profile);
COMPONENT(FrameItem);

namespace {

using Badge = CompGUIUserProfileItem;
using ProfileItem = CompGUIWindow_Profile::ProfileItem;

constexpr int32_t kFirstPicture = 60000, kMostNickBytes = 20, kMostCommentBytes = 140;

/// A picture by its number, or the player's own photo.
void ShowPicture(const Ref<RawImage>& image, int32_t id) {
    if (id != Badge::FACEBOOK_PROFILE) return image->ShowNamed(Badge::GetProfile(id, image->Object()));
    if (MyPlayerData().profile.connectedFacebook && FacebookService::Instance()->SetProfileImg(*image)) return;
    image->ShowNamed(ResourceManager::Get_Sprite(Badge::FACEBOOK_DEFAULT_ICON));
}

/// Those that the player has or can get now: type 0 are pictures, 1 frames.
std::vector<ProfileItem> Listed(int32_t type, int32_t firstId) {
    const std::vector<int32_t>& owned = MyPlayerData().profile.profileList;
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    std::vector<ProfileItem> items;
    for (const auto& row : Tables().Get<SubTable_Profile>()) {
        if (row.type != type || row.id < firstId) continue;
        const bool has = std::ranges::count(owned, row.id) > 0;
        if (!has && (row.limmit == 1 || row.openTime > now)) continue;
        items.push_back({.thumbId = row.id, .has = has, .isThumb = type == 0, .rarityId = row.rarity});
    }
    return items;
}

bool IsInUse(const ProfileItem& item) {
    const Profile& profile = MyPlayerData().profile;
    return item.thumbId == (item.isThumb ? profile.currProfileId : profile.currFrameId);
}

/// "dragon_12" is ("dragon", 12). Without such an end the number is none.
std::pair<std::string_view, std::optional<int32_t>> Split(std::string_view name) {
    const size_t end = name.rfind('_');
    if (end == name.npos) return {name, std::nullopt};
    return {name.substr(0, end), ParseNumber<int32_t>(name.substr(end + 1))};
}

}  // namespace

// A picture in the grid

void FrameItem::SetData(const ProfileItem& data, bool isChosen) {
    const bool isPhoto = data.thumbId == Badge::FACEBOOK_PROFILE;
    Apply(rarityStateGroup, NameOf(data.rarityId));
    Apply(lockStateGroup, data.has ? "Unlocked" : "Locked");
    Apply(selectStateGroup, isChosen ? "Selected" : "Unselected");
    Show(equipObj, IsInUse(data));
    Show(keyObj, isPhoto && !MyPlayerData().profile.connectedFacebook);
    Show(thumbObj, data.isThumb);
    Show(frameObj, !data.isThumb);
    if (data.isThumb)
        ShowPicture(profileImg, data.thumbId);
    else
        Draw(frameImg, Badge::GetFrame(data.thumbId, Object()));
}

// The window

void CompGUIWindow_Profile::Enter(bool) {
    tabType = TabType::None;
    Write(nickNameText, MyPlayerData().profile.nick);
    ShowComments();
    tapGroup->Select_Tab(0);
    JGameServer::Instance()->Send<PacketEnum::RankingPVPCurrentSeasonList>({.playerUid = MyPlayerData().uid});
}

void CompGUIWindow_Profile::Exit() {
    if (const auto battle = CompBattleController::Instance()) battle->Invoke_OnRefrashUIEvent();
}

/// What was chosen on another tab is dropped.
void CompGUIWindow_Profile::OnSelectTab(int32_t index) {
    if (TabType(index) == tabType) return;
    tabType = TabType(index);
    const Profile& profile = MyPlayerData().profile;
    _selectIdx = -1;
    _has = false;
    ShowPictures(profile.currProfileId, profile.currFrameId);
    Hide(btnStateGroup);
    if (tabType == TabType::Push)
        ShowTexts(StringId::Str_UI_ProfilePopup_PushTitle, StringId::Str_UI_ProfilePush_Desc0);
    else
        ShowTextsOf(tabType == TabType::Frame ? profile.currFrameId : profile.currProfileId);
    Refresh();
}

void CompGUIWindow_Profile::Refresh() {
    Show(scrollContent, tabType != TabType::Push);
    Show(pushContent, tabType == TabType::Push);
    if (tabType == TabType::Push) return;
    const auto fill = [this](FrameItem& row, const ProfileItem& item, int32_t index) {
        row.SetData(item, index == _selectIdx);
    };
    Fill(scrollPoolingSimple, tabType == TabType::Frame ? Frames() : Pictures(), fill, {.isFromTop = true});
}

/// The player's own photo first, then those that he has.
std::vector<ProfileItem> CompGUIWindow_Profile::Pictures() const {
    const std::vector<ProfileItem> listed = Listed(0, kFirstPicture);
    std::vector<ProfileItem> items{{.thumbId = Badge::FACEBOOK_PROFILE, .has = true, .isThumb = true}};
    for (const bool has : {true, false})
        std::ranges::copy_if(listed, std::back_inserter(items), [=](const ProfileItem& one) { return one.has == has; });
    return items;
}

std::vector<ProfileItem> CompGUIWindow_Profile::Frames() const { return Listed(1, Badge::DEFAULT_FRAME); }

/// And remembers them as what saving would send.
void CompGUIWindow_Profile::ShowPictures(int32_t thumb, int32_t frame) {
    _thumbId = thumb;
    _frameId = frame;
    ShowPicture(profileImg, thumb);
    Draw(frameImg, Badge::GetFrame(frame, Object()));
}

void CompGUIWindow_Profile::ShowTexts(std::string_view name, std::string_view description) {
    Write(nameText, Text(name));
    Write(descText, Text(description));
}

/// The player's photo is no item.
void CompGUIWindow_Profile::ShowTextsOf(int32_t id) {
    const SubTableItem_Item* texts = Tables().Get<SubTable_Item>().Get_Item(id);
    if (texts) return ShowTexts(texts->name, texts->desc);
    ShowTexts(StringId::Str_Caption_OwnPhoto, StringId::Str_Table_ForYourProfile);
}

void CompGUIWindow_Profile::ShowComments() {
    const Profile& profile = MyPlayerData().profile;
    const auto show = [](const Ref<Label>& label, const std::string& comment) {
        Write(label, comment.empty() ? Text(StringId::Str_Caption_NoMessage) : comment);
    };
    show(attackText, profile.attackComment);
    show(goldText, profile.goldComment);
    show(eggText, profile.eggComment);
}

void CompGUIWindow_Profile::ShowChanged() { Toast(Text(StringId::Str_Profile_SuccessChange)); }

// Choosing a picture or frame

/// The own photo asks for the account first.
Routine CompGUIWindow_Profile::OnClickItem(Ref<GameObject> row) {
    const ProfileItem item = ItemOf<ProfileItem>(*row);
    const TabType tab = tabType;
    const auto& items = ItemsOf<ProfileItem>(*scrollPoolingSimple);
    const auto place = std::ranges::find(items, item.thumbId, &ProfileItem::thumbId);
    const int32_t index = int32_t(place - items.begin());
    if (item.thumbId == Badge::FACEBOOK_PROFILE && !MyPlayerData().profile.connectedFacebook) {
        const auto isLinked = std::make_shared<std::optional<bool>>();
        FacebookService::Instance()->SetFacebookProfile({}, {this, [=](bool is) { *isLinked = is; }});
        co_await Until([=] { return isLinked->has_value(); });
        if (!**isLinked || tabType != tab) co_return;
    }
    OnClickEvent(index);
}

void CompGUIWindow_Profile::OnClickEvent(int32_t idx) {
    const ProfileItem item = ItemsOf<ProfileItem>(*scrollPoolingSimple).at(size_t(idx));
    _selectIdx = idx;
    _has = item.has;
    ShowPictures(item.isThumb ? item.thumbId : _thumbId, item.isThumb ? _frameId : item.thumbId);
    ShowTextsOf(item.thumbId);
    Show(btnStateGroup, !IsInUse(item));
    Apply(btnStateGroup, item.has ? "Btn_Owned" : "Btn_Unowned");
    scrollPoolingSimple->Refresh();
}

Routine CompGUIWindow_Profile::OnClickSave() {
    const Profile& now = MyPlayerData().profile;
    const int32_t thumb = _thumbId, frame = _frameId;
    if (!_has || (thumb == now.currProfileId && frame == now.currFrameId)) co_return;
    ReqChangeProfile request;
    request.thumb = thumb;
    request.frame = frame;
    if (!co_await Ask<PacketEnum::ChangeProfile>(std::move(request))) co_return;
    Profile& profile = ChangePlayerData().profile;
    if (thumb != 0) profile.currProfileId = thumb;
    if (frame != 0) profile.currFrameId = frame;
    Hide(btnStateGroup);
    scrollPoolingSimple->Refresh();
    ShowChanged();
}

// Name and comments

void CompGUIWindow_Profile::OnClickEdit(profileEditType type) {
    if (JPop::Instance()->IsOpenPopup(PopNameModifier::kPopup)) return;
    const auto pop = ShowPopup<PopNameModifier>();
    if (!pop) return;
    const bool isNick = type == profileEditType::nickName;
    pop->Show(
        {.title = Text(isNick ? StringId::Str_UI_ProfilePopup_NameTitle : StringId::Str_UI_ProfilePopup_PushTitle),
         .description = Text(isNick ? StringId::Str_UI_ProfilePopup_NameDesc : StringId::Str_UI_ProfilePopup_PushDesc),
         .confirm = Text(StringId::Str_Word_Modify),
         .maxByte = isNick ? kMostNickBytes : kMostCommentBytes,
         .allowsMarkup = !isNick,
         .allowsSigns = !isNick},
        {this, [this, type](const std::string& typed) { OnClickChangeNick(type, typed); }});
}

void CompGUIWindow_Profile::OnClickChangeNick(profileEditType type, std::string editText) {
    if (type != profileEditType::nickName) return void(StartRoutine(CR_ChangeComment(type, editText)));
    const int32_t cost = Tables().Get_ConfigInt(ConfigId::NicknameChangeCost);
    const int32_t changes = MyPlayerData().profile.changeNickCnt;
    JPop::Instance()->ShowAlarm(Text(StringId::Str_PopAlarm_ConfirmNickNameModify, editText, cost, changes),
                                {this, [this, editText] { StartRoutine(CR_ChangeNick(editText)); }});
}

Routine CompGUIWindow_Profile::CR_ChangeComment(profileEditType type, std::string content) {
    if (!co_await Ask<PacketEnum::ChangeComment>({.type = int32_t(type), .content = content})) co_return;
    Profile& profile = ChangePlayerData().profile;
    std::string* const comments[] = {&profile.attackComment, &profile.goldComment, &profile.eggComment};
    *comments[int32_t(type) - 1] = content;
    ShowComments();
    ShowChanged();
    JPop::Instance()->ClosePopup(PopNameModifier::kPopup);
}

/// The first change is free.
Routine CompGUIWindow_Profile::CR_ChangeNick(std::string nick) {
    const Profile& now = MyPlayerData().profile;
    const int32_t cost = Tables().Get_ConfigInt(ConfigId::NicknameChangeCost), changes = now.changeNickCnt;
    if (changes > 0 && !MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(AssetId::Asset_Gem, cost)) {
        co_return JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, AssetId::Asset_Gem);
    }
    if (nick == now.nick) co_return Toast(Text(StringId::Str_UI_CannotChangeToSameNickname));
    if (!co_await Ask<PacketEnum::ChangeNick>({.nickName = nick})) co_return;
    Profile& profile = ChangePlayerData().profile;
    profile.nick = nick;
    profile.changeNickCnt = changes + 1;
    Write(nickNameText, nick);
    ShowChanged();
    JPop::Instance()->ClosePopup(PopNameModifier::kPopup);
}

// The pictures that come with a dragon

const SubTableItem_Character* CompGUIWindow_Profile::FindCharacterByThumName(std::string_view name) {
    for (const auto& dragon : Tables().Get<SubTable_Character>()) {
        if (dragon.thumbNailName == name) return &dragon;
    }
    return nullptr;
}

int32_t CompGUIWindow_Profile::GetCommonThumbKey(std::string_view input) {
    const auto [prefix, number] = Split(input);
    if (!number) return 0;
    const auto* dragon = FindCharacterByThumName(Format("Thumb_manage_{0}_{1:D3}", {prefix, *number}));
    return dragon ? dragon->rewardProfileIconId : 0;
}

std::vector<int32_t> CompGUIWindow_Profile::GetThumbKey(std::string_view input) {
    if (input.find("uncommon") == input.npos) return {GetCommonThumbKey(input)};
    const auto [prefix, number] = Split(input);
    std::vector<int32_t> keys;
    const int32_t stages = !number ? 0 : *number <= 2 ? 1 : *number <= 4 ? 2 : 3;
    for (int32_t stage = 1; stage <= stages; ++stage) {
        const auto* dragon = FindCharacterByThumName(Format("Thumb_manage_{0}_{1}", {prefix, stage}));
        if (dragon) keys.push_back(dragon->rewardProfileIconId);
    }
    return keys;
}
