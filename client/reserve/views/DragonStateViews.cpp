// Looks that follow the state of one of the player's dragons.

#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/RecordView.h"

namespace {

// Turns the condition of a dragon into one of several looks and applies it. An event only says
// that something may have changed: its handler calls Refresh, and the look is chosen afresh from
// the dragon, so no earlier choice has to be kept in step. Where several conditions can hold at
// once, the order of the tests decides which look wins. The battle view also needs a list of ids
// from its screen, and the view for copies its place in a list; both choose again when either part
// arrives.
class CompGUIViewCharState : public RecordView<DataCharacter>,
                             public IDataEventCharacter_CountChanged,
                             public IDataEventCharacter_LevelChanged,
                             public IDataEventBasic_GoddessLevelChanged {
    // Draw gets its dragon by reference and so cannot stand for having none. The choice is
    // therefore made here, where emptyState can be applied too, and Draw is left empty.
    void Refresh() override { Look().Apply(); }
    void Draw(const DataCharacter&) override {}
    void OnCharCountChanged(const DataCharacter*) override { Refresh(); }
    void OnCharLevelChanged(const DataCharacter*) override { Refresh(); }
    void OnGoddessLevelChanged() override { Refresh(); }

    // The level is tested before the count: a dragon at its maximum level with no copies left gets
    // levelMaxState, not hadState. The maximum also goes before the limit, for a dragon that has
    // reached both. The result refers to a member, so no state is copied.
    const GUIState& Look() const {
        const DataCharacter* dragon = Kept();
        if (!dragon) return emptyState;
        if (dragon->IsMaxLevel()) return levelMaxState;
        if (dragon->IsLimitLevel()) return levelLimitState;
        return dragon->Count() < 1 ? hadState : haveState;
    }

    GUIState haveState, hadState, emptyState, levelLimitState, levelMaxState;
    GUIState lockState;  // never chosen
    FIELDS(CompGUIViewCharState, haveState, hadState, emptyState, lockState, levelLimitState, levelMaxState);
};
COMPONENT(CompGUIViewCharState);

class CompGUIViewCharCountState : public RecordView<DataCharacter>, public IDataEventCharacter_CountChanged {
    // The same three looks by count, but the level plays no part. Kept() has to be tested first,
    // since the count is read through it: no dragon gives emptyState, a count of 0 hadState, and 1
    // or more haveState.
    void Refresh() override { (!Kept() ? emptyState : Kept()->Count() < 1 ? hadState : haveState).Apply(); }
    void Draw(const DataCharacter&) override {}
    void OnCharCountChanged(const DataCharacter*) override { Refresh(); }

    GUIState emptyState, haveState, hadState;
    GUIState lockState;  // never chosen
    FIELDS(CompGUIViewCharCountState, emptyState, lockState, haveState, hadState);
};
COMPONENT(CompGUIViewCharCountState);

class CompGUIViewCharLevelState : public RecordView<DataCharacter>,
                                  public IDataEventCharacter_LevelChanged,
                                  public IDataEventBasic_GoddessLevelChanged {
    // The maximum is tested first, so a dragon at both its limit and its maximum shows maxState.
    void Draw(const DataCharacter& dragon) override {
        (dragon.IsMaxLevel() ? maxState : dragon.IsLimitLevel() ? limitState : defaultState).Apply();
    }
    void OnCharLevelChanged(const DataCharacter*) override { Refresh(); }
    void OnGoddessLevelChanged() override { Refresh(); }

    GUIState defaultState, limitState, maxState;
    FIELDS(CompGUIViewCharLevelState, defaultState, limitState, maxState);
};
COMPONENT(CompGUIViewCharLevelState);

class CompGUIViewCharSkillState : public RecordView<DataCharacter>,
                                  public IDataEventCharacter_SkillLevelUpEnabled,
                                  public IDataEventCharacter_SkillLevelUpDisabled {
    void Draw(const DataCharacter& dragon) override {
        (dragon.IsEnableSkillLevelUp() ? enableSkillUpState : disableSkillUpState).Apply();
    }
    // Both events do the same: the look comes from IsEnableSkillLevelUp, not from which event was
    // heard, so the order in which they arrive does not matter.
    void OnSkillLevelUpEnabled(const DataCharacter*) override { Refresh(); }
    void OnSkillLevelUpDisabled(const DataCharacter*) override { Refresh(); }

    GUIState enableSkillUpState, disableSkillUpState;
    FIELDS(CompGUIViewCharSkillState, enableSkillUpState, disableSkillUpState);
};
COMPONENT(CompGUIViewCharSkillState);

/// Whether the player can trade a dragon in.
class CompGUIViewCharChangeableState : public RecordView<DataCharacter> {
    void Draw(const DataCharacter& dragon) override { (IsChangeable(dragon) ? enableState : disableState).Apply(); }

