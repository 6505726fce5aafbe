#pragma once

#include "client/DOduradira/JScriptableSingleton.h"
#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/math/Vector.h"
#include "engine/values/OrderedMap.h"

struct Material;
struct SubTableItem_Character;

/// Where the slots of a formation lie on a screen.
struct GUIFormationData {
    std::string name;
    std::vector<Vector3> positionArray{3};

    int32_t SlotCount() const { return int32_t(positionArray.size()); }
    FIELDS(GUIFormationData, name, positionArray);
};

/// Turns the game's ids into the names of pools, templates and pictures. A sprite is the name that an Image takes. What
/// has no row or no picture gives an empty text.
class ResourceManager : public JScriptableSingleton<ResourceManager> {
public:
    using Name = std::string_view;

    static constexpr char REVIVE_EFFECT[] = "respawn_eff", REVIVE_READY_EFFECT[] = "respawn_buff_loop_eff";
    static constexpr char PrefabPath_CoinLuckyChance[] = "CoinChance_Prefab",
                          PrefabPath_DiceLuckyChance[] = "DiceChance_Prefab";

    // Sprites

    /// From the first atlas that has it; else the picture of this very name.
    static std::string Get_Sprite(std::string_view spriteName);
    static bool Get_HasSprite(std::string_view spriteName);
    /// Whether an atlas has this picture, under whatever name.
    static bool IsInAtlas(std::string_view picture);

    static std::string GetSprite_XIcon() { return Get_Sprite("UI_Common_XIcon"); }
    static std::string GetSprite_XIconSlim() { return Get_Sprite("UI_Common_XIconslim"); }
    static std::string GetSprite_Star(int32_t starCount, RarityId rarityId, bool isBig);
    static std::string GetSprite_Star(const SubTableItem_Character& character, bool isBig);
    static std::string GetSprite_ChallengeGradeIcon(int32_t grade);
    static std::string GetSprite_AssetIcon(std::string_view assetId);
    static std::string GetSprite_RarityIcon(RarityId rarityId);
    static std::string GetSprite_CharacterClassIcon(eCharacterClass characterClass);
    static std::string GetSprite_DragonEggGrade(int32_t grade);
    static std::string GetSprite_EvolutionIcon(std::string_view evolutionId);
    static std::string GetSprite_EvolutionBg(std::string_view evolutionId);
    static std::string GetSprite_AttributeIcon(std::string_view attributeId);
    /// A counted load of JResources.
    static std::string GetSprite_AttributeBg(std::string_view attributeId);

    /// Kept under the key from the first time on, whatever the others say then.
    static std::shared_ptr<const Material> LoadMaterial(std::string_view key, const Material& sharedMaterial,
                                                        float alpha);

    // Texts

    static std::string_view GetText_DragonEggGrade(int32_t grade);  // "C" to "SS"
    static std::string GetText_CampaignDeckName(std::string_view attributeId);

    // Formations

    static const GUIFormationData* Get_GUIFormationData(std::string_view formationName);  // null when there is none
    static std::vector<const GUIFormationData*> Get_GUIFormationData_List(int32_t slotCount);

    // Pools

