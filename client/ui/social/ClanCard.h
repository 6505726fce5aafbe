#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Image;
class Label;
struct ClanInfo;

/// A clan's emblem and name, or "[-]" for who is in none.
class ClanCard : public Component, public HasLayoutRole {
public:
    void Show(const ClanInfo* clan, bool isHidden = false);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<GameObject> symbolObj, noSymbolObj;  // one of the two is shown
    Ref<Image> flagImg, symbolImg;
    Ref<Label> nameText;

    FIELDS(ClanCard, symbolObj, noSymbolObj, flagImg, symbolImg, nameText);
};
