#pragma once

#include "engine/Component.h"

/// Gives the label of its object, or else its button, a text of the string table.
class JGuiLocalization : public Component {
public:
    std::string strId;
    bool useFormat = false;
    std::string format = "{0}";  // where the text stands

    std::string Get_String() const;
    void Apply();

    void OnStart() override { Apply(); }

    FIELDS(JGuiLocalization, strId, useFormat, format);
};
