/*
 * Passes news of the player's data on to views and to the events that a template has wired. For a
 * listener of one record, Set calls Clear_Event, stores the record, and calls Add_Event only with
 * a record and while running. Add_Event then pairs each publisher with a view method and a wired
 * event through Relay, which reads Data() when the news comes. Two further listeners hear a store
 * directly, and the last four subscribe to nothing themselves but offer actions that do the
 * telling.
 */
#include "client/reserve/views/Listeners.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/views/CompDataEventListener.h"

namespace {

// Of one record

class CompDataEventListenerCharacter : public CompDataEventListenerOf<DataCharacter> {
    void Add_Event() override {
        // Dereferenced at once, so this must run only while a record is set. Set keeps to that,
        // and HasPublisher reports the same condition.
        const DataCharacter& dragon = *Data();
        Relay(dragon.OnApplied_CountChanged, &IDataEventCharacter_CountChanged::OnCharCountChanged, onCountChanged);
        // The level is heard from the dragon's line, but Relay passes on Data(), so the views are
        // told of the dragon and not of the line. A dragon without a line hears no level news,
        // while all its other subscriptions still work.
        if (const DataEvolutionSet* line = dragon.DataEvolSet())
            Relay(line->OnApplied_LevelChanged, &IDataEventCharacter_LevelChanged::OnCharLevelChanged, onLevelUp);
        Relay(dragon.OnApplied_SkillLevelChanged, &IDataEventCharacter_SkillLevelUp::OnSkillLevelUp, onSkillLevelUp);
        Relay(dragon.OnApplied_SkillLevelUpEnabled, &IDataEventCharacter_SkillLevelUpEnabled::OnSkillLevelUpEnabled,
              onSkillLevelUpEnabled);
        Relay(dragon.OnApplied_SkillLevelUpDisabled, &IDataEventCharacter_SkillLevelUpDisabled::OnSkillLevelUpDisabled,
              onSkillLevelUpDisabled);
        Relay(dragon.OnApplied_EvolUpCostAssetInPlayerCountChanged,
              &IDataEventCharacter_EvolUpCostAssetInPlayerCountChanged::OnEvolUpCostAssetInPlayerCountChanged,
              onEvolUpCostAssetInPlayerCountChanged);
        Relay(dragon.OnApplied_ExtractableChanged, &IDataEventCharacter_ExtractableChanged::OnExtractableChanged,
              onExtractableChanged);
    }
    /// It does not hear this by itself.
    void OnStatChanged() const { Tell(&IDataEventCharacter_StatChanged::OnCharStatChanged, onStatChanged, Data()); }

    // Relay keeps a reference to the event it is given inside the subscription, so these must
    // remain members that live as long as the listener; a local or temporary event would leave
    // that reference dangling.
    Event<> onCountChanged, onLevelUp, onExpStepUp, onStatChanged, onSkillLevelUp,
        onEvolUpCostAssetInPlayerCountChanged, onSkillLevelUpEnabled, onSkillLevelUpDisabled, onExtractableChanged;
    FIELDS(CompDataEventListenerCharacter, onCountChanged, onLevelUp, onExpStepUp, onStatChanged, onSkillLevelUp,
           onEvolUpCostAssetInPlayerCountChanged, onSkillLevelUpEnabled, onSkillLevelUpDisabled, onExtractableChanged);
    // No Relay above covers the stats, so this news is told only when something calls the action.
    ACTIONS(CompDataEventListenerCharacter, OnStatChanged);
};
COMPONENT(CompDataEventListenerCharacter);

class CompDataEventListenerEvolutionSet : public CompDataEventListenerOf<DataEvolutionSet> {
    void Add_Event() override {
        const DataEvolutionSet& line = *Data();
        // As designed: another count, too, is told as a level.
        Relay(line.OnApplied_CharCountChanged, &IDataEventEvolutionSet_CharCountChanged::OnCharCountChanged, onLevelUp);
        // Shares onLevelUp with the count above: what a template wires there runs for both and
        // cannot tell them apart, while the views get a different call for each.
        Relay(line.OnApplied_LevelChanged, &IDataEventEvolutionSet_LevelChanged::OnEvolutionSetLevelChanged, onLevelUp);
        // A skill's step up and a change of its level have separate publishers, view methods and
        // wired events, so what is wired to one does not run for the other.
        Relay(line.OnApplied_SkillLevelUp, &IDataEventEvolutionSet_SkillLevelUp::OnSkillLevelUp, onSkillLevelUp);
        Relay(line.OnApplied_SkillLevelChanged, &IDataEventEvolutionSet_SkillLevelChanged::OnSkillLevelChanged,
              onSkillLevelChanged);
        Relay(line.OnStatChangedEvent, &IDataEventEvolutionSet_StatChanged::OnStatChanged, onStatChanged);
        Relay(line.OnApplied_ServantSlotSwapped, &IDataEventEvolutionSet_ServantSlotSwapped::OnServantSlotSwapped,
              onServantSlotSwapped);
    }

