#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/commands/ChallengeCommands.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/values/DateTime.h"

class Animator;
class Button;
class CompGUI_Item;
class DragonChallengeBulletUI;
class Gauge;
class Image;
class Label;
class QVAnimationUI;
struct SubTableItem_Minigame;

/// The stubborn statue. Each shot may crack it; then it comes back harder. Who has no shot left can buy one that always
/// does. The server decides, and this shows it.
class PopDragonChallenge : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopDragonChallenge;

    void SetData(DragonChallengeInfo data);
    void OnClickReward(int32_t idx);
    void OnEnable() override;

private:
    void FollowEvent();
    const SubTableItem_Minigame* Level(int64_t statueLevel) const;
    void RefreshUI();
    void ShowLevelRewards();
    void ShowOffer();
    Routine UpdateTime();

    Routine CR_BeginAnew();
    void Fire();
    void Buy();
    Routine CR_Attack(bool isCash);
    Routine CR_Claim(int32_t idx);
    Routine CR_Shoot(bool isCash);
    void FireBullet(bool isCash);
    void OnBulletArrive();
    Routine CR_Crack();
    void ShowReward();
    Vector2 MiddleOf(const GameObject& object) const;

    Ref<QVAnimationUI> mySpine;
    Ref<DragonChallengeBulletUI> bulletPrefab;
    Ref<GameObject> bulletParent;  // the layer in which it flies
    Vector2 spawnOffsetFromMy{120, 30}, hitOffsetFromEnemy{-60, 20};
    Ref<Button> fireButton, buyButton;
    Ref<Gauge> progress;
    Ref<Label> progressText, rewardGemText, probText, lvText, bulletBottomText, bulletCntText, costText, timeText;
    std::vector<Ref<CompGUI_Item>> rewardItems;
    std::vector<Ref<Label>> rewardLvText;
    Ref<Image> statueImage;
    Ref<Animator> doTweenAnimation;  // of the statue: Shake, FadeOut and Rise
    std::vector<std::string> statueByLevel;
    Ref<GameObject> endObj, successEffObj;

    DragonChallengeInfo _data;
    std::vector<ItemInfo> _rewardAssets;
    bool _isClear = false;             // the last shot has cracked it
    bool _isRunning = false;           // a shot or a claim is under way
    bool _destroyImmediately = false;  // there is no shot left, but one for sale
    DateTime _endTime;
    RoutineHandle _countdown;

    FIELDS(PopDragonChallenge, mySpine, bulletPrefab, bulletParent, spawnOffsetFromMy, hitOffsetFromEnemy, fireButton,
           buyButton, progress, progressText, rewardGemText, probText, lvText, bulletBottomText, bulletCntText,
           costText, timeText, rewardItems, rewardLvText, statueImage, doTweenAnimation, statueByLevel, endObj,
           successEffObj);
    ACTIONS(PopDragonChallenge, Fire);
};
