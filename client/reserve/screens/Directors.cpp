/*
 * Plays small shows for points added to a pile, for a level gained and for a new dragon. The
 * pile's show computes its gauge frame by frame from the real clock. The level's badge leaves the
 * timing to a slide director and answers its callbacks, while the dragon's show follows the states
 * of an animator and destroys its own object at the end. The screen sets the values first and then
 * starts the show.
 */
#include "client/reserve/screens/Directors.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/reserve/framework/Gauges.h"
#include "client/reserve/screens/CompGUIStackBonus.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "engine/Effect.h"
#include "engine/values/Format.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIGetStackPointDirector);
COMPONENT(CompGUILevelUpDirector);
COMPONENT(CompGUIGetCharacterDirector);

// Points for a pile

static std::vector<Ref<CompGUIGetStackPointDirector>> enabledStackDirectors;

const std::vector<Ref<CompGUIGetStackPointDirector>>& CompGUIGetStackPointDirector::EnabledList() {
    return enabledStackDirectors;
}

void CompGUIGetStackPointDirector::OnEnable() { enabledStackDirectors.push_back(this); }

void CompGUIGetStackPointDirector::OnDisable() {
    // Also drops entries whose object is gone, so the list doesn't gather empty references.
    std::erase_if(enabledStackDirectors, [this](const auto& it) { return !it || it.Get() == this; });
}

void CompGUIGetStackPointDirector::Play() {
    // A second call starts over; otherwise two routines would pull the same gauge to different
    // heights.
    _playing.Stop();
    _playing = StartRoutine(CR_Play());
}

Routine CompGUIGetStackPointDirector::CR_Play() {
    constexpr int32_t kSteps = 1000;
    const double began = Time::Real();
    addPointText->text = useFormat ? Format(countFormat, {addPoint}) : "+" + PercentText(addPoint, "N0");
    compGUIStackBonus->Set(stackBonusId);
    compGUIStackBonus->Refresh();
    // A duration of 0 skips the loop, and with it the division.
    for (double share = 0; duration > 0 && share < 1; share = (Time::Real() - began) / duration) {
        // The big number is scaled in whole thousandths, multiplied before it is divided to keep
        // the precision. With 200 to start, 40 to add and a share of 0.25, this is 200 + 40 * 250
        // / 1000 = 210.
        ShowAt(startPoint + addPoint * int32_t(std::nearbyint(share * kSteps)) / kSteps);
        co_await NextFrame();
    }
    // The loop ends without showing a share of 1, so the exact total is set here.
    ShowAt(startPoint + addPoint);
}

void CompGUIGetStackPointDirector::ShowAt(const BigInt& value) const {
    compGUIStackBonus->ShowCharge(compGUIStackBonus->GetStackPointRatio(value));
}

// A level's badge

void CompGUILevelUpDirector::OnAwake() {
    // The parts are optional, and each is tested before it is used. Without the slide director,
    // nothing here calls OnUp.
    if (compSlideUpDirector) {
        compSlideUpDirector->onValueChanged.Add(this, [this](float value) {
            if (circleSlider) circleSlider->SetNormalizedValue(value);
        });
        compSlideUpDirector->onUp.Add(this, &CompGUILevelUpDirector::OnUp);
    }
    if (repeatButton && compSlideUpDirector) {
        // Passes on when the button began to repeat, from which the slide director takes its
        // speed-up.
        repeatButton->OnRepeatStarted.Add(
            this, [this] { compSlideUpDirector->SpeedUpStartedTime = repeatButton->RepeatStartedTime(); });
    }
}

void CompGUILevelUpDirector::Set(int32_t level, int32_t expStep) const {
    if (levelText) levelText->text = FormatValue(level);
    // Divided as floats: step 2 of 3 fills 0.667 of the ring, where whole numbers would give 0.
    // maxStep must be above 0.
    if (circleSlider) circleSlider->SetNormalizedValue(float(expStep) / float(maxStep));
}

