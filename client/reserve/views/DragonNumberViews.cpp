// How strong one of the player's dragons is, and what its next level costs.

#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/reserve/game/CompDataCharacter.h"
#include "client/reserve/views/LevelView.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/RecordView.h"
#include "engine/math/Scalars.h"
#include "engine/objects/Time.h"

namespace {

// Draws the numbers of one dragon into labels, rings and asset groups. A dragon arrives through
// Set or an event handler. The families built on CountingView and NumberView turn it into one
// number through a virtual method, keep that number instead of the dragon, and turn it into text
// through another, so their Refresh repeats what was last read. The level view likewise copies
// what its rings need. The views built on RecordView draw from the dragon itself, and the stone
// refund cost fetches its dragon from another component at each Refresh.
class CompGUIViewCharLevel : public LevelView, public ISet<const DataCharacter*>, public IDataEventCharacter_ExpStepUp {
    // Null leaves the view as it was. The maximum and the limit are stored before Refresh, because
    // DrawRings measures both rings against them.
    void Set(const DataCharacter* dragon) override {
        if (!dragon) return;
        _isHas = IsOwned(*dragon);
        _maxLevel = dragon->MaxLevel();
        _limitLevel = dragon->LimitLevel();
        SetLevel(dragon->Level());
        Refresh();
    }
    // A dragon that is not owned shows "-" in place of its level, though its rings are still
    // drawn. The two button parts are opposites: the button is enabled for an owned dragon, its
    // grey effect for one that is not.
    void Refresh() override {
        Draw(_isHas ? FormatValue(Level()) : "-");
        DrawRings();
        if (repeatButton) repeatButton->SetEnabled(_isHas);
        if (repeatButtonEff) repeatButtonEff->SetEnabled(!_isHas);
    }
    // The maximum and the limit stay as the last Set read them, so only the ring that follows
    // Level() can move here.
    void OnCharacterExpStepUp(const DataCharacter* dragon) override {
        if (!dragon) return;
        _isHas = IsOwned(*dragon);
        StepUpTo(dragon->Level());
        DrawRings();
    }

    // Ownership belongs to the whole evolution set, not to the single dragon. A dragon without a
    // set counts as not owned.
    static bool IsOwned(const DataCharacter& dragon) { return dragon.DataEvolSet() && dragon.DataEvolSet()->isHave; }
    void DrawRings() const {
        // Before the first Set the maximum is 0; the test then gives a share of 0 instead of
        // dividing by it.
        const auto share = [this](int32_t level) { return _maxLevel > 0 ? float(level) / float(_maxLevel) : 0; };
        if (maxLevelCircleSlider) maxLevelCircleSlider->SetNormalizedValue(share(Level()));
        // This ring covers the part above the limit, hence the subtraction. With level 20, limit
        // 30 and maximum 50, the level ring is set to 0.4 and this one to 1 - 0.6 = 0.4.
        if (limitLevelCircleSlider) limitLevelCircleSlider->SetNormalizedValue(1 - share(_limitLevel));
    }

    Ref<CompGUIGrayScale> repeatButtonEff;
    Ref<JGuiCircleSlider> maxLevelCircleSlider, limitLevelCircleSlider;
    int32_t _maxLevel = 0, _limitLevel = 0;
    bool _isHas = false;
    FIELDS(CompGUIViewCharLevel, repeatButtonEff, maxLevelCircleSlider, limitLevelCircleSlider);
};
COMPONENT(CompGUIViewCharLevel);

/// Counts from the last value to a new one.
class CountingView : public CompGUIView, public ISet<const DataCharacter*>, public IDataEventCharacter_StatChanged {
public:
    // Binding writes the number at once and starts no count, even with playEffect on; only a later
    // change of the stats does that.
    void Set(const DataCharacter* dragon) override {
        if (!dragon) return;
        _target = _current = ValueOf(*dragon);
        Refresh();
    }
    void OnCharStatChanged(const DataCharacter* dragon) override {
        if (!dragon) return;
        // Must run before _target is overwritten. If a count from 100 to 200 has reached 150 when
        // 300 comes in, the new count starts at 150, so the number on show does not jump. With no
        // count running, the start is the old target, because _current is only moved by Set and
        // OnFrame.
        _previous = _isPlay ? _current : _target;
        _target = ValueOf(*dragon);
        playEffect ? Play() : Refresh();
    }
    // Only notes the start; OnFrame does the counting. Called by itself it counts from _previous
    // to _target again, and before any change of the stats _previous is 0, so the number climbs
    // from zero.
    void Play() {
        _isPlay = true;
        _startedTime = Time::Unscaled();
    }
    void Refresh() override { Write(_target); }
    // Runs in unscaled time, so the game's time scale does not slow the count. From 100 to 200
    // with a duration of 0.5, the label stands at 125 after 0.125 seconds. The last write takes
    // _target itself, so the count ends on the exact number whatever Lerp gives at t of 1 or more.
    void OnFrame() override {
        if (!_isPlay) return;
        // A duration of 0 or less gives 1, which ends the count on its first frame without a
        // division. The subtraction is done in double and narrowed afterwards, because a large
        // clock reading held as float would lose the small steps between frames.
        const float t = duration > 0 ? float(Time::Unscaled() - _startedTime) / duration : 1;
        _isPlay = t < 1;
        _current = Lerp(_previous, _target, t);
        Write(_isPlay ? _current : _target);
    }

protected:
    Ref<Label> valueText;

private:
    virtual float ValueOf(const DataCharacter& dragon) const = 0;
    virtual std::string TextOf(float value) const = 0;
    void Write(float value) const {
        if (valueText) valueText->text = TextOf(value);
    }

