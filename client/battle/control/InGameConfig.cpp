/*
 * Turns the list of offsets into a map on first use, where the later of two equal keys wins.
 */
#include "client/battle/control/InGameConfig.h"

const OrderedMap<std::string, float>& InGameConfig::SpawnZOffsetInfo::OffsetDataDic() {
    if (_offsetDataDic.empty()) {
        for (const OffsetData& data : offsetDataList) _offsetDataDic[data.key] = data.offsetValue;
    }
    return _offsetDataDic;
}
