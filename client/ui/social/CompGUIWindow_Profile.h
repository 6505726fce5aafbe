#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/Screen.h"

class CompGUIStateGroup;
class CompGUITabGroup;
struct SubTableItem_Character;

/// The player as others see him: his name, his picture in its frame, and what he leaves in the nests that he visits.
class CompGUIWindow_Profile : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Profile;
    enum class TabType { Profile, Frame, Push, Length, None = 99 };
    /// The comments are the server's numbers, too.
    enum class profileEditType { nickName, successAtk, successGold, successEgg };

    /// A picture or a frame.
    struct ProfileItem {
        int32_t thumbId = 0;
        bool has = false;
        bool isThumb = false;
        ProfileRarity rarityId = ProfileRarity::None;
    };

    TabType tabType = TabType::None;

    void Enter(bool isBack) override;
    void Exit() override;

    // The pictures that come with a dragon, by the name of its portrait

    static const SubTableItem_Character* FindCharacterByThumName(std::string_view name);
    /// 0 for none.
    static int32_t GetCommonThumbKey(std::string_view input);
    /// Of all stages up to that one.
    static std::vector<int32_t> GetThumbKey(std::string_view input);

private:
    void OnSelectTab(int32_t index);
    void Refresh();
    std::vector<ProfileItem> Pictures() const;
    std::vector<ProfileItem> Frames() const;
    void ShowPictures(int32_t thumb, int32_t frame);
    void ShowTexts(std::string_view name, std::string_view description);
    void ShowTextsOf(int32_t id);
    void ShowComments();

    Routine OnClickItem(Ref<GameObject> row);
    void OnClickEvent(int32_t idx);
    Routine OnClickSave();
    void OnClickEdit(profileEditType type);
    void OnClickChangeNick(profileEditType type, std::string editText);
    Routine CR_ChangeComment(profileEditType type, std::string content);
    Routine CR_ChangeNick(std::string nick);
    void ShowChanged();

    Ref<CompGUITabGroup> tapGroup;
    Ref<Label> nickNameText, nameText, descText;
    Ref<RawImage> profileImg;
    Ref<Image> frameImg;
    Ref<GameObject> scrollContent, pushContent;
    Ref<Label> attackText, goldText, eggText;
    Ref<CompGUIStateGroup> btnStateGroup;  // Btn_Owned, Btn_Unowned
    Ref<CompGUIScrollPooling> scrollPoolingSimple;

    int32_t _selectIdx = -1, _thumbId = 0, _frameId = 0;
    bool _has = false;

    FIELDS(CompGUIWindow_Profile, tapGroup, nickNameText, nameText, descText, profileImg, frameImg, scrollContent,
           pushContent, attackText, goldText, eggText, btnStateGroup, scrollPoolingSimple);
    ACTIONS(CompGUIWindow_Profile, OnSelectTab, OnClickItem, OnClickSave, OnClickEdit);
};
NAMES(CompGUIWindow_Profile::profileEditType, nickName, successAtk, successGold, successEgg);

/// One of them in the grid.
class FrameItem : public Component {
public:
    void SetData(const CompGUIWindow_Profile::ProfileItem& data, bool isChosen);

    Ref<RawImage> profileImg;

private:
    Ref<Image> frameImg;
    Ref<GameObject> equipObj, thumbObj, frameObj;
    Ref<GameObject> keyObj;  // the player's photo is not linked yet
    Ref<CompGUIStateGroup> rarityStateGroup, lockStateGroup, selectStateGroup;

    FIELDS(FrameItem, profileImg, frameImg, equipObj, thumbObj, frameObj, keyObj, rarityStateGroup, lockStateGroup,
           selectStateGroup);
};