    bool playEffect = false;
    float duration = 0.5f;  // unscaled seconds
    float _target = 0, _current = 0, _previous = 0;
    bool _isPlay = false;
    double _startedTime = 0;
    FIELDS(CountingView, valueText, playEffect, duration);
    ACTIONS(CountingView, Play);
};
COMPONENT(CountingView);

class CompGUIViewCharPowerAmount : public CountingView {
    float ValueOf(const DataCharacter& dragon) const override {
        return float(CompCharStatManager::Get_DataCharPowerAmount(dragon));
    }
    // The cast drops the fractions that appear while counting, so 1250.7 goes on as 1250.
    std::string TextOf(float value) const override {
        return CompGUINumberSimplyManager::ApplyNumberSimply(int64_t(value));
    }
    FIELDS(CompGUIViewCharPowerAmount);
};
COMPONENT(CompGUIViewCharPowerAmount);

/// What it deals in a second to a target without defence.
class CompGUIViewCharTotalDps : public CountingView {
    // Attack times attack speed: 200 at a speed of 1.5 gives 300. Other stats count only as far as
    // Get_FinalStat has worked them into these two.
    float ValueOf(const DataCharacter& dragon) const override {
        const Stat stat = CompCharStatManager::Get_FinalStat(dragon, DataCharacter::kOwnAwaken);
        return float(stat.Attack * stat.GetAttackSpeed());
    }
    std::string TextOf(float value) const override { return FormatValue(value, "N0"); }

    bool isBook = false;
    FIELDS(CompGUIViewCharTotalDps, isBook);
};
COMPONENT(CompGUIViewCharTotalDps);

/// One of its stats, with all that it wears and has learned.
class CompGUIViewCharStat : public RecordView<DataCharacter>, public IDataEventCharacter_StatChanged {
    // The value is scaled before it is formatted, so a stat of 0.25 with a multiply of 100 reaches
    // the format as 25.
    void Draw(const DataCharacter& dragon) override {
        const double value = CompCharStatManager::Get_FinalStat(dragon, DataCharacter::kOwnAwaken).Get_Value(statType);
        statValueText->text = Format(format, {value * multiply});
    }
    void OnCharStatChanged(const DataCharacter*) override { Refresh(); }

    StatType statType = StatType::Damage;
    Ref<Label> statValueText;
    double multiply = 1;
    std::string format = "{0:n0}";
    FIELDS(CompGUIViewCharStat, statType, statValueText, multiply, format);
};
COMPONENT(CompGUIViewCharStat);

/// A number of the dragon, which is read when it is bound and again when it changes.
class NumberView : public CompGUIView, public ISet<const DataCharacter*> {
public:
    // Keeps a copy of the number, not the dragon. That is why the event handlers of the derived
    // classes call Set and not Refresh, which would only write the old number again.
    void Set(const DataCharacter* dragon) override {
        if (!dragon) return;
        _number = NumberOf(*dragon);
        Refresh();
    }
    // Until a dragon has been bound there is no number, and the label keeps the text it has. The
    // optional tells this case from a real 0, which is written.
    void Refresh() override {
        if (_number) Write(*_number);
    }

protected:
    // Needs countText. An override that writes to a label of its own, as the total skill level
    // does, can leave it unset.
    virtual void Write(int32_t number) { countText->text = FormatValue(number); }

    Ref<Label> countText;

private:
    virtual int32_t NumberOf(const DataCharacter& dragon) const = 0;

