#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/commands/TreasureCommands.h"
#include "client/ui/framework/CompGUIPop.h"

class Animator;
class Button;
class Image;
class Label;

/// A find, in a chest until it is revealed.
class TreasureSummonResultItem : public Component {
public:
    void Init(const DragonTreasureSummonResultDto& result, bool isNew);
    /// Goes on as soon as the find can be seen.
    Routine CR_Play(float speed);
    /// Without a show.
    void Reveal();

    /// Treasures are legendary, all else is rare.
    static RarityId GetRarity(const DragonTreasureSummonResultDto& result);

private:
    void ApplyMainReward(const DragonTreasureSummonResultDto& result);
    void ApplySubReward(const DragonTreasureSummonResultDto& result);

    Ref<GameObject> isNewObj;
    Ref<Image> shell;  // the chest, which already tells what kind of find it holds
    Ref<Image> frame, itemIcon;
    Ref<Label> itemNameText, itemCountText;
    Ref<Image> itemShardIcon;  // of what comes with it
    Ref<Label> itemShardCountText;
    Ref<Animator> animator;

    RarityId rarityId = RarityId::Rare;
    bool _isPlay = false;  // its show has begun

    FIELDS(TreasureSummonResultItem, isNewObj, shell, frame, itemIcon, itemNameText, itemCountText, itemShardIcon,
           itemShardCountText, animator);
};

/// What a hunt has brought, one chest after another.
class CompGUIPopTreasureSummonResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopTreasureSummonResult;

    /// A treasure that is not among `preOwnedTreasureItemIds` is marked as new, once. `onFinished` runs when all are
    /// revealed, `onClose` once, however it closes.
    void Set(std::vector<DragonTreasureSummonResultDto> newResults, std::vector<int32_t> preOwnedTreasureItemIds,
             Callback<> onFinished = {}, Callback<> onClose = {});

    void OnDisable() override;

private:
    using Cards = std::vector<Ref<TreasureSummonResultItem>>;

    bool IsNewTreasure(const DragonTreasureSummonResultDto& result);
    Routine CR_Play();
    Routine CR_Finish();
    /// Shows the rest at once.
    void Skip();

    Ref<GameObject> closeRoot;  // with what closes it
    Ref<Button> skipBtn;
    Ref<Image> night;  // over the land of that hunt
    Ref<Label> title;
    float speed = 1;
    Ref<GameObject> item1Root, item10Root;
    Cards item1, item10;

    Cards _shown;
    std::vector<int32_t> seenTreasureItemIds;
    Callback<> _onFinished, _onClose;
    RoutineHandle _reveal;

    FIELDS(CompGUIPopTreasureSummonResult, closeRoot, skipBtn, night, title, speed, item1Root, item10Root, item1,
           item10);
    ACTIONS(CompGUIPopTreasureSummonResult, Skip);
};
