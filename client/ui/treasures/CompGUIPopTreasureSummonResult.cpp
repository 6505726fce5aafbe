/*
 * Fills a popup with the results of a summon and opens its cards in turn. Set() picks the layout
 * for one or for many, inits the cards and starts CR_Play(), which plays them one after another
 * and ends in CR_Finish(). Skip() cuts in: it stops that routine, turns over the cards still
 * closed and goes to CR_Finish() as well. They share _shown and _reveal, so Set() has to run
 * first. Whether closeRoot is active doubles as the mark that the show is over.
 */
#include "client/ui/treasures/CompGUIPopTreasureSummonResult.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_TreasureSummon.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

COMPONENT(TreasureSummonResultItem);
COMPONENT(CompGUIPopTreasureSummonResult);

namespace {

constexpr char kWaiting[] = "Anim_Result_Idle";
constexpr float kSeenAt = 0.7f;  // of its clip

struct Find {
    ItemInfo item;
    const SubTableItem_Item* row = nullptr;

    bool IsTreasure() const { return row && row->type == eItemType::DragonTreasure; }
};

Find FindAt(const DragonTreasureSummonResultDto& result, size_t place) {
    if (place >= result.rewardItems.size()) return {};
    const ItemInfo& item = result.rewardItems[place];
    return {item, Tables().Get<SubTable_Item>().Get_Item(item.itemId)};
}

struct Opening {
    const char *clip, *frame, *chest;
    int32_t sound;
};

Opening OpeningOf(RarityId rarity) {
    return rarity == RarityId::Legendary
               ? Opening{"Anim_Result_Legendary", "ui/frame_legendary", "icon/chest_3", SoundId::result_legendary}
               : Opening{"Anim_Result_Rare", "ui/frame_rare", "icon/chest_1", SoundId::result_rare};
}

}  // namespace

// One find

RarityId TreasureSummonResultItem::GetRarity(const DragonTreasureSummonResultDto& result) {
    // The first reward alone decides: a treasure in place 1 leaves the chest rare, as does an item
    // without a table row.
    return FindAt(result, 0).IsTreasure() ? RarityId::Legendary : RarityId::Rare;
}

void TreasureSummonResultItem::Init(const DragonTreasureSummonResultDto& result, bool isNew) {
    // Else a card filled again would be passed over by Reveal().
    _isPlay = false;
    rarityId = GetRarity(result);
    frame->picture = OpeningOf(rarityId).frame;
    shell->picture = OpeningOf(rarityId).chest;
    Show(isNewObj, isNew);
    ApplyMainReward(result);
    ApplySubReward(result);
    animator->Play(kWaiting, {.blend = 0});
}

void TreasureSummonResultItem::ApplyMainReward(const DragonTreasureSummonResultDto& result) {
    const Find find = FindAt(result, 0);
    Show(itemIcon, find.row);
    itemIcon->picture = find.row ? JResources::LoadTexture(find.row->icon, Object()) : "";
    itemNameText->text = find.row ? find.row->Name() : "";
    Show(itemCountText, !result.rewardItems.empty());
    itemCountText->text = TimesText(find.item.cnt);
}

void TreasureSummonResultItem::ApplySubReward(const DragonTreasureSummonResultDto& result) {
    const Find find = FindAt(result, 1);
    Show(itemShardIcon, find.row);
    Show(itemShardCountText, find.row);
    itemShardIcon->picture = find.row ? ResourceManager::Get_Sprite(find.row->icon) : "";
    itemShardCountText->text = find.row ? TimesText(find.item.cnt) : "";
}

Routine TreasureSummonResultItem::CR_Play(float speed) {
    _isPlay = true;
    const Opening opening = OpeningOf(rarityId);
    JAudio::Instance()->PlaySFX(opening.sound);
    animator->Play(opening.clip, {.speed = speed});
    // Ends before the clip does: at speed 2 a clip of 2 seconds holds the next card back for 2 / 2
    // * 0.7 = 0.7 seconds.
    co_await Seconds(animator->Length(opening.clip) / speed * kSeenAt);
}

