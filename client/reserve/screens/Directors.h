#pragma once

#include "engine/Component.h"
#include "engine/values/BigInt.h"

class Animator;
class Button;
class CompGUIStackBonus;
class CompSlideUpDirector;
class DataCharacter;
class JGuiCircleSlider;
class JRepeatButton;
class JShow3DPrefab;
class Label;

// Small shows, each placed in a template and directed by the screen that owns it.

/// Points fly onto a pile, and its gauge slides to the new height. In real time.
class CompGUIGetStackPointDirector : public Component {
public:
    /// Those that run.
    static const std::vector<Ref<CompGUIGetStackPointDirector>>& EnabledList();

    std::string stackBonusId;
    BigInt startPoint, addPoint;

    void Play();

    void OnEnable() override;
    void OnDisable() override;

private:
    Routine CR_Play();
    void ShowAt(const BigInt& value) const;

    float duration = 0.5f;  // seconds
    bool useFormat = false;
    std::string countFormat = "+{0:n0}%";
    Ref<CompGUIStackBonus> compGUIStackBonus;
    Ref<Label> addPointText;
    RoutineHandle _playing;

    FIELDS(CompGUIGetStackPointDirector, stackBonusId, duration, useFormat, countFormat, compGUIStackBonus,
           addPointText);
};

/// A level's badge, whose ring fills step by step. Who holds the button makes it faster.
class CompGUILevelUpDirector : public Component {
public:
    Event<> onLevelUp;

    void Set(int32_t level, int32_t expStep) const;
    void Play(int32_t fromLevel, int32_t fromExpStep, int32_t toLevel, int32_t toExpStep);

    void OnAwake() override;

private:
    void OnUp() const;

    Ref<Label> levelText;
    Ref<JRepeatButton> repeatButton;
    Ref<CompSlideUpDirector> compSlideUpDirector;
    Ref<JGuiCircleSlider> circleSlider;
    Ref<GameObject> levelUpEffectPoint;
    std::string levelUpEffect = "level-up";
    int32_t maxStep = 3, addStep = 1;
    int32_t nextLevel = 0;

    FIELDS(CompGUILevelUpDirector, onLevelUp, levelText, repeatButton, compSlideUpDirector, circleSlider,
           levelUpEffectPoint, levelUpEffect, maxStep, addStep);
};

/// A new dragon presents itself, unless the player skips it. It goes when it has ended.
class CompGUIGetCharacterDirector : public Component {
public:
    static Ref<CompGUIGetCharacterDirector> Create(const DataCharacter& dragon, std::string_view prefabPath);
    static Ref<CompGUIGetCharacterDirector> Create(const DataCharacter& dragon);

    /// Its owner starts it. After a skip `onEnded` is told twice.
    Routine CR_StartAnimation(Callback<> onEnded);

private:
    Ref<Animator> animator;  // a state for each grade, then Hide
    Ref<GameObject> charModelContainer;
    Ref<Button> skipButton;
    Ref<JShow3DPrefab> jShow3DPrefab;

    std::string charId, _rarity;
    bool _isSkipped = false;

    FIELDS(CompGUIGetCharacterDirector, animator, charModelContainer, skipButton, jShow3DPrefab);
};
