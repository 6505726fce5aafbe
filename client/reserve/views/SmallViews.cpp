// One fact each, of a row, a stat or the game.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/data/tables/dragons/SubTable_HoldEffect.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/system/SubTable_Config.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/RecordView.h"
#include "engine/objects/Time.h"

namespace {

// Without a datum

class CompGUIViewConfigValue : public CompGUIView {
    // Looks the row up by configId on each call, so nothing is cached and a refresh after the
    // tables have arrived fills in a label that was passed over before.
    void Refresh() override {
        const auto& tables = JTableManager::RootTable();
        // Without a label, an id or loaded tables the method leaves quietly, and the text that the
        // label already has stays.
        if (!text || configId.empty() || !tables) return;
        const auto* configs = tables->Get_SubTable<SubTable_Config>();
        // A missing table and a missing row are treated alike: the label is not touched.
        if (const SubTableItem_Config* row = configs ? configs->Get_Item(configId) : nullptr) text->text = TextOf(*row);
    }
    std::string TextOf(const SubTableItem_Config& row) {
        // The row's type says which of its three value fields counts; the other two are not read.
        // An Int row with 30 in iV has 30 put into the format.
        switch (row.type) {
            case ConfigType::Int: return formatter.LocalizedFormat(row.iV);
            case ConfigType::Float: return formatter.LocalizedFormat(row.fV);
            case ConfigType::String: return formatter.LocalizedFormat(row.sV);
        }
        // Reached only by a type outside the three cases. Refresh then writes this empty text,
        // unlike for a missing row, where the old text stays.
        return "";
    }

    Ref<Label> text;
    std::string configId;
    LocalizedFormatter formatter;
    FIELDS(CompGUIViewConfigValue, text, configId, formatter);
};
COMPONENT(CompGUIViewConfigValue);

class CompGUIViewCount : public CompGUIView {
    void Refresh() override { countText->text = FormatValue(count); }

    Ref<Label> countText;
    int32_t count = 0;
    FIELDS(CompGUIViewCount, countText, count);
};
COMPONENT(CompGUIViewCount);

/// When the rewards of a day's rankings are paid, by the clock of the device.
class CompGUIViewDailyRankPayTime : public CompGUIView {
    void Refresh() override {
        // The empty time span is zero, the start of the server's day, which is then turned into
        // the device's time of day.
        const TimeSpan time = JTimer::Get_DeviceTimeOfDay({});
        // Both parts are padded to two digits before the format is applied, so 9 hours and 5
        // minutes go in as "09:05".
        timeText->text = formatter.LocalizedFormat(Format("{0:00}:{1:00}", {time.Hours(), time.Minutes()}));
    }

    Ref<Label> timeText;
    LocalizedFormatter formatter;
    FIELDS(CompGUIViewDailyRankPayTime, timeText, formatter);
};
COMPONENT(CompGUIViewDailyRankPayTime);

class CompGUIViewSelectState : public CompGUIView {
public:
    bool Selected() const { return selected; }
    void SetSelected(bool isSelected) {
        // The exchange stores the new value and hands back the old one, so only a real change
        // redraws. A first SetSelected(false) applies no state, since false is already the
        // default.
        if (std::exchange(selected, isSelected) != isSelected) Refresh();
    }
    void Refresh() override { (selected ? selectState : deselectState).Apply(); }

private:
    GUIState selectState, deselectState;
    bool selected = false;
    FIELDS(CompGUIViewSelectState, selectState, deselectState, selected);
};
COMPONENT(CompGUIViewSelectState);

/// Draws views again that nothing tells of a change.
class CompGUIViewRefresher : public Component {
public:
    void OnFrame() override {
        // Runs each frame but goes on only when the interval is due. The time is unscaled, so a
        // slowed or halted game clock does not hold up the redraws.
        if (!_updateInterval.IsOnTime(float(Time::Unscaled()))) return;
        for (const Ref<CompGUIView>& view : view_Array) {
            // Entries of the list may be empty and are passed over.
            if (view) view->Refresh();
        }
    }

private:
    std::vector<Ref<CompGUIView>> view_Array;
    // In seconds, so about four rounds each second. It is not among FIELDS, so the template does
    // not set it.
    UpdateInterval _updateInterval{0.25f};
    FIELDS(CompGUIViewRefresher, view_Array);
};
COMPONENT(CompGUIViewRefresher);

class CompGUIViewGoddessCurrent3DModel : public CompGUIView {
    void Refresh() override {
        const DataGoddessCloth* cloth = MyPlayerData().Get<SubPlayerData_GoddessCloth>().DressedDataCloth();
        // With no cloth dressed, the model shown before is left as it is.
        if (!cloth) return;
        // Path and animation name are replaced before Init is called, so that it does not run on
        // the values of the cloth before. Each Refresh calls Init again, even when the cloth has
        // not changed.
        jShow3DPrefab->mainPrefabPath = cloth->SubTableItem->prefabPath;
        jShow3DPrefab->animationName = "";
        jShow3DPrefab->Init();
    }

