#pragma once

#include "engine/Component.h"

class CompElementGroup;
class CompGUIStateGroup;
class Image;
class Label;
class PartyMember;
class RawImage;

/// A dragon and what it has done, by its place in the ranking.
class CompGUIDealRankItem : public Component {
public:
    /// The first rank is 1. `share` is of the sum, `bar` of the best; both from 0 to 1.
    void Set(const PartyMember& dragon, int32_t rank, double share, double bar);

private:
    Ref<RawImage> iconImage;
    Ref<Image> dealProgressImage, starImage;
    Ref<Label> dealRatioText, rankText, nameText;
    Ref<GameObject> helperIcon;
    Ref<CompGUIStateGroup> gradeStateGroup;  // by RarityId

    FIELDS(CompGUIDealRankItem, iconImage, dealProgressImage, dealRatioText, starImage, rankText, nameText, helperIcon,
           gradeStateGroup);
};

/// Who has done how much, best first: an element with a CompGUIDealRankItem for each.
void ShowDamage(const Ref<CompElementGroup>& dealGroup, std::vector<std::shared_ptr<PartyMember>> members);

/// After a battle: who of a side has done how much.
class CompGUIPartyMemberDamageRanking : public Component {
public:
    std::vector<std::shared_ptr<PartyMember>> partyMember_List;

    /// With the look "Win" or "Lose", until the player closes it.
    void Show(std::string_view look);
    void Refresh();

private:
    void OnClickClose() { Object().SetActive(false); }

    Ref<CompElementGroup> dealGroup;
    Ref<CompGUIStateGroup> resultState;

    FIELDS(CompGUIPartyMemberDamageRanking, dealGroup, resultState);
    ACTIONS(CompGUIPartyMemberDamageRanking, OnClickClose);
};
