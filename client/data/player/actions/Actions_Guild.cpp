/*
 * Registers the start and end actions of guild battles through ACTION.
 */
#include "client/data/player/actions/Actions_Guild.h"

ACTION(ActionItem_GuildBoss_End, 1018001);
ACTION(ActionItem_GuildBoss_Start, 1018003);
ACTION(ActionItem_GuildConquest_End, 1047002);
ACTION(ActionItem_GuildConquest_Start, 1047001);
