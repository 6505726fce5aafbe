#pragma once

#include "engine/objects/Component.h"

class Toggle;

/// Two toggles, of which one is checked. Becoming unchecked says nothing.
class TwoToggles : public Component {
public:
    void OnStart() override;

protected:
    virtual bool Value() const = 0;
    virtual void SetValue(bool isOn) = 0;
    /// As a finger would.
    void Check(bool isOn) const;

private:
    void Wire(const Ref<Toggle>& toggle, bool meaning);

    Ref<Toggle> onToggle, offToggle;

    FIELDS(TwoToggles, onToggle, offToggle);
};
