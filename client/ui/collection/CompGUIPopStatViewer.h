#pragma once

#include "client/ui/framework/CompGUIPop.h"

class InputField;
class Label;

/// For developers: of what a dragon's strength is made. No player's screen opens it.
class CompGUIPopStatViewer : public CompGUIPop {
public:
    void Open() override;
    /// For the line that was typed in; empty for one that he doesn't own.
    std::string ToLog() const;

private:
    void OnClickSearchBtn();
    void OnClickToFileBtn() const;

    Ref<InputField> inputField;
    Ref<Label> logText;

    FIELDS(CompGUIPopStatViewer, inputField, logText);
    ACTIONS(CompGUIPopStatViewer, OnClickSearchBtn, OnClickToFileBtn);
};