    static std::string GetPoolName_Actor(std::string_view characterId);
    static std::string GetPoolName_PartySpawner(std::string partySpawnerId) { return partySpawnerId; }
    static Name GetPoolName_GUIDragunLuckyChance(eLuckyChanceType type);
    static Name GetPoolName_GUIInGameConditionInfo() { return "GUIInGameConditionInfo_Prefab"; }
    static Name GetPoolName_GUIInGameOneLineSppech() { return "GUIInGameSkill_OneLineSpeech"; }
    static Name GetPoolName_GUIInGameHpBar() { return "GUIInGameHpBar_Prefab"; }
    static Name GetPoolName_GUIInGameMessage() { return "GUIInGameMessage_Prefab"; }
    static Name GetPoolName_GUIInGameCombinedTarget() { return "GUIInGameCombinedTarget_Prefab"; }
    static Name GetPoolName_GUIInGameDragonDetail() { return "GUIInGameDragonDetail_Prefab"; }
    static Name GetPoolName_GUIInGameDamage() { return "GUIInGameDamage_Prefab"; }
    static Name GetPoolName_GUIInGameDamageMasterNormal() { return "GUIInGameDamageMasterNormal_Prefab"; }
    static Name GetPoolName_GUIInGameDamageMasterCritical() { return "GUIInGameDamageMasterCritical_Prefab"; }
    static Name GetPoolName_GUIInGameDamageServantNormal() { return "GUIInGameDamageServantNormal_Prefab"; }
    static Name GetPoolName_GUIInGameDamageServantCritical() { return "GUIInGameDamageServantCritical_Prefab"; }
    static Name GetPoolName_GUIInGameDamageMasterDodge() { return "GUIInGameDamageMasterDodge_Prefab"; }
    static Name GetPoolName_GUIInGameDamageMasterCriticalDodge() { return "GUIInGameDamageMasterCriticalDodge_Prefab"; }
    static Name GetPoolName_GUIInGameDamageMasterBonusCritical() { return "GUIInGameDamageMasterBonusCritical_Prefab"; }
    static Name GetPoolName_GUIInGameDamageMasterBonusCriticalDodge() {
        return "GUIInGameDamageMasterBonusCriticalDodge_Prefab";
    }
    static Name GetPoolName_GUIInGameRecoveryHP() { return "GUIInGameDamageMasterRecoveryHP_Prefab"; }
    static Name GetReviveEffect() { return REVIVE_EFFECT; }
    static Name GetReviveReadyEffect() { return REVIVE_READY_EFFECT; }

    // Templates

    static Name GetPrefabPath_GUISynopsys() { return "GUI/Prefab/PopSynopsis"; }
    static Name GetPrefabPath_GUIStageClearResult() { return "GUIStageClearResult_Prefab"; }
    static Name GetPrefabPath_GUIStageFailResult() { return "GUIStageFailResult_Prefab"; }
    static Name GetPrefabPath_GUIChapterMove() { return "GUIStageClearResult_Chapter_Prefab"; }
    static Name GetPrefabPath_GUIChapterFailGuide() { return "GUIStageFailResultGuide_Prefab"; }
    static Name GetPrefabPath_GUIStageHurryUp() { return "GUIStageHurryUp_Prefab"; }
    static Name GetPrefabPath_CompSkyFieldCamera() { return "CompSkyFieldCamera_Prefab"; }
    static Name GetPrefabPath_GUIJPopWindowItem_GetReward() { return "GUIJPopWindowItem_GetReward_Prefab"; }
    static Name GetPrefabPath_GUIJPopWindowItem_WorldSelectConfirm() {
        return "GUIJPopWindowItem_WorldSelectConfirm_Prefab";
    }
    static Name GetPrefabPath_GUIPlayerLevelUp_Prefab() { return "GUIPlayerLevelUp_Prefab"; }
    static Name GetPrefabPath_GUIGetCharacterDirector_Prefab() { return "GUIGetCharacterDirector_Prefab"; }
    static Name GetPrefabPath_GUIJPopWindowItem_GetNewCharacter() { return "GUIJPopWindowItem_GetNewDragon_Prefab"; }

private:
    using Atlas = OrderedMap<std::string, std::string>;  // pictures by names of sprites, in which * is any text

    /// Empty when no atlas knows it.
    static std::string PictureOf(std::string_view spriteName);

    OrderedMap<std::string, std::shared_ptr<const Material>> _cashingMaterial;
    std::vector<Atlas> atlas_Array;
    std::vector<GUIFormationData> guiFormationData_Array;

    FIELDS(ResourceManager, atlas_Array, guiFormationData_Array);
};
