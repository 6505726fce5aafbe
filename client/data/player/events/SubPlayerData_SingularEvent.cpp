/*
 * Passes the class to STORE; its code is all in the header.
 */
#include "client/data/player/events/SubPlayerData_SingularEvent.h"

STORE(SubPlayerData_SingularEvent);
