#pragma once

#include "client/battle/actors/ActorRef.h"
#include "engine/Component.h"

class Button;
class CompGUIDamageMeter;

/// The panel that compares what the player's great dragons have done to the bosses.
class CompDamageMeter : public Component {
public:
    /// Only while it watches somebody.
    void Open();
    void Hide();

    void Clear();
    /// In place of all whom it watches, or beside them.
    void Set(const std::vector<ActorRef>& actors);
    void Set(CompActor& actor);
    void Refresh();
    /// It counts no more.
    void Stop();

    void OnAwake() override;

private:
    Ref<GameObject> panel;
    Ref<CompGUIDamageMeter> compGUIDamageMeter;
    Ref<Button> closeButton;

    FIELDS(CompDamageMeter, panel, compGUIDamageMeter, closeButton);
    ACTIONS(CompDamageMeter, Open);
};
