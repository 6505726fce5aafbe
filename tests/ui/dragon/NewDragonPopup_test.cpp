#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/dragon/CompGUIJPopWindowItem_GetCharacter.h"
#include "client/ui/framework/Screen.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

class NewDragonPopup : public ScreenTest {
protected:
    using Popup = CompGUIJPopWindowItem_GetCharacter;

    static const DataCharacter& Grown(RarityId rarity) {
        for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
            if (line.CharacterType() == CharacterType::Uncommon && line.RarityId() == rarity)
                return *line.Get_DataCharacterByStar(7);
        }
        throw std::runtime_error("no such dragon");
    }
};

TEST_F(NewDragonPopup, PresentsADragonAndOffersToCloseItWhenNobodyCanMissHim) {
    struct Case {
        RarityId rarity;
        float stays;  // seconds in which it can't be closed
    };
    for (const Case& each : {Case{RarityId::Epic, 1}, Case{RarityId::Legendary, 5.5f}}) {
        const DataCharacter& dragon = Grown(each.rarity);
        const auto popup = Popup::CreateNewDragon(&dragon, "", true, 12, 2);
        Advance(0.8);
        SavePicture(Format("reveal/{0}-opening", {NameOf(each.rarity)}));
        Advance(each.stays - 1);
        EXPECT_EQ(ValueOf(*ShownAt("closeBtn"), "alpha"), "0");
        Tap("closeBtn");
        EXPECT_TRUE(popup && popup->IsRunning());
        Advance(1);
        SavePictures(Format("reveal/{0}", {NameOf(each.rarity)}));
        EXPECT_EQ(ValueOf(*ShownAt("closeBtn"), "alpha"), "1");
        EXPECT_EQ(TextOf("called/words"), dragon.CharSubTableItem().CharacterName());
        EXPECT_EQ(TextOf("getCountObj/words"), "X2");
        EXPECT_EQ(TextOf("awakenStoneObj/words"), "X12");
        EXPECT_EQ(ShownAt("awakenStoneObj/icon")->GetComponent<Image>()->picture, "icon/stone_dream");
        Tap("closeBtn");
        Advance(1);
        EXPECT_FALSE(popup && popup->IsRunning());
    }
}

TEST_F(NewDragonPopup, LeavesOutWhatIsNotWorthSaying) {
    Popup::CreateNewDragon(&Grown(RarityId::Rare), "", false, 0, 1);
    Advance(1.5);
    for (const char* part : {"getCountObj", "awakenStoneObj", "isNewObj"}) EXPECT_FALSE(IsShown(part)) << part;
}

TEST_F(NewDragonPopup, SaysWhatOneMoreOfALineIsGoodFor) {
    const auto& lines = MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic;
    const auto growing = std::ranges::find_if(lines, [](const auto& entry) {
        return entry.second.CharacterType() == CharacterType::Uncommon && entry.second.IsExistNextEvolution();
    });
    ASSERT_NE(growing, lines.end());
    const DataEvolutionSet& line = growing->second;
    Popup::CreateNewDragon(line.Get_DataCharacterByStar(7), "", false, 0, 1);
    Advance(1.5);
    SavePictures("reveal/copy");
    EXPECT_THAT(TextOf("copiesObj/words"),
                testing::HasSubstr(Format("{0}/{1}", {line.count, line.GetEvolutionStepUpCostCharCount()})));
}

TEST_F(NewDragonPopup, SaysOfWhoIsGrownHowFarHisNextAwakeningIs) {
    const DataCharacter& dragon = Grown(RarityId::Rare);
    auto& line =
        *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(dragon.DataEvolSet()->evolSetId);
    line.evolution = 7, line.awaken = 3, line.count = 1;
    Popup::CreateNewDragon(&dragon, "", false, 0, 1);
    Advance(1.5);
    SavePictures("reveal/grown");
    EXPECT_EQ(TextOf("copiesObj/words"), Format("+4: 1/{0}", {line.GetAwakenNeedCharCount()}));
    EXPECT_FALSE(IsShown("canGrow"));
}

}  // namespace
