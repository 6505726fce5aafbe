#pragma once

#include "engine/Component.h"

/// Gives back the loads that were made for its object, when that is hidden. JResources adds it.
class JResourceChecker : public Component {
public:
    /// Once for each load.
    void Add(std::string name) { _assetNames.push_back(std::move(name)); }

    void OnDisable() override;

private:
    std::vector<std::string> _assetNames;

    FIELDS(JResourceChecker);
};
