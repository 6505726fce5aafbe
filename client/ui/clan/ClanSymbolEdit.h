#pragma once

#include "client/DOduradira/SharedWithServer/Define/EmblemPart.h"
#include "client/ui/clan/ClanHead.h"
#include "client/ui/framework/Screen.h"

/// A flag or a symbol to choose.
class ClanSymbol : public Component, public HasLayoutRole {
public:
    void SetData(std::string_view sprite, bool isEquip) const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<Image> partImg;
    Ref<GameObject> equippedMark;

    FIELDS(ClanSymbol, partImg, equippedMark);
};

/// Where an emblem is put together.
class ClanSymbolEdit : public Component {
public:
    /// `onDone` gets the names of flag and symbol. Until the first tap no part is marked.
    void Init(Callback<std::string, std::string> onDone, std::string flag, std::string symbol);

private:
    void OnClickFlag(Ref<ClanSymbol> cell);
    void OnClickSymbol(Ref<ClanSymbol> cell);
    void OnClickEdit();
    void ShowParts(Ref<CompGUIScrollPooling> list, const EmblemPart& all, std::string_view chosen, ListLook look) const;

    Ref<CompGUIScrollPooling> flagList, symbolList;
    Ref<ClanEmblem> preview;

    std::string _flagId, _symbolId;
    Callback<std::string, std::string> _callBackFunc;

    FIELDS(ClanSymbolEdit, flagList, symbolList, preview);
    ACTIONS(ClanSymbolEdit, OnClickFlag, OnClickSymbol, OnClickEdit);
};
