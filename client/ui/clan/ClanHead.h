#pragma once

#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"

struct ResClanMainInfo;

/// A clan's flag with its symbol.
class ClanEmblem : public Component, public HasLayoutRole {
public:
    void Show(std::string_view flag, std::string_view symbol) const;
    /// Nothing is drawn for a clan that has none.
    void Show(const ClanInfo& clan) const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<Image> flagImg, symbolImg;

    FIELDS(ClanEmblem, flagImg, symbolImg);
};

/// What every card of a clan says. A template may leave out any part.
struct ClanHead {
    void Show(const ClanInfo& clan) const;

    Ref<ClanEmblem> emblem;
    Ref<CompGUIUserProfileItem> leaderBadge;
    Ref<Label> nameText, leaderText, memberCntText, reqStarText, noticeText, joinTypeText, lvText, expText, rankText;
    Ref<Image> joinTypeImage;

    FIELDS(ClanHead, emblem, leaderBadge, nameText, leaderText, memberCntText, reqStarText, noticeText, joinTypeText,
           lvText, expText, rankText, joinTypeImage);
};

/// The keyboard raiser is open only while he types there: the back key would close it first.
void RaiseWhileTyping(const Ref<InputField>& field, int32_t maxByte);
/// The name of a clan, which is written without blanks, wherever it shows some.
void DropBlanksWhileTyping(const Ref<InputField>& field);

/// Who has left a clan enters none for a day, and is told so.
bool MayEnterClan();
/// The clan that the player leads; null when he leads none.
const ClanInfo* ClanThatILead();
/// He is in it from now on.
void EnterClan(const ClanInfo& clan);
/// He enters the clan of the answer, which must have one, with the leader who is named beside it. Answers that clan.
ClanInfo EnterClan(const ResClanMainInfo& answer);
