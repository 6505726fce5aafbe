/*
 * Registers the store class during static initialisation, before any player needs it.
 */
#include "client/data/player/SubPlayerData_SingularEvent.h"

STORE(SubPlayerData_SingularEvent);
