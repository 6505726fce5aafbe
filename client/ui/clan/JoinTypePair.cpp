/*
 * Sets both switches together, the second to the opposite of the first.
 */
#include "client/ui/clan/JoinTypePair.h"

void JoinTypePair::Show(bool isAutoJoin) const {
    autoJoinToggle->SetState(isAutoJoin, "ON", "OFF", false);
    acceptJoinToggle->SetState(!isAutoJoin, "ON", "OFF", false);
}
