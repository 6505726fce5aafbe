#pragma once

#include "client/battle/control/BattleListener.h"

class ActionItem;
class CompGUIStageResultFail;
class CompGUIStageResultSuccess;

// The panels that say how a stage has ended. Each is a part of its listener, which stands on the controller's object.

class CompBattleUIResultFail : public BattleListener<BattleEventOrder::kField>,
                               public IBattleControllerEvent_OnStageBeginPlay {
public:
    /// The number is not shown.
    virtual void Show(std::string_view message, int32_t failStageNum) = 0;
    virtual void Hide() = 0;

    void OnStageBeginPlay() override { Hide(); }

    FIELDS(CompBattleUIResultFail);
};

class CompBattleUIResultFail_Boss : public CompBattleUIResultFail, public IBattleControllerEvent_OnAwake {
public:
    void Show(std::string_view message, int32_t failStageNum) override;
    void Hide() override;

    void OnBattleAwake() override;
    void OnDestroy() override;

private:
    Ref<CompGUIStageResultFail> _compGUIStageResultFail;

    FIELDS(CompBattleUIResultFail_Boss);
};

class CompBattleUIResultFail_Campaign : public CompBattleUIResultFail_Boss,
                                        public IBattleControllerEvent_OnAppPause,
                                        public IBattleControllerEvent_OnStagePlayBeforeFadeIn {
public:
    void OnAppPause(bool) override { Hide(); }
    void OnStagePlayBeforeFadeIn(bool) override { Hide(); }

    FIELDS(CompBattleUIResultFail_Campaign);
};

class CompBattleUIResultSuccess : public BattleListener<BattleEventOrder::kField>,
                                  public IBattleControllerEvent_OnStageBeginPlay {
public:
    /// The action is not shown.
    virtual void Show(const ActionItem* action) = 0;
    virtual void Hide() = 0;

    void OnStageBeginPlay() override { Hide(); }

    FIELDS(CompBattleUIResultSuccess);
};

class CompBattleUIResultSuccess_Boss : public CompBattleUIResultSuccess, public IBattleControllerEvent_OnAwake {
public:
    void Show(const ActionItem* action) override;
    void Hide() override;

    void OnBattleAwake() override;
    void OnDestroy() override;

private:
    Ref<CompGUIStageResultSuccess> _compGUIStageResultSuccess;

    FIELDS(CompBattleUIResultSuccess_Boss);
};

/// The campaign's controller shows a panel of its own.
class CompBattleUIResultSuccess_Campaign : public CompBattleUIResultSuccess_Boss,
                                           public IBattleControllerEvent_OnAppPause {
public:
    void Show(const ActionItem*) override {}

    void OnAppPause(bool) override { Hide(); }

    FIELDS(CompBattleUIResultSuccess_Campaign);
};
