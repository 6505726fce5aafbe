#pragma once

#include "client/DOduradira/JScriptableSingleton.h"

/// From what PowValueDic is computed, and two trials of how exact powers and sums are.
class PowValueManager : public JScriptableSingleton<PowValueManager> {
public:
    // Where a designer's tool writes the values, and the name of that file and of its class
    std::string polderPath = "Assets/DOduradira/SharedWithServer/Define", fileAndClassName = "PowValueDic";
    int32_t maxLevel = 50'000, samplingInterval = 100;
    std::vector<int64_t> multipliedPowerList{158566, 128565, 158750, 8000,   40000, 20000,
                                             30000,  150000, 125000, 128000, 37000, 118000};  // times 100,000

    // What the first trial has found: each different result once
    std::vector<double> doubleValueList;
    std::vector<int64_t> longValueList;

    void Test2(int32_t startLevel, int32_t endLevel, float power);
    /// So many tenths, added up in single precision and rounded.
    static int32_t Test3(int32_t addCount);
    /// Nothing here: PowValueDic computes its values itself.
    void CreateCSFile() const {}

    FIELDS(PowValueManager, polderPath, fileAndClassName, maxLevel, samplingInterval, multipliedPowerList);
};
