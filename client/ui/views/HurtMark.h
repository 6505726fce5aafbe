#pragma once

#include "engine/Component.h"

class DataEvolutionSet;

/// On a dragon's portrait, as long as other players' attacks keep it from fighting.
class HurtMark : public Component {
public:
    /// Null for nobody.
    void Set(const DataEvolutionSet* line);

private:
    void Refresh() const;

    Ref<const DataEvolutionSet> _line;
    FIELDS(HurtMark);
};
