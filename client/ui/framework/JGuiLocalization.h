#pragma once

#include "engine/Component.h"

/// Gives the label of its object a text of the string table.
class JGuiLocalization : public Component {
public:
    std::string strId;

    void Apply();

    FIELDS(JGuiLocalization, strId);
};
