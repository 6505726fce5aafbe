#pragma once

#include <algorithm>
#include <vector>

#include "client/battle/actors/ActorTypes.h"

/// Hit targets that are spared, in the order in which they were added. They are few.
class HitTargetSet {
public:
    bool Contains(CompBeHittableUid uid) const { return std::ranges::find(_uids, uid) != _uids.end(); }
    void Add(CompBeHittableUid uid) {
        if (!Contains(uid)) _uids.push_back(uid);
    }
    void Add(const HitTargetSet& others) {
        for (const CompBeHittableUid uid : others._uids) Add(uid);
    }
    /// None when it is empty.
    CompBeHittableUid Last() const { return _uids.empty() ? CompBeHittableUid::None : _uids.back(); }
    /// Keeps its memory.
    void Clear() { _uids.clear(); }

private:
    std::vector<CompBeHittableUid> _uids;
};
