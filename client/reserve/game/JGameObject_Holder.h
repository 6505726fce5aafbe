#pragma once

#include "client/game/motion/JPlayableMono.h"

/// Lets objects anywhere in the scene appear and disappear with its own, or the other way round, and switches groups of
/// them by name.
class JGameObject_Holder : public Component {
public:
    std::vector<Ref<GameObject>> Get_GameObjects(std::string_view groupName) const;
    void SetActive_GameObjects(std::string_view groupName, bool isActive) const;
    void SetActive_GameObjects(bool isActive) const;

    void OnAwake() override { Follow(Object().IsActive()); }
    void OnEnable() override { Follow(true); }
    void OnDisable() override { Follow(false); }

private:
    struct GameObjectInfo {
        std::string name;
        Ref<GameObject> go;
        bool inheritActive = false, antiActive = false;
        FIELDS(GameObjectInfo, name, go, inheritActive, antiActive);
    };

    void Follow(bool isShown) const;

    std::vector<GameObjectInfo> gameObjectInfo_List;

    FIELDS(JGameObject_Holder, gameObjectInfo_List);
};

/// Shows and hides several objects at once, each by a time table of its own.
class JGameObject_SetActive : public JPlayableMono {
public:
    bool IsAllDone() const { return _allDone; }

    void Play() override;

    void OnEnable() override;
    void OnFrame() override;

private:
    struct ActionInfo {
        float delay = 0;  // seconds since the start; they stand in the order of these
        bool on = false;
        FIELDS(ActionInfo, delay, on);
    };
    struct GameObjectInfo {
        Ref<GameObject> gameObject;
        bool initialActive = false;
        std::vector<ActionInfo> actionInfo_List;
        size_t _next = 0;
        FIELDS(GameObjectInfo, gameObject, initialActive, actionInfo_List);
    };

    double Now() const { return unscaledTime ? Time::Real() : Time::Game(); }

    std::vector<GameObjectInfo> gameObjectInfo_List;
    double _startedTime = 0;
    bool _allDone = false;

    FIELDS(JGameObject_SetActive, gameObjectInfo_List);
};

/// Shows what is meant for this platform.
class JGameObject_SetActiveByPlatform : public Component {
public:
    enum class PlatformType { Android, IPhone };

    void OnEnable() override;

private:
    struct GameObjectInfo {
        Ref<GameObject> gameObject;
        PlatformType platformType = PlatformType::Android;
        FIELDS(GameObjectInfo, gameObject, platformType);
    };

    std::vector<GameObjectInfo> gameObjectInfo_List;

    FIELDS(JGameObject_SetActiveByPlatform, gameObjectInfo_List);
};
NAMES(JGameObject_SetActiveByPlatform::PlatformType, Android, IPhone);
