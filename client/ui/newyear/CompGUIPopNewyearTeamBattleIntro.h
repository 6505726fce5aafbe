#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/ui/framework/Screen.h"

class Animator;
class CompGUIStateGroup;

/// The side on which the player stands this season, or how the last season ended for it.
class CompGUIPopNewyearTeamBattleIntro : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopNewyearTeamBattleIntro;
    struct Question {
        NewYearTeamType team = {};
        std::optional<bool> hasWon = {};      // none: he is welcomed
        std::optional<int32_t> percent = {};  // that his side had of all; not every server tells it
    };
    using Answer = bool;  // always true

    void Show(const Question& question, Callback<Answer> onClosed);

private:
    void OnClickGo() { _onClosed(true); }

    Ref<GameObject> intro_obj, result_obj;
    Ref<CompGUIStateGroup> introStateGroup;   // TeamA, TeamB
    Ref<CompGUIStateGroup> resultStateGroup;  // TeamAWin, TeamALoose, TeamBWin, TeamBLoose
    Ref<Label> shareText;
    Callback<Answer> _onClosed;

    FIELDS(CompGUIPopNewyearTeamBattleIntro, intro_obj, result_obj, introStateGroup, resultStateGroup, shareText);
    ACTIONS(CompGUIPopNewyearTeamBattleIntro, OnClickGo);
};
