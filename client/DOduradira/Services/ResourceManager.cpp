#include "client/DOduradira/Services/ResourceManager.h"

#include <algorithm>
#include <set>

#include <fmt/core.h>
#include <fnmatch.h>

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "engine/draw/Draw.h"
#include "engine/view/Visual.h"

namespace {

constexpr std::string_view kEggGrades[] = {"C", "B", "A", "S", "SS"};
constexpr std::string_view kClassWords[] = {"attack", "defense", "support", "heal"};

PerWorld<std::set<std::string>> unknownSprites;  // that the log has heard of

/// Empty beyond the list.
std::string_view WordAt(std::span<const std::string_view> words, int32_t index) {
    return index >= 0 && index < std::ssize(words) ? words[index] : "";
}

/// Empty without the row, also before the tables are there.
template <class SubTableClass, class Row> std::string_view Cell(std::string_view key, std::string_view Row::* column) {
    const auto* rows = FindTable<SubTableClass>();
    const auto* row = rows ? rows->Get_Item(key) : nullptr;
    return row ? row->*column : "";
}

}  // namespace

std::string ResourceManager::PictureOf(std::string_view spriteName) {
    fmt::memory_buffer name;  // without the heap, since views ask in every frame
    name.append(spriteName);
    name.push_back('\0');
    for (const Atlas& atlas : Instance().atlas_Array) {
        for (const auto& [pattern, picture] : atlas) {
            if (fnmatch(pattern.c_str(), name.data(), 0) == 0) return picture;
        }
    }
    return Draw::Has(spriteName) ? std::string(spriteName) : "";
}

std::string ResourceManager::Get_Sprite(std::string_view spriteName) {
    std::string picture = PictureOf(spriteName);
    if (picture.empty() && !spriteName.empty() && unknownSprites->emplace(spriteName).second)
        Log::Error(fmt::format("[ResourceManager] No atlas knows the sprite {}", spriteName));
    return picture;
}

bool ResourceManager::Get_HasSprite(std::string_view spriteName) { return !PictureOf(spriteName).empty(); }

bool ResourceManager::IsInAtlas(std::string_view picture) {
    return std::ranges::any_of(Instance().atlas_Array, [picture](const Atlas& atlas) {
        return std::ranges::any_of(atlas, [picture](const auto& sprite) { return sprite.second == picture; });
    });
}

std::shared_ptr<const Material> ResourceManager::LoadMaterial(std::string_view key, const Material& sharedMaterial,
                                                              float alpha) {
    std::shared_ptr<const Material>& kept = Instance()._cashingMaterial[key];
    if (!kept) {
        Material faded = sharedMaterial;
        faded.color.a = alpha;
        kept = std::make_shared<const Material>(faded);
    }
    return kept;
}

std::string ResourceManager::GetSprite_Star(int32_t starCount, RarityId rarityId, bool isBig) {
    if (starCount < 1) return "";
    fmt::memory_buffer name;
    fmt::format_to(std::back_inserter(name), "UI_Common_Icon_Star{}_{}_{}", isBig ? "Big" : "", PrintValue(rarityId),
                   starCount - 1);
    return Get_Sprite({name.data(), name.size()});
}

std::string ResourceManager::GetSprite_Star(const SubTableItem_Character& character, bool isBig) {
    return GetSprite_Star(character.starCount, character.rarityId, isBig);
}

std::string ResourceManager::GetSprite_ChallengeGradeIcon(int32_t grade) {
    return Get_Sprite(fmt::format("UI_Flat_icon_challengeGrade_{}", grade));
}

std::string ResourceManager::GetSprite_AssetIcon(std::string_view assetId) {
    const AssetSubTableItem* asset = JTableManager::IsNull() ? nullptr : Tables().Get_AssetSubTableItem(assetId);
    return asset ? Get_Sprite(asset->iconName) : "";
}

std::string ResourceManager::GetSprite_RarityIcon(RarityId rarityId) {
    return rarityId == RarityId::None ? "" : Get_Sprite("UI_Flat_icon_Grade_" + PrintValue(rarityId));
}

std::string ResourceManager::GetSprite_CharacterClassIcon(eCharacterClass characterClass) {
    const std::string_view word = WordAt(kClassWords, int32_t(characterClass));
    return word.empty() ? "" : Get_Sprite(fmt::format("UI_Flat_icon_class_{}", word));
}

std::string ResourceManager::GetSprite_DragonEggGrade(int32_t grade) {
    const std::string_view word = WordAt(kEggGrades, grade);
    return word.empty() ? "" : Get_Sprite(fmt::format("UI_Egg_Rank_{}", word));
}

std::string ResourceManager::GetSprite_EvolutionIcon(std::string_view evolutionId) {
    return Get_Sprite(Cell<SubTable_Evolution>(evolutionId, &SubTableItem_Evolution::Icon));
}

std::string ResourceManager::GetSprite_EvolutionBg(std::string_view evolutionId) {
    return Get_Sprite(Cell<SubTable_Evolution>(evolutionId, &SubTableItem_Evolution::bgSpriteName));
}

std::string ResourceManager::GetSprite_AttributeIcon(std::string_view attributeId) {
    return Get_Sprite(Cell<SubTable_Attribute>(attributeId, &SubTableItem_Attribute::iconSpriteName));
}

std::string ResourceManager::GetSprite_AttributeBg(std::string_view attributeId) {
    return JResources::LoadTexture(Cell<SubTable_Attribute>(attributeId, &SubTableItem_Attribute::bgSpriteName));
}

std::string_view ResourceManager::GetText_DragonEggGrade(int32_t grade) {
    const std::string_view word = WordAt(kEggGrades, grade);
    return word.empty() ? kEggGrades[0] : word;
}

std::string ResourceManager::GetText_CampaignDeckName(std::string_view attributeId) {
    const int32_t order = AttributeId::GetAttributeOrder(attributeId);
    return order < 0 ? "" : Text(fmt::format("Str_UI_Dragon_PresetName_{}", order));
}

const GUIFormationData* ResourceManager::Get_GUIFormationData(std::string_view formationName) {
    const std::vector<GUIFormationData>& all = Instance().guiFormationData_Array;
    const auto found = std::ranges::find(all, formationName, &GUIFormationData::name);
    return found != all.end() ? &*found : nullptr;
}

std::vector<const GUIFormationData*> ResourceManager::Get_GUIFormationData_List(int32_t slotCount) {
    std::vector<const GUIFormationData*> fitting;
    for (const GUIFormationData& formation : Instance().guiFormationData_Array) {
        if (formation.SlotCount() == slotCount) fitting.push_back(&formation);
    }
    return fitting;
}

std::string ResourceManager::GetPoolName_Actor(std::string_view characterId) {
    const std::string_view model = Cell<SubTable_Character>(characterId, &SubTableItem_Character::modelResourceName);
    return model.empty() ? "" : fmt::format("{}_A_Prefab", model);
}

std::string_view ResourceManager::GetPoolName_GUIDragunLuckyChance(eLuckyChanceType type) {
    return type == eLuckyChanceType::Dice ? PrefabPath_DiceLuckyChance : PrefabPath_CoinLuckyChance;
}
