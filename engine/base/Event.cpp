/*
 * Keeps the handlers of an event in one counted List, which running raises share. Adding and
 * removing go through HandlersToChange, which first copies the List if a raise still reads it, so
 * that the raise goes on over the old handlers. Release gives up one share and deletes the List
 * with the last. Handlers whose owner has gone may stay in the list, passed over, until an add
 * finds it full and sweeps them out.
 */
#include "engine/base/Event.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace detail {

namespace {

bool IsSilent(const AnyCallback& handler) { return !handler.owner.life.GoesOn(); }

}  // namespace

AnyEvent& AnyEvent::operator=(AnyEvent&& other) noexcept {
    // The inner exchange runs first, so an event moved onto itself keeps its list.
    Release(std::exchange(_list, std::exchange(other._list, nullptr)));
    return *this;
}

bool AnyEvent::HasHandlers() const { return !std::ranges::all_of(Handlers(), IsSilent); }

void AnyEvent::AddUntyped(AnyCallback handler) const {
    if (IsSilent(handler)) return;
    std::vector<AnyCallback>& handlers = HandlersToChange();
    // Sweeping at full capacity can save the vector from growing, and spares the other adds the
    // walk.
    if (handlers.size() == handlers.capacity()) std::erase_if(handlers, IsSilent);
    handlers.push_back(std::move(handler));
}

void AnyEvent::AddWire(const EventShape& shape, Tracked& source, std::shared_ptr<Wire> wire) const {
    AddUntyped({.owner = {&source, source.PresentLife()}, .callee = shape.wireCallee, .state = std::move(wire)});
}

const Wire* AnyEvent::WireOf(const AnyCallback& handler) {
    return handler.callee->ownerType == kIdentity<Wire> ? static_cast<const Wire*>(handler.state.get()) : nullptr;
}

void AnyEvent::RemoveUntyped(const AnyCallback& handler) const {
    for (size_t i = Handlers().size(); i-- > 0;) {
        if (Handlers()[i] != handler || IsSilent(Handlers()[i])) continue;
        // The List is copied only now that a match is found. The copy keeps the order, so `i`
        // still fits.
        std::vector<AnyCallback>& handlers = HandlersToChange();
        handlers.erase(handlers.begin() + ptrdiff_t(i));
        return;
    }
}

void AnyEvent::RemoveAllOf(const Tracked* owner) const {
    if (_list) std::erase_if(HandlersToChange(), [&](const AnyCallback& one) { return one.owner.target == owner; });
}

void AnyEvent::LogCaught(const AnyCallback& handler) { Log::Caught(TypeName(*handler.callee->ownerType)); }

std::vector<AnyCallback>& AnyEvent::HandlersToChange() const {
    if (!_list) {
        _list = new List;
    } else if (_list->users > 1) {
        Release(std::exchange(_list, new List{_list->handlers}));
    }
    return _list->handlers;
}

void AnyEvent::Release(List* list) {
    if (list && --list->users == 0) delete list;
}

}  // namespace detail
