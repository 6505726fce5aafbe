#pragma once

#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/ui/runes/Runes.h"

class CompGUIScrollPooling;

/// What all runes give together: those that are set, and those that are only owned.
class CompGUIRuneInfoAll : public Component {
public:
    void OnEnable() override;

private:
    void Refresh();

    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<GameObject> empty_obj;

    FIELDS(CompGUIRuneInfoAll, scrollPooling, empty_obj);
};

/// One line of that.
class CompGUIRuneStatItem : public Component {
public:
    void Set(const RuneStatTotal& total);

private:
    Ref<Image> imgStatIcon;
    Ref<Label> txtStat, txtStatValue;
    std::string damageIcon, hpIcon, defenseIcon, ignoreArmorIcon;

    FIELDS(CompGUIRuneStatItem, imgStatIcon, txtStat, txtStatValue, damageIcon, hpIcon, defenseIcon, ignoreArmorIcon);
};
