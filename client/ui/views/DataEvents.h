/*
 * Declares one small interface per kind of news, so that a view overrides only what it derives
 * from. Most calls hand over the record concerned, as a pointer to const: the receiver may read it
 * but not change it through that pointer. Calls without an argument say only that something
 * happened, and the receiver has to fetch the state itself. The last group has no functions and
 * serves to tag a type.
 */
#pragma once

// The news that a view can take. It derives from those that it wants, and the listener on its object calls them.

#include <cstdint>
#include <memory>
#include <string_view>

// Declarations are enough here, as the records pass only by pointer or shared_ptr. A view that
// reads one includes its header.
class Asset;
class AssetCountable;
class DataCharacter;
class DataEvolutionSet;
class DataSkill;
class DataTeamPreset;

using SharedAsset = std::shared_ptr<const Asset>;
using SharedCountable = std::shared_ptr<const AssetCountable>;

// The virtual destructor makes each interface polymorphic, so dynamic_cast can find one from
// another base of the same object. The interfaces derive from this without virtual inheritance: a
// view with two of them holds two IDataEvent parts, and its conversion to IDataEvent* is
// ambiguous. Look for the specific interface instead.
struct IDataEvent {
    virtual ~IDataEvent() = default;
};

// clang-format off

// An asset; null for one that the player lacks
struct IDataEventAssetCountable_CountChanged : IDataEvent {
    // The shared pointer lets a receiver hold on to the asset after the call; test it for null
    // before reading.
    virtual void OnAssetCountableChanged(SharedCountable) = 0;
};

// A dragon
struct IDataEventCharacter_CountChanged : IDataEvent { virtual void OnCharCountChanged(const DataCharacter*) = 0; };
struct IDataEventCharacter_LevelChanged : IDataEvent { virtual void OnCharLevelChanged(const DataCharacter*) = 0; };
// OnSkillLevelUp also exists for a line and for a skill, told apart only by the parameter. A view
// that derives from several must override each, and an override of one hides the others in calls
// made through the view's own type. Calls through the interface are not affected.
struct IDataEventCharacter_SkillLevelUp : IDataEvent { virtual void OnSkillLevelUp(const DataCharacter*) = 0; };
// Enabling and disabling are separate interfaces, so a view that shows both states has to derive
// from both.
struct IDataEventCharacter_SkillLevelUpEnabled : IDataEvent {
    virtual void OnSkillLevelUpEnabled(const DataCharacter*) = 0;
};
struct IDataEventCharacter_SkillLevelUpDisabled : IDataEvent {
    virtual void OnSkillLevelUpDisabled(const DataCharacter*) = 0;
};
struct IDataEventCharacter_EvolUpCostAssetInPlayerCountChanged : IDataEvent {
    virtual void OnEvolUpCostAssetInPlayerCountChanged(const DataCharacter*) = 0;
};
struct IDataEventCharacter_ExtractableChanged : IDataEvent {
    virtual void OnExtractableChanged(const DataCharacter*) = 0;
};
struct IDataEventCharacter_StatChanged : IDataEvent { virtual void OnCharStatChanged(const DataCharacter*) = 0; };
struct IDataEventCharacter_EvolutionUp : IDataEvent { virtual void OnCharEvolutionUp(const DataCharacter*) = 0; };

// A dragon line
struct IDataEventEvolutionSet_CharCountChanged : IDataEvent {
    // Shares its name with the event of a single dragon but takes the line, so a view may override
    // both side by side.
    virtual void OnCharCountChanged(const DataEvolutionSet*) = 0;
};
struct IDataEventEvolutionSet_LevelChanged : IDataEvent {
    virtual void OnEvolutionSetLevelChanged(const DataEvolutionSet*) = 0;
};
struct IDataEventEvolutionSet_SkillLevelUp : IDataEvent { virtual void OnSkillLevelUp(const DataEvolutionSet*) = 0; };
struct IDataEventEvolutionSet_SkillLevelChanged : IDataEvent {
    // A skill's own event has this name as well, with a DataSkill.
    virtual void OnSkillLevelChanged(const DataEvolutionSet*) = 0;
};
// Called OnStatChanged here, but OnCharStatChanged for a dragon and OnTeamStatChanged for a team.
struct IDataEventEvolutionSet_StatChanged : IDataEvent { virtual void OnStatChanged(const DataEvolutionSet*) = 0; };
struct IDataEventEvolutionSet_ServantSlotSwapped : IDataEvent {
    virtual void OnServantSlotSwapped(const DataEvolutionSet*) = 0;
};

