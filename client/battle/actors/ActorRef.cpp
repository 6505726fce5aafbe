/*
 * Ties a reference to the actor's present `_life`; a null pointer gives an empty one.
 */
#include "client/battle/actors/ActorRef.h"

#include "client/battle/actors/CompActor.h"

ActorRef::ActorRef(CompActor& actor) : Ref(actor, actor._life) {}
ActorRef::ActorRef(CompActor* actor) : ActorRef(actor ? ActorRef(*actor) : ActorRef()) {}
