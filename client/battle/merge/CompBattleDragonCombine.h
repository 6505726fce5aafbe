#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/control/BattleListener.h"

class DataEvolutionSet;
class PartyMember;

/// Merges pairs of common dragons on the field, by hand and by itself. Up to the last grade the client decides what
/// comes of them; two of that become a great dragon, which the server draws. The main controller's object has one.
class CompBattleDragonCombine : public BattleListener<BattleEventOrder::kField>,
                                public IBattleControllerEvent_OnCompActorOverlapedByDrag,
                                public IBattleControllerEvent_OnInitFirstStage,
                                public IBattleControllerEvent_OnInitEveryStage,
                                public IBattleControllerEvent_OnAwake {
public:
    /// Some merge is under way.
    static bool IsCombining();

    Event<ActorUid> OnCombinedDragon;  // the controller passes it on

    /// The player has the content, and leaves it on.
    static bool IsAutoCombineWorking();
    void Reset_LastAutoCombineTime();

    void OnCompActorOverlapedByDrag(ActorUid dragged, ActorUid other) override;
    void OnInitFirstStage() override { Reset_LastAutoCombineTime(); }
    void OnInitEveryStage() override { Reset_LastAutoCombineTime(); }
    void OnBattleAwake() override;
    void OnFrame() override;

    static constexpr float COMBINE_DURATION = 0.15f;  // seconds in which the merged dragons vanish

    using Dragons = std::vector<ActorRef>;

    /// Of one grade below the last. The first of them is where the others go, and an odd last one stays.
    Routine CR_CombineCommon(Dragons dragons, float disappearingDuration);

private:
    /// The first two of them.
    Routine CR_CombineUnCommon(Dragons dragons);
    Routine CR_Combine(Dragons dragons, Ref<const DataEvolutionSet> line, bool isNew, float disappearingDuration);

    void AutoCombineRenewal();
    std::string_view FindMostCommon();

    void PlayMergeSound();

    double _lastMergeTime = 0;  // game time
    int32_t _mergesInARow = 0;
    float _autoCombineRemindTime = 0;                         // seconds until the next search
    std::vector<std::shared_ptr<PartyMember>> autoMergeList;  // used again
    Dragons finalCompActors;

    FIELDS(CompBattleDragonCombine);
};
