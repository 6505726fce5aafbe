#pragma once

#include "client/ui/framework/CompGUIPop.h"

struct ResRankingBasic;

/// The best players of a mode.
class CompGUIPop_LeaderBoard : public CompGUIPop {
public:
    void Init(std::string_view worldId, const ResRankingBasic& data);
};
