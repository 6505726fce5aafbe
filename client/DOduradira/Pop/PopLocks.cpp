#include "client/DOduradira/Pop/PopLocks.h"

#include "client/DOduradira/Services/JTouchInput.h"

void PopLocks::Set(std::string_view label) const {
    if (JTouchInput::IsNull()) return;
    JTouchInput& input = *JTouchInput::Instance();
    blocksWorld ? input.Add_DisallowRayInputLabel(label) : input.Remove_DisallowRayInputLabel(label);
    blocksUI ? input.Add_DisallowUIInputLabel(label) : input.Remove_DisallowUIInputLabel(label);
    forcesUI ? input.Add_ForceAllowUIInputLabel(label) : input.Remove_ForceAllowUIInputLabel(label);
}
