#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "tests/Journey.h"

namespace {

/// The pedlar's trail, from his first gift to the prize at the gauge's end.
struct JourneyOffersTrail : Journey {
    JourneyOffersTrail() : Journey("offers") {
        Order("stage 30");
        EnterBattle();
        OpenStore();
        Do("advance 1.5");
        AwaitStage();
    }

    void TakeStep() {
        Tap("itemGroup/template[0]/buy");
        Do("advance 0.1");
        if (IsShown("StoreSheet")) AgreeToPay();
        AwaitLink();
        Do("advance 1");
        AwaitLink();
    }
};

TEST_F(JourneyOffersTrail, LeadsByFreeAndPaidStepsToAPrizeAndOn) {
    TapAndWait("relayShopbutton");
    Picture("trail");
    const int64_t gems = Kept().Count(AssetId::Asset_GemCash).ToInt64();
    for (int32_t step = 1; step <= 6; ++step) {
        TakeStep();
        if (step == 3) Picture("trail-gains");
        Do("back\nadvance 1");
        if (step == 6) {
            Do("advance 0.8");
            Picture("trail-prize");
            Do("back\nadvance 1");
        }
        Do("advance 2");
    }
    Picture("trail-again");
    EXPECT_EQ(Kept().Count(AssetId::Asset_GemCash), gems + 250 + 600);
}

}  // namespace