// A skill
struct IDataEventSkill_LevelUp : IDataEvent { virtual void OnSkillLevelUp(const DataSkill*) = 0; };
struct IDataEventSkill_LevelChanged : IDataEvent { virtual void OnSkillLevelChanged(const DataSkill*) = 0; };
struct IDataEventSkill_EnableLevelUp : IDataEvent { virtual void OnEnableLevelUp(const DataSkill*) = 0; };
struct IDataEventSkill_DisableLevelUp : IDataEvent { virtual void OnDisableLevelUp(const DataSkill*) = 0; };

// A store
struct IDataEventBasic_GoddessLevelChanged : IDataEvent { virtual void OnGoddessLevelChanged() = 0; };
struct IDataEventAttendance_Check : IDataEvent { virtual void OnCheck() = 0; };
struct IDataEventInbox_DeleteExpiredInboxList : IDataEvent { virtual void OnDeleteExpiredInboxList() = 0; };
// IDataEventSearch_Search below has an OnSearch with the same empty signature. In a class that
// derives from both, a single override answers both, and it can't tell which one was meant.
struct IDataEventSearchArtifact_Search : IDataEvent { virtual void OnSearch() = 0; };
struct IDataEventSearchArtifact_PurchaseAll : IDataEvent { virtual void OnPurchaseAll() = 0; };
struct IDataEventShop_RefreshAll : IDataEvent { virtual void OnRefreshAll() = 0; };

// No listener tells these: a screen may.
struct IDataEventCharacter_ExpStepUp : IDataEvent { virtual void OnCharacterExpStepUp(const DataCharacter*) = 0; };
struct IDataEventEvolutionSet_ExpStepUp : IDataEvent {
    // The spelling is part of the interface: an override has to repeat it letter for letter, or it
    // won't compile.
    virtual void OnEvolustionSetExpStepUp(const DataEvolutionSet*) = 0;
};
// Carries an amount and no record, so the receiver can't tell from the call which quest it
// concerns.
struct IDataEventQuestInfo_CountUp : IDataEvent { virtual void OnCountUp(int64_t upValue) = 0; };
struct IDataEventQuest_DailyQuestReset : IDataEvent { virtual void OnDailyQuestReset() = 0; };
struct IDataEventSearch_Search : IDataEvent { virtual void OnSearch() = 0; };
// The id is a view of the caller's text. A receiver that needs it after the call must copy it into
// a string.
struct IDataEventSearch_TamingTry : IDataEvent { virtual void OnTamingTry(std::string_view characterId) = 0; };
struct IDataEventSearch_TamingSuccess : IDataEvent { virtual void OnTamingSuccess(std::string_view characterId) = 0; };
struct IDataEventSearch_Catch : IDataEvent { virtual void OnCatch(std::string_view characterId) = 0; };
struct IDataEventGrowthReward_GroupOpened : IDataEvent { virtual void OnGroupOpened() = 0; };
struct IDataEventGrowthRewardItem_Satisfied : IDataEvent { virtual void OnSatisfied() = 0; };
struct IDataEventGrowthRewardItem_Taked : IDataEvent { virtual void OnTaked() = 0; };
struct IDataEventDailyBoss_TicketCountChanged : IDataEvent { virtual void OnTicketCountChanged() = 0; };
struct IDataEventTeamPreset_StatChanged : IDataEvent { virtual void OnTeamStatChanged(const DataTeamPreset*) = 0; };

// These only mark a view.
struct IDataEventArtifact_Buy : IDataEvent {};
// With no function to override or call, these can only be noticed by a check of the type.
struct IDataEventArtifact_LevelUp : IDataEvent {};
struct IDataEventArtifact_CountAdd : IDataEvent {};
struct IDataEventArtifact_CountRemoved : IDataEvent {};
struct IDataEventAttendance_TakeReward : IDataEvent {};

// clang-format on
