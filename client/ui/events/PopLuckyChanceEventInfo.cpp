/*
 * Shows how far the lucky slot's gauge is charged, as a count, a fraction, a percentage and a
 * slider, reading the player's data and the configured condition each time the popup opens.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/Table.h"
#include "client/ui/framework/Screen.h"

namespace {

/// How near the next certain lucky spin is.
class PopLuckyChanceEventInfo : public CompGUIPop {
public:
    void Open() override {
        const auto& player = MyPlayerData().Get<SubPlayerData_GameInfo>();
        const int32_t condition = Tables().Get_ConfigInt(ConfigId::SuperChancePointCondition);
        // Both sides become floats first, because whole numbers would divide to 0 until the gauge
        // is full. A gauge of 30 with a condition of 120 gives 0.25: the text reads 30/120, the
        // percentage is made from 25 and the slider stands at 0.25.
        const float share = float(player.LuckySlotChargingGauge()) / float(condition);
        currentCntText->text = FormatValue(player.LuckySlotChargingCnt(), "N0");
        currentGaugeText->text = Format("{0}/{1}", {player.LuckySlotChargingGauge(), condition});
        gaugePercentText->text = "(" + PercentText(share * 100, "0.##") + ")";
        gaugeSlider->Set(share);
    }

private:
    Ref<Label> currentCntText, currentGaugeText, gaugePercentText;
    Ref<Slider> gaugeSlider;

    FIELDS(PopLuckyChanceEventInfo, currentCntText, currentGaugeText, gaugePercentText, gaugeSlider);
};
COMPONENT(PopLuckyChanceEventInfo);

}  // namespace
