#pragma once

#include <string_view>

#include "engine/Component.h"

class InputField;
class Toggle;

/// The words of the developers' commands. None does anything.
struct InGameCheat {
    using Word = std::string_view;

    static constexpr Word Prefix = "@";
    static constexpr Word OneKill = "onekill", NoDie = "nodie", RunSlot = "runslot", GoAttack = "goattack",
                          GoRaid = "goraid", GameSpeed = "gamespeed", ShowStat = "stat", Tutorial = "tutorial",
                          STAGE = "stage", Item = "item", DRAGON = "dragon_reset", STARPOINT = "starpoint",
                          INC_TIME = "inc_time", INIT_TIME = "init_time", INIT_MINIGAME = "init_minigame",
                          INC_MINIGAME_BULLET = "inc_minigame_bullet", CLAN_SKILL_LEVELUP = "cslevel",
                          CLAN_SKILL_APPLYLEVELUP = "csrlevel";
    static constexpr Word ClientCheat[] = {OneKill, NoDie, RunSlot, GoAttack, GoRaid, GameSpeed, ShowStat};
    static constexpr Word RestartCheat[] = {STAGE, STARPOINT};

    /// Whether it was a command.
    static bool Run(std::string_view /*message*/) { return false; }
};

/// The switches of the developers' panel, which no player reaches.
class InGameCheatPopup : public Component {
    Ref<Toggle> tutorialSkip, allContentsOpen;
    Ref<InputField> pidTextField;

    FIELDS(InGameCheatPopup, tutorialSkip, allContentsOpen, pidTextField);
};