void CompGUILevelUpDirector::Play(int32_t, int32_t fromExpStep, int32_t toLevel, int32_t) {
    // Kept for OnUp, so the label shows the old level until the ring has filled. It has to be set
    // before the slide starts.
    nextLevel = toLevel;
    if (repeatButton) repeatButton->startRepeatCount = fromExpStep;
    if (compSlideUpDirector) {
        // From step 2, with the default maxStep of 3 and addStep of 1, it hands over 0.667 and
        // 0.333.
        compSlideUpDirector->Play(float(fromExpStep) / float(maxStep), float(addStep) / float(maxStep));
    }
}

void CompGUILevelUpDirector::OnUp() const {
    if (levelUpEffectPoint && !levelUpEffect.empty()) ShowEffect(levelUpEffect, levelUpEffectPoint);
    // Listeners run while the label still shows the old level.
    onLevelUp.Raise();
    if (levelText) levelText->text = FormatValue(nextLevel);
}

// A new dragon

Ref<CompGUIGetCharacterDirector> CompGUIGetCharacterDirector::Create(const DataCharacter& dragon,
                                                                     std::string_view prefabPath) {
    const Ref<GameObject> object = JResources::Instance()->Load(prefabPath);
    const auto director = object ? object->GetComponent<CompGUIGetCharacterDirector>() : nullptr;
    // Null when the prefab can't be loaded or lacks this component, so callers must test the
    // result.
    if (!director) return nullptr;
    Hide(director->charModelContainer);
    director->charId = dragon.characterId;
    const auto* row = Tables().Get<SubTable_Character>().Get_Item(dragon.characterId);
    // The grade's name is also the name of the animator state that CR_StartAnimation plays.
    if (row) director->_rarity = NameOf(row->rarityId);
    return director;
}

Ref<CompGUIGetCharacterDirector> CompGUIGetCharacterDirector::Create(const DataCharacter& dragon) {
    return Create(dragon, ResourceManager::GetPrefabPath_GUIGetCharacterDirector_Prefab());
}

Routine CompGUIGetCharacterDirector::CR_StartAnimation(Callback<> onEnded) {
    skipButton->onClick.Add(this, [this, onEnded] {
        // The flag ends both waits below; the routine then still runs to its end and cleans up.
        _isSkipped = true;
        onEnded();
    });
    const auto* row = Tables().Get<SubTable_Character>().Get_Item(charId);
    if (row) jShow3DPrefab->Init(row->HighModelResourcePath(), {}, Vector3::kOne, "idle");
    animator->Play(_rarity);
    co_await NextFrame();
    // Create hid the container, so the search has to include inactive objects.
    if (const auto model = charModelContainer->GetComponentInChildren<Animator>(Search::AlsoInactive)) {
        while (!_isSkipped && !model->Object().IsActiveInHierarchy()) co_await NextFrame();
        // The model's own animation waits until the model is active in the scene, or until a skip.
        model->Play("GetCharacterDirector");
    }
    while (!_isSkipped && animator->Clip() != "Hide") co_await NextFrame();
    // Told before the object is destroyed, so the listener may still use it. Nothing may touch
    // this component afterwards.
    onEnded();
    Destroy(Object());
}

namespace {

/// Points for a pass. Nothing is shown of them yet.
struct CompGUIGetPassPointDirector : Component {
    void Play() {}

    float startPoint = 0, addPoint = 0, duration = 0.5f;
    bool useFormat = false;
    std::string countFormat = "+{0:n0}";
    Ref<GameObject> compPassIcon;
    Ref<Label> addPointText;
    FIELDS(CompGUIGetPassPointDirector, startPoint, addPoint, duration, useFormat, countFormat, compPassIcon,
           addPointText);
    ACTIONS(CompGUIGetPassPointDirector, Play);
};
COMPONENT(CompGUIGetPassPointDirector);

/// The season pass on its way. Points fly to it.
struct CompGUISeasonPassIcon : Component {
    FIELDS(CompGUISeasonPassIcon);
};
COMPONENT(CompGUISeasonPassIcon);

}  // namespace
