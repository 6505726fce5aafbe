#pragma once

#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/ui/framework/CompGUIPop.h"

class Button;
class Image;
class Label;
class RawImage;

/// An egg that is still hatching: how long it takes, and what it costs to open it now. It lies in the basket's canvas.
class CompGUIPopEggOpen : public CompGUIPop {
public:
    using CompGUIPop::Open;
    void Open(const DataDragonEgg& egg, Callback<const DataDragonEgg&> onOpenEggAction);
    void Close() override { Object().SetActive(false); }

    void OnAwake() override;
    void OnFrame() override;

private:
    void Check();
    void CheckPrice();
    void OnOpenButtonClicked() { m_action(*m_data); }

    Ref<RawImage> m_eggImage;
    Ref<Label> m_title, m_remindTime, m_openCount, m_hatchAssetPrice, m_grade, m_count;
    Ref<Image> m_remindGauge, m_hatchAssetImg;
    std::vector<Ref<GameObject>> m_state;  // hatched, hatching
    std::vector<Ref<Button>> m_buttons;
    Callback<const DataDragonEgg&> m_action;
    float m_time = 0;  // seconds until the next look
    std::optional<DataDragonEgg> m_data;

    FIELDS(CompGUIPopEggOpen, m_eggImage, m_title, m_remindTime, m_remindGauge, m_openCount, m_state, m_buttons,
           m_hatchAssetPrice, m_hatchAssetImg, m_grade, m_count);
};
