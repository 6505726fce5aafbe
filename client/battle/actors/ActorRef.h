#pragma once

#include "engine/base/Ref.h"

class CompActor;

/// An actor in the life that it has now. Pools give an actor's object to one fighter after another, and this is empty
/// as soon as the present one has left: keep it, where a Ref would follow the object into its next life.
class ActorRef : public Ref<CompActor> {
public:
    ActorRef() = default;
    ActorRef(std::nullptr_t) {}
    ActorRef(CompActor& actor);
    ActorRef(CompActor* actor);  // may be null
};
