#include "engine/input/Pointer.h"

COMPONENT(PointerTrigger);

bool PointerTrigger::IsHeard(Hook hook) const {
    switch (hook) {
        case Hook::PointerDown: return onDown.HasHandlers();
        case Hook::PointerUp: return onUp.HasHandlers();
        case Hook::PointerClick: return onClick.HasHandlers();
        case Hook::PointerEnter: return onEnter.HasHandlers();
        case Hook::PointerExit: return onExit.HasHandlers();
        case Hook::DragBegin: return onDragBegin.HasHandlers();
        case Hook::Drag: return onDrag.HasHandlers();
        case Hook::DragEnd: return onDragEnd.HasHandlers();
        default: return false;
    }
}