    // A test counts only while its flag is on, and the first that fails decides. With all four
    // flags off, every dragon is changeable. No event is listened to here, so a change in the
    // count or the player's assets shows only when the view is drawn again.
    bool IsChangeable(const DataCharacter& dragon) const {
        if (checkCount && dragon.Count() < 1) return false;
        if (checkLastEvol && dragon.IsLastEvolInHaveCount()) return false;
        if (checkMaxEvol && !IsFullyEvolved(dragon.DataEvolSet())) return false;
        // The cost is a temporary shared pointer that lives until the end of this expression, so
        // the raw pointer stays valid during the call. IsEnoughAsset must not keep it.
        return !checkCost ||
               dragon.Player().Get<SubPlayerData_Asset>().IsEnoughAsset(dragon.Get_ChangeCostAsset().get());
    }
    // True when the best dragon is the last of its line: in a list of 4, index 3 passes (3 + 1 >=
    // 4) and index 2 does not. A dragon without a line has nothing left to evolve into here, so it
    // passes too.
    static bool IsFullyEvolved(const DataEvolutionSet* line) {
        return !line || line->GetBestCharIndex() + 1 >= int32_t(line->DataCharacter_List().size());
    }

    bool checkCount = true, checkLastEvol = true, checkMaxEvol = true, checkCost = true;
    GUIState enableState, disableState;
    FIELDS(CompGUIViewCharChangeableState, checkCount, checkLastEvol, checkMaxEvol, checkCost, enableState,
           disableState);
};
COMPONENT(CompGUIViewCharChangeableState);

/// Whether a dragon is among those that its screen has sent into battle.
class CompGUIViewCharEnterBattleState : public Component, public ISet<const DataCharacter*> {
public:
    // Null is stored as well, and gives the look of a dragon that is not in battle. Dragon and ids
    // may come in either order, because each of the two setters refreshes.
    void Set(const DataCharacter* dragon) override {
        _dragon = dragon;
        Refresh();
    }
    // Replaces the whole list; an empty one means that no dragon is in battle.
    void Set_CharId_List(std::vector<std::string> ids) {
        _charIds = std::move(ids);
        Refresh();
    }
    void Refresh() const {
        // The null test must come first, as the id is read through the dragon. An id that is
        // listed twice still counts as being in.
        const bool isIn = _dragon && std::ranges::count(_charIds, _dragon->characterId) > 0;
        (isIn ? enterBattleState : nonEnterBattlenState).Apply();
    }

private:
    GUIState enterBattleState, nonEnterBattlenState;
    Ref<const DataCharacter> _dragon;
    std::vector<std::string> _charIds;
    FIELDS(CompGUIViewCharEnterBattleState, enterBattleState, nonEnterBattlenState);
};
COMPONENT(CompGUIViewCharEnterBattleState);

/// One of several places for copies, which are lit from the first on.
class CompGUIViewCharEvolUpCostCharState : public RecordView<DataCharacter>, public IIndexer {
public:
    int32_t Index() const override { return _index; }
    // Refreshes at once, since the place may be given after the dragon was bound. Until then the
    // view acts as place 0, the first.
    void SetIndex(int32_t index) override {
        _index = index;
        Refresh();
    }

private:
    // Places count from 0, so with 2 copies places 0 and 1 are lit and place 2 is not.
    void Draw(const DataCharacter& dragon) override {
        (_index < dragon.Count() ? enoughState : notEnoughState).Apply();
    }

    GUIState enoughState, notEnoughState;
    int32_t _index = 0;
    FIELDS(CompGUIViewCharEvolUpCostCharState, enoughState, notEnoughState);
};
COMPONENT(CompGUIViewCharEvolUpCostCharState);

/// No dragon can be extracted.
class CompGUIViewCharExtractableState : public RecordView<DataCharacter>,
                                        public IDataEventCharacter_ExtractableChanged {
    void Draw(const DataCharacter&) override { unextractableState.Apply(); }
    // Can only apply the same look again, since Draw does not ask the dragon.
    void OnExtractableChanged(const DataCharacter*) override { Refresh(); }

    GUIState extractableState, unextractableState;
    FIELDS(CompGUIViewCharExtractableState, extractableState, unextractableState);
};
COMPONENT(CompGUIViewCharExtractableState);

}  // namespace
