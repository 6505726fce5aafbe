#include "client/reserve/screens/IShopAdAlarm.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "tests/ScreenTest.h"

namespace {

struct SwitchedAlarm : Component, IShopAdAlarm {
    bool isOn = false;
    bool CheckEnabled() const override { return isOn; }
    FIELDS(SwitchedAlarm, isOn);
};
COMPONENT(SwitchedAlarm);

using ChargeWidgets = ScreenTest;

TEST_F(ChargeWidgets, ShowTheFirstAlarmThatIsOn) {
    const Ref<GameObject> shop = BuildObject(R"(CompGUIShopAlarmManager
  alarm : SwitchedAlarm x3
    isOn = false | true | true
  shopAlarmList = alarm.0 | alarm.1 | alarm.2
  stateGroup
    items = 1: | 2: | 3:
)");
    Do("advance 1.1");
    EXPECT_EQ(shop->GetComponentInChildren<CompGUIStateGroup>()->SelectedId(), "2");
}

/// No ticket is named that pays for a charge.
TEST_F(ChargeWidgets, KeepTheMarkOfAChargeDark) {
    const Ref<GameObject> mark = BuildObject(R"(CompGUIAdChargeMark
  chargeTicketAssetId = Asset_SlotTicket
  markGo
)");
    Do("advance 1.1");
    EXPECT_FALSE(mark->FindBelow("markGo")->IsActive());
}

}  // namespace