    std::optional<int32_t> _number;
    FIELDS(NumberView, countText);
};
COMPONENT(NumberView);

class CompGUIViewCharCount : public NumberView, public IDataEventCharacter_CountChanged {
    int32_t NumberOf(const DataCharacter& dragon) const override { return dragon.Count(); }
    void Write(int32_t number) override { countText->text = Format("x{0}", {number}); }
    void OnCharCountChanged(const DataCharacter* dragon) override { Set(dragon); }
    FIELDS(CompGUIViewCharCount);
};
COMPONENT(CompGUIViewCharCount);

class CompGUIViewCharCostLevel : public NumberView, public IDataEventCharacter_LevelChanged {
    int32_t NumberOf(const DataCharacter& dragon) const override { return dragon.Get_CostLevel(); }
    void OnCharLevelChanged(const DataCharacter* dragon) override { Set(dragon); }
    FIELDS(CompGUIViewCharCostLevel);
};
COMPONENT(CompGUIViewCharCostLevel);

class CompGUIViewCharStatLevel : public NumberView, public IDataEventCharacter_LevelChanged {
    int32_t NumberOf(const DataCharacter& dragon) const override { return dragon.Get_StatLevel(); }
    void OnCharLevelChanged(const DataCharacter* dragon) override { Set(dragon); }
    FIELDS(CompGUIViewCharStatLevel);
};
COMPONENT(CompGUIViewCharStatLevel);

class CompGUIViewCharSkillTotalLevel : public NumberView, public IDataEventCharacter_SkillLevelUp {
    int32_t NumberOf(const DataCharacter& dragon) const override { return dragon.Get_TotalSkillLevel(); }
    // Writes to its own label in place of countText. The localized formatter is used only with
    // useFormat on; otherwise the plain number is shown.
    void Write(int32_t number) override {
        skillTotalLevelText->text = useFormat ? formatter.LocalizedFormat(number) : FormatValue(number, "N0");
    }
    void OnSkillLevelUp(const DataCharacter* dragon) override { Set(dragon); }

    Ref<Label> skillTotalLevelText;
    bool useFormat = false;
    LocalizedFormatter formatter;
    FIELDS(CompGUIViewCharSkillTotalLevel, skillTotalLevelText, useFormat, formatter);
};
COMPONENT(CompGUIViewCharSkillTotalLevel);

// Costs

class CompGUIViewCharLevelUpCost : public RecordView<DataCharacter>, public IDataEventCharacter_LevelChanged {
    void Draw(const DataCharacter& dragon) override { assetGroup->Set(dragon.Get_LevelUpCostTotalAsset(1)); }
    // Binds the dragon again, so that the cost is asked for at the new level.
    void OnCharLevelChanged(const DataCharacter* dragon) override { Set(dragon); }

    Ref<CompGUIAssetGroup> assetGroup;
    FIELDS(CompGUIViewCharLevelUpCost, assetGroup);
};
COMPONENT(CompGUIViewCharLevelUpCost);

/// What it costs to trade the dragon in; hidden while nobody takes it.
class CompGUIViewCharChangeCostGroup : public RecordView<DataCharacter> {
    // With a null cost the group is only hidden: Set is skipped, so the group is never handed a
    // null and keeps its last content.
    void Draw(const DataCharacter& dragon) override {
        const std::shared_ptr<AssetCountable> cost = dragon.Get_ChangeCostAsset();
        Show(costAssetGroup, cost != nullptr);
        if (cost) costAssetGroup->Set(cost);
    }

    Ref<CompGUIAssetGroup> costAssetGroup;
    FIELDS(CompGUIViewCharChangeCostGroup, costAssetGroup);
};
COMPONENT(CompGUIViewCharChangeCostGroup);

/// What it costs to take the stones back out of the dragon that its screen holds.
class CompGUIViewEnhanceStoneRefundCost : public CompGUIView {
    // Nothing binds a dragon here and no event is listened to, so a change in compDataCharacter
    // shows only at the next Refresh. While the component, its dragon or the group is missing,
    // nothing is drawn.
    void Refresh() override {
        const DataCharacter* dragon = compDataCharacter ? compDataCharacter->dataCharacter.Get() : nullptr;
        if (dragon && assetGroup) assetGroup->Set(dragon->EnhanceStoneRefundCostAsset());
    }

    Ref<CompDataCharacter> compDataCharacter;
    Ref<CompGUIAssetGroup> assetGroup;
    FIELDS(CompGUIViewEnhanceStoneRefundCost, compDataCharacter, assetGroup);
};
COMPONENT(CompGUIViewEnhanceStoneRefundCost);

}  // namespace
