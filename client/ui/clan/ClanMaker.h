/*
 * Declares the form for founding or changing a clan. Its choices live partly in the input fields
 * and partly in members: the name, notice and star number are read from the fields when sending,
 * the join type and emblem ids from the members.
 */
#pragma once

#include "client/ui/clan/ClanSymbolEdit.h"
#include "client/ui/clan/JoinTypePair.h"

/// Where a clan is founded, and where its leader changes it.
class ClanMaker : public Component {
public:
    /// It gets the clan, and whether it is new.
    void SetCallBackCreate(Callback<ClanInfo, bool> onDone) { _funcCallBackCreate = std::move(onDone); }

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowNewClan();
    void ShowClan(const ClanInfo& clan);
    void CallBackEditSymbol(std::string flagId, std::string symbolId);
    void SetJoinType(bool isAutoJoin);
    void AutoJoinToggle(bool isOn) { SetJoinType(isOn); }
    // Mirrors the toggle above: on here stores false, the same as off there.
    void AcceptJoinToggle(bool isOn) { SetJoinType(!isOn); }
    void OnClickMinus() { StepLimitStar(-1); }
    void OnClickPuls() { StepLimitStar(1); }
    void StepLimitStar(int32_t step);
    /// None when the field holds no number.
    std::optional<int32_t> TryParseReqStar() const;
    void OnCllickSymbolEdit();
    // A template with its body in the source file, so it can be called only from there.
    bool Describe(auto& request) const;
    void OnClickMake();
    Routine CR_Create();
    Routine CR_Modify();

    Ref<GameObject> tip, nameGroup, costGroup, saveGroup;
    Ref<InputField> nameInput, noticeInput, reqStarInput;
    Ref<Label> costText;
    Ref<ClanEmblem> emblem;
    JoinTypePair joinType;
    Ref<ClanSymbolEdit> symbolEdit;

    bool _isAutoJoin = true, _isCreate = true;
    // _limitStar holds the last stepped number, not one typed in since.
    int32_t _limitStar = 0, _cost = 0;
    std::string _flagId, _symbolId;
    Callback<ClanInfo, bool> _funcCallBackCreate;

    FIELDS(ClanMaker, tip, nameGroup, costGroup, saveGroup, nameInput, noticeInput, reqStarInput, costText, emblem,
           joinType, symbolEdit);
    ACTIONS(ClanMaker, AutoJoinToggle, AcceptJoinToggle, OnClickMinus, OnClickPuls, OnCllickSymbolEdit, OnClickMake);
};
