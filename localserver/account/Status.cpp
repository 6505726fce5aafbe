// What a client asks while it merely runs.

#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/account/Login.h"
#include "localserver/events/Attendance.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
