#pragma once

#include "client/net/commands/SummonCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

class Animator;
class CompGUIDragonSummon;
class CompGUIStateGroup;
class CompGUITextAnim;
class Effect;
class Gauge;
class Image;
class Label;
class PopSummonDragon;
class PopSummonDragonShop;

/// The summoning circle: three dragons, of whom the server sends one for gems, each once. A reel shows who comes.
class CompGUIWindow_DragonSummon : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DragonSummon;

    /// After a summon the cards are not dealt anew.
    void SetData(const ResDragonSummonInfo& data, bool isSummon);
    /// Each weight's share of their sum; 0 when there is none.
    static std::vector<double> Probs(const std::vector<int32_t>& weights);
    /// Forward on a ring of `len`.
    static int32_t StepsToTarget(int32_t from, int32_t to, int32_t len) { return to - from + (to < from ? len : 0); }
    /// How long the reel rests on each of so many steps until it stands, growing evenly to fill these seconds.
    static std::vector<float> SlowdownWaits(int32_t steps, float first, float last, float seconds);

    /// The cards have been shuffled.
    void EndAnimCardReset();
    /// Turns the shuffled cards, one after another.
    Routine CoEndReset();

    void Enter(bool isBack) override;
    void ReEnter() override { Enter(false); }
    void Exit() override;
    void BackWindow() override;
    void OnFrame() override;

private:
    static constexpr size_t kPlaces = 3;

    // The list
    bool IsTaken(size_t place) const;
    bool IsBegun() const { return !_data.getList.empty(); }
    void ShowCards(bool isSummon);
    void ShowPrices();
    void SetNumberText(bool runAni);
    void ShowButtons();
    void RemindOfReset() const;
    void OnCallBackSelectDragon(int32_t id);

    // What the player does
    Routine OnClickSummon();
    Routine OnClickReset(bool pass);
    Routine OnClickMultiple();
    Routine OnClickShop();
    void OnClickSelectDragon();
    void OnClickFestivalShopBtn();
    Routine CR_OfferGems();

    // Time
    void CountDown();
    void SetLabel(double secondsLeft);
    void ShowFestival();

    // The reel, and what follows
    void SetOnly(size_t lit);
    Routine CR_Spin(int32_t target);
    Routine CR_Summon(ResDragonSummon answer);
    Routine CR_FlyShards(size_t place);
    Routine CR_Present(size_t place, ResDragonSummon answer);
    Routine CR_Redraw(ResDragonSummonInfo answer);
    void RunShake();

    std::vector<Ref<CompGUIDragonSummon>> dragons;  // by place
    Ref<Gauge> slider;
    Ref<Label> currResetCntText, remainTimeText;
    Ref<Image> clockImg;
    Ref<Animator> timeAnim;
    Ref<Label> resetCostText;
    Ref<GameObject> resetCostObj;
    Ref<Image> summonCostImg;     // of what a redraw costs
    Ref<GameObject> redrawPrice;  // while that is gems
    Ref<Label> summonCostText, multipleText;
    Ref<GameObject> multipleBtnObj;
    Ref<Label> resetText, summonText;
    Ref<CompGUIStateGroup> summonBtnState;  // Summon, Onemore
    Ref<Image> selectDragonImage;
    Ref<PopSummonDragon> selectDragonPop;
    Ref<PopSummonDragonShop> dragonShopPop;
    Ref<GameObject> confettiObj, eventGroupObj;
    Ref<Effect> pointRewardParticle;
    std::vector<Ref<CompGUITextAnim>> cntTextAnim, fragmentTextAnim;  // by place
    Ref<CompGUITextAnim> costTextAnim;
    Ref<Animator> resetAnimator;                 // redraw
    Ref<Animator> btnGroupObj, contentGroupObj;  // Away, Return
    Ref<Animator> shakeObj, fadeInOutObj;        // each plays its first clip

    float _spinInterval = 0.1f, _slowEndInterval = 0.45f;  // real seconds, as those below
    int32_t _extraLapsOnStop = 2;
    float _stopStartTime = 2, _stopLoopTime = 3;

    ResDragonSummonInfo _data;
    int32_t _cost = 0, _resetCost = 0;  // of a summon of one, in gems; of a redraw
    std::vector<size_t> _reel;          // the places that are not taken
    size_t _curIndex = 0;               // of these
    bool _isPlaying = false;            // a summon or a redraw is being shown
    double _nextReset = 0;              // in real time, at the earliest
    RoutineHandle _dueReset;            // a free one, on its way

    FIELDS(CompGUIWindow_DragonSummon, dragons, slider, currResetCntText, remainTimeText, clockImg, timeAnim,
           resetCostText, resetCostObj, summonCostImg, redrawPrice, summonCostText, multipleText, multipleBtnObj,
           resetText, summonText, summonBtnState, selectDragonImage, selectDragonPop, dragonShopPop, confettiObj,
           eventGroupObj, pointRewardParticle, cntTextAnim, fragmentTextAnim, costTextAnim, resetAnimator, btnGroupObj,
           contentGroupObj, shakeObj, fadeInOutObj, _spinInterval, _slowEndInterval, _extraLapsOnStop, _stopStartTime,
           _stopLoopTime);
    ACTIONS(CompGUIWindow_DragonSummon, OnClickSummon, OnClickReset, OnClickMultiple, OnClickShop, OnClickSelectDragon,
            OnClickFestivalShopBtn, CoEndReset);
};
