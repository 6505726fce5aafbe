#pragma once

#include "engine/Component.h"

class Animator;
class CompGUIStateGroup;
class DataCharacter;
class DataEvolutionSet;
class Image;
class Label;

/// A dragon line as a playing card. A template may leave out any of its parts.
class DragonSummonCard : public Component {
public:
    Ref<Label> getText;  // its screen may write here

    /// The number of its line.
    int32_t ItemID() const { return itemId; }
    /// Default or Picked.
    void SetSelected(bool isPicked);

protected:
    /// False when the player's data has no such line.
    bool ShowLine(int32_t lineNumber, std::string_view rarity);
    /// For the player to choose: without what only a draw has.
    void ShowChoice(int32_t lineNumber, std::string_view rarity);
    const DataEvolutionSet* Line() const;

    Ref<GameObject> multipleGroup;  // the cards behind it
    Ref<GameObject> back, getCntGroup, valueGroupObj, chancePlate;
    Ref<Label> nameText;  // where a draw would count its copies
    Ref<Label> chanceText, awakenText;
    Ref<Image> tagImage;
    Ref<CompGUIStateGroup> summonStateGroup;
    Ref<CompGUIStateGroup> rarityStateGroup;
    int32_t itemId = 0;

private:
    void ShowNeed(const DataEvolutionSet& line);

    Ref<Image> charIconImage, starImage, atrributeIcon, classIcon;
    Ref<Label> currCntText, needCntText, awakenStonText;
    Ref<Image> nextStar;                      // what copies pay for: this,
    Ref<Label> nextAwakenText;                // or this
    Ref<CompGUIStateGroup> awakenStateGroup;  // Basic, MaxAwaken; a choice that he lacks: New

    FIELDS(DragonSummonCard, getText, multipleGroup, back, getCntGroup, valueGroupObj, chancePlate, nameText,
           chanceText, awakenText, tagImage, summonStateGroup, itemId, charIconImage, starImage, atrributeIcon,
           classIcon, currCntText, needCntText, awakenStonText, nextStar, nextAwakenText, awakenStateGroup,
           rarityStateGroup);
};

/// A card of the summon: a place of the draw, or a dragon that the player may wish for.
class CompGUIDragonSummon : public DragonSummonCard {
public:
    struct Place {
        bool isReset = false;   // the cards have just been dealt
        bool isSummon = false;  // a draw runs, so it turns no card
        bool isGet = false;     // it has been won
        bool isWish = false;    // the player has wished for it
        int32_t percent = 0, multiple = 1;
    };

    /// For a place of the draw. `funcShake` shakes the window when a legend is dealt.
    void SetUI(int32_t lineNumber, std::string_view rarity, const Place& place, Callback<> funcShake = {});
    /// For a wish. The callback hears the number when the server has taken it.
    void SetUI(int32_t lineNumber, std::string_view rarity, bool isSelectDragon, Callback<int32_t> selectCallBack);

    /// How many dragons a draw brings, as a stack of cards behind this one.
    void OnClickMultiple(int32_t count);
    void StartAnimCardReset();
    void EndAnimCardReset();

    // While the window shows a draw
    /// The reel rests on it, or on another one.
    void SetLit(bool isLit);
    void ShowTaken();
    void TurnToBack();

private:
    Routine OnClick();
    void ShowStack();
    void ShowTag(const DataEvolutionSet& line, bool isWish);

    Ref<Animator> anim, animStack;
    Ref<CompGUIStateGroup> tagStateGroup;  // Wish, New, Evolve, Awaken
    Ref<GameObject> rightGroup;
    bool isMain = false;  // a place of the draw
    int32_t multiple = 1;
    Callback<int32_t> _selectCallBack;

    FIELDS(CompGUIDragonSummon, anim, animStack, tagStateGroup, rightGroup, isMain, multiple);
    ACTIONS(CompGUIDragonSummon, OnClick, EndAnimCardReset);
};

/// A dragon that a ticket offers.
class CompGUIDragonCardSelectTicket : public DragonSummonCard {
public:
    void Set(int32_t lineNumber, std::string_view rarity, Callback<int32_t> selectCallBack);

private:
    void OnClickSelect() { _selectCallBack(itemId); }

    Ref<GameObject> lightGroup;
    Callback<int32_t> _selectCallBack;

    FIELDS(CompGUIDragonCardSelectTicket, lightGroup);
    ACTIONS(CompGUIDragonCardSelectTicket, OnClickSelect);
};
