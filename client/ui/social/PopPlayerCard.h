#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/PlayerCardData.h"

class ClanCard;
class CompGUIStateGroup;

/// The card of a player, from which he can be befriended, whispered to, looked at and fought.
class PopPlayerCard : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PlayerCard;
    using InitData = PlayerCardData;

    void Show(const InitData& data);

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowPictures();
    void ShowState();
    void ActiveBattleButton();
    void OnClickSend();
    Routine OnClickRequestFriend();
    Routine OnClickDetail();
    Routine OnClickBattle();

    Ref<InputField> messageInputField;
    Ref<Label> nickText, rankText, starRoadText, friendButtonText, detailButtonText, inputDescText, lastAccessTimeText;
    Ref<RawImage> thumb;
    Ref<Image> frame, contury;
    Ref<GameObject> friendObj, inputObj;
    Ref<CompGUIStateGroup> stateGroup, rankingStateGroup;  // by the name of an eProfileState; "Ranking", "NotRanking"
    Ref<ClanCard> clanCard;
    Ref<Button> battleButton;

    InitData _shown;

    FIELDS(PopPlayerCard, messageInputField, nickText, rankText, starRoadText, friendButtonText, detailButtonText,
           inputDescText, lastAccessTimeText, thumb, frame, contury, friendObj, inputObj, stateGroup, rankingStateGroup,
           clanCard, battleButton);
    ACTIONS(PopPlayerCard, OnClickSend, OnClickRequestFriend, OnClickDetail);
};

/// "3h ago", in the player's language. 0 or less, and a week or more, is long ago.
std::string LastOnlineText(int64_t unixMilliseconds);