void TreasureSummonResultItem::Reveal() {
    // A clip under way runs on undisturbed; the rest start theirs at 1, with no sound.
    if (!_isPlay) animator->Play(OpeningOf(rarityId).clip, {.from = 1});
    _isPlay = true;
}

// All of them

void CompGUIPopTreasureSummonResult::Set(std::vector<DragonTreasureSummonResultDto> newResults,
                                         std::vector<int32_t> preOwnedTreasureItemIds, Callback<> onFinished,
                                         Callback<> onClose) {
    Object().SetActive(true);
    seenTreasureItemIds = std::move(preOwnedTreasureItemIds);
    _onFinished = std::move(onFinished);
    _onClose = std::move(onClose);
    // An earlier show would go on over _shown while it is refilled.
    _reveal.Stop();
    // The waits divide by it, so zero or less becomes 1.
    speed = speed > 0 ? speed : 1;
    Hide(closeRoot, skipBtn);
    termsOnBack = [this] {  // nobody leaves before he has seen what he has found
        const bool hasSeenAll = closeRoot->IsActive();
        if (!hasSeenAll) Skip();
        return hasSeenAll;
    };
    const int32_t group = newResults.empty() ? 0 : newResults.front().groupIndex;
    if (const auto* hunt = Tables().Get<SubTable_TreasureSummon>().Get_Item(group)) {
        night->picture = JResources::LoadTexture(hunt->contentBG, Object());
        title->text = Text(hunt->contentTitle);
    }
    // No results at all take the layout for many; _shown then shrinks to nothing and CR_Play()
    // runs straight through to the end.
    const bool isOne = newResults.size() == 1;
    Show(item1Root, isOne);
    Show(item10Root, !isOne);
    _shown = isOne ? item1 : item10;
    Fill(_shown, newResults, [this](TreasureSummonResultItem& card, const DragonTreasureSummonResultDto& result) {
        card.Init(result, IsNewTreasure(result));
    });
    // Three results on ten cards leave three, so that the show and Skip() pass over cards without
    // a find.
    _shown.resize(std::min(_shown.size(), newResults.size()));
    _reveal = StartRoutine(CR_Play());
}

bool CompGUIPopTreasureSummonResult::IsNewTreasure(const DragonTreasureSummonResultDto& result) {
    const Find find = FindAt(result, 0);
    if (!find.IsTreasure() || std::ranges::count(seenTreasureItemIds, find.item.itemId) > 0) return false;
    // Counts as seen from now on: with 5 owned, finds of 7, 7 and 5 give true, false and false.
    seenTreasureItemIds.push_back(find.item.itemId);
    return true;
}

Routine CompGUIPopTreasureSummonResult::CR_Play() {
    co_await Seconds(1);
    Show(skipBtn, _shown.size() > 1);
    for (size_t i = 0; i < _shown.size(); ++i) {
        co_await Seconds(0.1 / speed);
        co_await _shown[i]->CR_Play(speed);
    }
    co_await CR_Finish();
}

Routine CompGUIPopTreasureSummonResult::CR_Finish() {
    co_await Seconds(0.3 / speed);
    Hide(skipBtn);
    Show(closeRoot);
    // Emptied before the call, so it runs once, and a callback that calls Set() again keeps the
    // new one.
    std::exchange(_onFinished, nullptr)();
}

void CompGUIPopTreasureSummonResult::Skip() {
    // Must come before _reveal is replaced: the old routine would otherwise play on and finish a
    // second time.
    _reveal.Stop();
    for (const Ref<TreasureSummonResultItem>& card : _shown) card->Reveal();
    _reveal = StartRoutine(CR_Finish());
}

void CompGUIPopTreasureSummonResult::OnDisable() {
    CompGUIPop::OnDisable();
    std::exchange(_onClose, nullptr)();
}
