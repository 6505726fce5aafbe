#pragma once

#include <string_view>

class LocalServer;

/// What a person tells the server, one order a line. Throws for the first line that is none, or can't be carried out.
///
///     drop COMMAND [TIMES]            also cut, garble and repeat: see Faults.h. COMMAND is a path, or "any";
///                                     for the push channel it is "link" or "push": see PushServer.h
///     delay COMMAND SECONDS [TIMES]
///     refuse COMMAND STATUS [TIMES]   a number, or a name such as Maintenance
///     break BYTES                     the connection of each download, once so many of the file have left
///     mend                            no more faults
///     attack                          this and the next four happen to every player
///     raid
///     invite                          a newcomer comes by the invitation of every player
///     admit                           to the first clan
///     expel
///     mail ITEM COUNT                 to every player; before there is one, to those who come
///     stage N                         puts him at that stage of the campaign, with a team for it
///     give ITEM COUNT
///     next SUBJECT ROW                what the dice of that subject show next, where it is possible: "next slot 10004"
///     seed N                          all later throws of the dice repeat for it
///     quiet                           no rival speaks in the chat any more
///     open EVENT                      out of its turn, or again: such as RACE, LUCKY_POUCH or Summon
///     close EVENT                     until it is opened
///     notice SECONDS TEXT             tells every player so, now and again for so long
///     flag NAME 1                     or 0: what the operators switch, such as couponOnOff
///     clock 2025-03-01T07:59:50Z
///     advance SECONDS
///     after COMMAND ORDER             once, when that command has next been served
///     in SECONDS ORDER                later, in real time; what goes wrong then is logged
void CarryOut(LocalServer& server, std::string_view orders);
