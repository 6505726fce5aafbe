#include "client/DOduradira/Services/ResourceManager.h"

#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/view/Visual.h"
#include "tests/Game.h"

namespace {

using ResourceNames = GameTest;
using Names = ResourceManager;

TEST_F(ResourceNames, SpritesComeFromTheFirstAtlasThatHasThem) {
    Content::Put("config/ResourceManager.json", R"({"atlas_Array": [
        {"UI_Common_Icon_Star_Epic_2": "three", "UI_Common_Icon_StarBig_*": "big"}, {"UI_Common_*": "other"}]})");
    EXPECT_EQ(Names::GetSprite_Star(3, RarityId::Epic, false), "three");
    EXPECT_EQ(Names::GetSprite_Star(3, RarityId::Epic, true), "big");
    EXPECT_EQ(Names::GetSprite_Star(2, RarityId::Epic, false), "other");
    EXPECT_EQ(Names::Get_Sprite("icon/gold"), "icon/gold");
    EXPECT_FALSE(Names::Get_HasSprite("UI_Lost") || Names::Get_HasSprite(""));
}

TEST_F(ResourceNames, EveryFixedSpriteHasAPictureAndNoOtherValue) {
    std::vector sprites{Names::GetSprite_XIcon(), Names::GetSprite_XIconSlim(), Names::GetSprite_ChallengeGradeIcon(3)};
    for (int i = 0; i < 4; ++i) sprites.push_back(Names::GetSprite_RarityIcon(RarityId(i + 1)));
    for (int i = 0; i < 4; ++i) sprites.push_back(Names::GetSprite_CharacterClassIcon(eCharacterClass(i)));
    for (int i = 0; i < 5; ++i) sprites.push_back(Names::GetSprite_DragonEggGrade(i));
    for (int i = 1; i <= 7; ++i) sprites.push_back(Names::GetSprite_Star(i, RarityId::Rare, i % 2));
    EXPECT_THAT(sprites, testing::Each(testing::Truly(Draw::Has)));

    EXPECT_EQ(Names::GetSprite_RarityIcon(RarityId::None) + Names::GetSprite_DragonEggGrade(5), "");
    EXPECT_EQ(Names::GetText_DragonEggGrade(5), "C");
}

TEST_F(ResourceNames, RowsNameTheRest) {
    StartServices();
    EXPECT_EQ(Names::GetPoolName_Actor("ember"), "");
    UseTables({{"Character", "Id\tModelResourceName\nember\tFire01\n"},
               {"Attribute", "AttributeId\tIconSpriteName\tBgSpriteName\nFire\ticon/fire\tbg/volcano_far\n"},
               {"StringCommon_String", "StrID\tEnglish\nStr_UI_Dragon_PresetName_2\tWaves\n"}});
    EXPECT_EQ(Names::GetPoolName_Actor("ember"), "Fire01_A_Prefab");
    EXPECT_EQ(Names::GetSprite_AttributeIcon("Fire") + Names::GetSprite_AttributeBg("Fire"), "icon/firebg/volcano_far");
    EXPECT_EQ(Names::GetSprite_AttributeBg("Ice") + Names::GetSprite_AssetIcon("lost"), "");
    EXPECT_EQ(Names::GetText_CampaignDeckName("Water") + Names::GetText_CampaignDeckName("Ice"), "Waves");
}

TEST_F(ResourceNames, AMaterialIsMadeOnceForItsKey) {
    const Material fire{.color = Color::Hex(0xff8800)};
    const auto faded = Names::LoadMaterial("fire", fire, 0.5f);
    EXPECT_EQ(faded->color, (Color{fire.color.r, fire.color.g, fire.color.b, 0.5f}));
    EXPECT_EQ(Names::LoadMaterial("fire", {}, 1), faded);
    EXPECT_NE(Names::LoadMaterial("smoke", fire, 0.5f), faded);
}

TEST_F(ResourceNames, FormationsAreFoundByNameAndSize) {
    EXPECT_THAT(Names::Get_GUIFormationData_List(5), testing::ElementsAre(Names::Get_GUIFormationData("Formation5_0")));
    EXPECT_FALSE(Names::Get_GUIFormationData("Circle"));
}

}  // namespace
