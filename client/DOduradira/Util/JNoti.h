#pragma once

#include "engine/Component.h"

/// Shows a red dot when the player's notification of its id is lit. It looks when it is enabled, at Refresh, and late
/// in the frame in which its id was set; it listens to nothing.
class JNoti : public Component {
public:
    /// Checks all markers that are enabled.
    static void Refresh();
    void Check();

    const std::string& NotiId() const { return notiId; }
    void SetNotiId(std::string id);

    void OnEnable() override;
    void OnLateFrame() override;
    void OnDisable() override;

protected:
    /// False for an unknown id, and before the login.
    virtual bool IsLit(std::string_view id) const;

    std::string notiId;
    Ref<GameObject> notiObj;

private:
    bool _resolveCheck = false;
    FIELDS(JNoti, notiId, notiObj);
};