    Event<> onLevelUp, onExpStepUp, onSkillLevelUp, onSkillLevelChanged, onStatChanged, onServantSlotSwapped;
    FIELDS(CompDataEventListenerEvolutionSet, onLevelUp, onExpStepUp, onSkillLevelUp, onSkillLevelChanged,
           onStatChanged, onServantSlotSwapped);
};
COMPONENT(CompDataEventListenerEvolutionSet);

class CompDataEventListenerSkill : public CompDataEventListenerOf<DataSkill> {
    void Add_Event() override {
        const DataSkill& skill = *Data();
        Relay(skill.OnApplied_LevelUp, &IDataEventSkill_LevelUp::OnSkillLevelUp, onLevelUp);
        Relay(skill.OnApplied_LevelChanged, &IDataEventSkill_LevelChanged::OnSkillLevelChanged, onLevelChanged);
        // Enabling and disabling come as two events without a flag, so a view that shows this
        // state has to take both.
        Relay(skill.OnApplied_EnableLevelUp, &IDataEventSkill_EnableLevelUp::OnEnableLevelUp, onEnableLevelUp);
        Relay(skill.OnApplied_DisableLevelUp, &IDataEventSkill_DisableLevelUp::OnDisableLevelUp, onDisableLevelUp);
    }

    Event<> onLevelUp, onLevelChanged, onEnableLevelUp, onDisableLevelUp;
    FIELDS(CompDataEventListenerSkill, onLevelUp, onLevelChanged, onEnableLevelUp, onDisableLevelUp);
};
COMPONENT(CompDataEventListenerSkill);

// Of one store

class CompDataEventListenerSubPlayerDataBasic : public CompDataEventListener {
    void Add_Event() override {
        // There is no record to bind, so Hear takes the store's event directly. The news carries
        // no value either: a view that needs the new level has to read it for itself.
        Hear(MyPlayerData().Get<SubPlayerData_Basic>().OnApplied_Level,
             [this] { Tell(&IDataEventBasic_GoddessLevelChanged::OnGoddessLevelChanged, onGoddessLevelChanged); });
    }

    Event<> onGoddessLevelChanged;
    FIELDS(CompDataEventListenerSubPlayerDataBasic, onGoddessLevelChanged);
};
COMPONENT(CompDataEventListenerSubPlayerDataBasic);

class CompDataEventListenerSubPlayerDataCharacter : public CompDataEventListener {
    void Add_Event() override {
        const auto& store = MyPlayerData().Get<SubPlayerData_Character>();
        // The event brings only an id. The dragon is looked up when the news comes and not when
        // subscribing, so the views get the record that the store holds at that moment. The lambda
        // keeps a reference to the store, which must therefore outlive the subscription.
        Hear(store.OnApplied_CharacterEvolutionUp, [this, &store](std::string_view id) {
            Tell(&IDataEventCharacter_EvolutionUp::OnCharEvolutionUp, onCharEvolutionUp, store.Get_DataCharacter(id));
        });
    }

    Event<> onCharEvolutionUp;
    FIELDS(CompDataEventListenerSubPlayerDataCharacter, onCharEvolutionUp);
};
COMPONENT(CompDataEventListenerSubPlayerDataCharacter);

// These hear no store: a template wires what shall make them tell.

class CompDataEventListenerSubPlayerDataAttendance : public CompDataEventListener {
    // Has no event behind it in this class: the views and onCheck are told whenever the action is
    // called, and as often as it is called.
    void OnCheck() const { Tell(&IDataEventAttendance_Check::OnCheck, onCheck); }

    Event<> onCheck, onRewardTaked;
    FIELDS(CompDataEventListenerSubPlayerDataAttendance, onCheck, onRewardTaked);
    ACTIONS(CompDataEventListenerSubPlayerDataAttendance, OnCheck);
};
COMPONENT(CompDataEventListenerSubPlayerDataAttendance);

class CompDataEventListenerSubPlayerDataInbox : public CompDataEventListener {
    void OnDeleteExpiredInboxList() const {
        // Names no deleted entry, so a view that lists the inbox has to read it again.
        Tell(&IDataEventInbox_DeleteExpiredInboxList::OnDeleteExpiredInboxList, onDeleteExpiredInboxList);
    }

    Event<> onReceive, onDelete, onDeleteExpiredInboxList;
    FIELDS(CompDataEventListenerSubPlayerDataInbox, onReceive, onDelete, onDeleteExpiredInboxList);
    ACTIONS(CompDataEventListenerSubPlayerDataInbox, OnDeleteExpiredInboxList);
};
COMPONENT(CompDataEventListenerSubPlayerDataInbox);

class CompDataEventListenerSubPlayerDataSearchArtifact : public CompDataEventListener {
    void OnSearch() const { Tell(&IDataEventSearchArtifact_Search::OnSearch, onSearch); }
    // Told apart from a search, with its own view method and wired event, so one action never
    // triggers the other's handlers.
    void OnPurchaseAll() const { Tell(&IDataEventSearchArtifact_PurchaseAll::OnPurchaseAll, onPurchaseAll); }

    Event<> onSearch, onPurchase, onPurchaseAll;
    FIELDS(CompDataEventListenerSubPlayerDataSearchArtifact, onSearch, onPurchase, onPurchaseAll);
    ACTIONS(CompDataEventListenerSubPlayerDataSearchArtifact, OnSearch, OnPurchaseAll);
};
COMPONENT(CompDataEventListenerSubPlayerDataSearchArtifact);

class CompDataEventListenerSubPlayerDataShop : public CompDataEventListener {
    /// Unlike all others, the views come last.
    void OnRefreshAll() const {
        // Raised by hand because Tell takes the views and the wired event together and would not
        // give this order. What the wired handlers change before Raise returns is already in place
        // when the views draw from the shop.
        onRefreshAll.Raise();
        TellViews(&IDataEventShop_RefreshAll::OnRefreshAll);
    }

    Event<> onBuy, onRefreshAll;
    FIELDS(CompDataEventListenerSubPlayerDataShop, onBuy, onRefreshAll);
    ACTIONS(CompDataEventListenerSubPlayerDataShop, OnRefreshAll);
};
COMPONENT(CompDataEventListenerSubPlayerDataShop);

}  // namespace