    Ref<JShow3DPrefab> jShow3DPrefab;
    FIELDS(CompGUIViewGoddessCurrent3DModel, jShow3DPrefab);
};
COMPONENT(CompGUIViewGoddessCurrent3DModel);

// Art of a world, which the template names

class CompGUIViewWorldBg : public CompGUIView {
    void Refresh() override {
        // Without an attribute the image keeps the picture it has.
        if (!attributeId.empty()) bgImage->ShowNamed(ResourceManager::GetSprite_AttributeBg(attributeId));
    }

    Ref<RawImage> bgImage;
    std::string attributeId;
    FIELDS(CompGUIViewWorldBg, bgImage, attributeId);
};
COMPONENT(CompGUIViewWorldBg);

class CompGUIViewWorldIcon : public CompGUIView {
    void Refresh() override { iconImage->picture = ResourceManager::Get_Sprite(worldIconSpriteName); }

    Ref<Image> iconImage;
    std::string worldIconSpriteName;
    FIELDS(CompGUIViewWorldIcon, iconImage, worldIconSpriteName);
};
COMPONENT(CompGUIViewWorldIcon);

class CompGUIViewWorldFarthestStage : public CompGUIView {
    void Refresh() override {
        farthestStageText->text = Text(StringId::Str_UI_Etc_FailNotReadyDevelop, farthestStageNum);
    }

    Ref<Label> farthestStageText;
    int32_t farthestStageNum = 0;
    FIELDS(CompGUIViewWorldFarthestStage, farthestStageText, farthestStageNum);
};
COMPONENT(CompGUIViewWorldFarthestStage);

// Hold effects

class CompGUIViewHoldEffectStar : public RecordView<DataHoldEffect> {
    void Draw(const DataHoldEffect& effect) override {
        const DataEvolutionSet* line = effect.ownerDataCharacter;
        // The star's picture depends on the rarity of the evolution set as well as on the number
        // of stars. An effect with no set has no rarity to ask for, so its picture is not changed.
        if (line) starImage->picture = ResourceManager::GetSprite_Star(effect.Star(), line->RarityId(), false);
    }

    Ref<Image> starImage;
    FIELDS(CompGUIViewHoldEffectStar, starImage);
};
COMPONENT(CompGUIViewHoldEffectStar);

class CompGUIViewHoldEffectState : public RecordView<DataHoldEffect>, public IDataEventEvolutionSet_CharCountChanged {
    void Draw(const DataHoldEffect& effect) override {
        // Nothing about the effect is kept here; the player's characters are asked at each draw.
        const bool isActive = MyPlayerData().Get<SubPlayerData_Character>().IsActiveHoldEffect(effect);
        (isActive ? enableState : disableState).Apply();
    }
    // The handler does not look at which set has changed. Draw asks again whether the effect is
    // active and applies the fitting state.
    void OnCharCountChanged(const DataEvolutionSet*) override { Refresh(); }

    GUIState enableState, disableState;
    FIELDS(CompGUIViewHoldEffectState, enableState, disableState);
};
COMPONENT(CompGUIViewHoldEffectState);

// Rarities

class CompGUIViewRarityState : public CompGUIView, public ISet<const SubTableItem_Rarity*> {
    // Ties a rarity to a look of its own. An entry may name a rarity and leave out the state,
    // which sends that rarity to the fallback.
    struct OptionalState {
        RarityId rarityId = RarityId::None;
        std::optional<GUIState> state;
        FIELDS(OptionalState, rarityId, state);
    };

