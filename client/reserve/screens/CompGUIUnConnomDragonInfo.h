#pragma once

#include "engine/Component.h"

class Button;
class CompActor;
class CompGUIStateGroup;
class Image;
class QVCompDragon;

/// A card of one great dragon on the field, which says whether it has fallen.
class CompGUIUnConnomDragonInfo : public Component {
public:
    Event<QVCompDragon&> OnClickEvent;

    void SetCompActor(Ref<CompActor> actor, Callback<QVCompDragon&> onClick);

    void OnAwake() override;
    void OnFrame() override;

private:
    void OnClick();

    Ref<Image> m_dragonImg;
    Ref<Button> m_button;
    Ref<CompGUIStateGroup> m_state;  // Normal, Die
    Ref<CompActor> m_compActor;
    Ref<QVCompDragon> m_dragon;

    FIELDS(CompGUIUnConnomDragonInfo, m_dragonImg, m_button, m_state);
};