    void Set(const SubTableItem_Rarity* row) override {
        // Only the rarity is kept, not the row, so later refreshes do not need the row. Null
        // clears it, and as Refresh then returns early, the look applied last stays on screen.
        _rarityId = row ? std::optional(row->rarityId) : std::nullopt;
        Refresh();
    }
    void Refresh() override {
        if (!_rarityId) return;
        // Starts from the fallback, which stands if no entry matches.
        const GUIState* look = &fallBackState;
        for (const OptionalState& option : optionalStateArray) {
            // The search does not stop at a match, so a later entry overrides an earlier one. If
            // the first entry for a rarity has a state and the second has none, the result is
            // fallBackState.
            if (option.rarityId == *_rarityId) look = option.state ? &*option.state : &fallBackState;
        }
        // Applied once after the search, so states that were overridden on the way never reach the
        // screen.
        look->Apply();
    }

    GUIState fallBackState;
    std::vector<OptionalState> optionalStateArray;  // the last of a rarity counts
    std::optional<RarityId> _rarityId;
    FIELDS(CompGUIViewRarityState, fallBackState, optionalStateArray);
};
COMPONENT(CompGUIViewRarityState);

// Stats

class CompGUIStat : public Component, public ISet<const Stat*> {
public:
    // The stat as read, before multiply. It is public because CompGUIStatGroup reads it to decide
    // whether to show the label.
    double Value = 0;

    void Set(const Stat* stat) override {
        // Null leaves both Value and the text from the last stat.
        if (!stat) return;
        Value = stat->Get_Value(statType);
        // Multiplying affects the text only. A Value of 0.25 with multiply 100 and the format
        // "{0:0}%" is written "25%", while Value stays 0.25. The label is optional, and Value is
        // set even without one.
        if (statValueText) statValueText->text = Format(format, {Value * multiply});
    }

private:
    StatType statType = StatType::Damage;
    Ref<Label> statValueText;
    double multiply = 1;
    std::string format;
    FIELDS(CompGUIStat, statType, statValueText, multiply, format);
};
COMPONENT(CompGUIStat);

class CompGUIStatGroup : public Component, public ISet<const Stat*> {
    void Set(const Stat* stat) override {
        if (!stat) return;
        for (const Ref<CompGUIStat>& label : compGUIStatArray) {
            // Has to come before Show, which reads the Value that this call sets.
            label->Set(stat);
            // Compares the raw Value with exactly zero. A stat of 0.001 that its format rounds to
            // "0" is still shown, and a negative one is too.
            Show(label, !hideZeroStat || label->Value != 0);
        }
    }

    std::vector<Ref<CompGUIStat>> compGUIStatArray;
    bool hideZeroStat = false;
    FIELDS(CompGUIStatGroup, compGUIStatArray, hideZeroStat);
};
COMPONENT(CompGUIStatGroup);

// What a template has wired to a change

class CompGUIReaction : public Component {
public:
    // The base class never raises this itself; a class derived from it does so on its own data
    // event.
    Event<> reaction;
    FIELDS(CompGUIReaction, reaction);
};
COMPONENT(CompGUIReaction);

class CompGUIReactionCharLevelUp : public CompGUIReaction, public IDataEventCharacter_LevelChanged {
    // The event carries no argument, so what is wired to it learns that a level has changed but
    // not whose.
    void OnCharLevelChanged(const DataCharacter*) override { reaction.Raise(); }
    FIELDS(CompGUIReactionCharLevelUp);
};
COMPONENT(CompGUIReactionCharLevelUp);

class CompGUIReactionEvolSetLevelUp : public CompGUIReaction, public IDataEventEvolutionSet_LevelChanged {
    // Works as for a single character, but for the level of an evolution set.
    void OnEvolutionSetLevelChanged(const DataEvolutionSet*) override { reaction.Raise(); }
    FIELDS(CompGUIReactionEvolSetLevelUp);
};
COMPONENT(CompGUIReactionEvolSetLevelUp);

}  // namespace
