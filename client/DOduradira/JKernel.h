#pragma once

#include "engine/Component.h"
#include "engine/math/Rect.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedSet.h"

/// Owns the client's life: it makes the services below its own object, hands over to the title, and takes all of it
/// down and up again at a reset. It outlives every scene.
class JKernel : public Component {
public:
    static constexpr char JKernelSceneName[] = "JKernel", JGameStarterSceneName[] = "JGameStarter",
                          EmptyScene[] = "EmptyScene";

    /// In pixels. They outlast resets.
    struct ScreenFacts {
        bool OriginalScreenGetDone = false;
        float OriginalScreenWidth = 0, OriginalScreenHeight = 0;  // at the first start-up
        // Nobody sets or reads these yet.
        Rect ScreenSafeArea;
        bool IsOriginalScreenSameWithSafeArea = false;
    };

    /// Once for the program: hears of low memory and of quitting.
    static void RunOnStart();

    static Ref<JKernel> Instance();
    static const ScreenFacts& Screen();
    static bool DebugMode();
    /// The services and the start-up tables are there. A reset does not take it back.
    bool IsInitDone() const { return _isInitDone; }

    /// It survives changes of scene, until the next reset.
    void DontDestroyOnLoad(Ref<GameObject> object);

    /// Back to the title with new services; with `showPopup` it stops the game and asks first.
    void ResetAll(bool showPopup = false);
    /// Says that the game can't go on, and resets when the player has read it.
    void GameCrash(std::string_view crashReason);
    void GameQuitPopWindow();
    void GameQuit();

    /// True into the background, false back. Coming back counts only once a main scene has been there.
    Event<bool> OnPauseApp;
    bool IsApplicationPausing() const { return _isApplicationPausing; }
    DateTime ApplicationPausedTime() const { return _applicationPausedTime; }  // by JTimer

    /// While any label is held, going to the background and coming back are ignored: for screens of the store.
    bool AllowOnApplicationPause() const { return _disallowPauseLabels.empty(); }
    void Add_DisallowOnApplicationPauseLabel(std::string_view contentId) { _disallowPauseLabels.Add(contentId); }
    void Remove_DisallowOnApplicationPauseLabel(std::string_view contentId) { _disallowPauseLabels.Remove(contentId); }
    void ClearAll_DisallowOnApplicationPauseLabel() { _disallowPauseLabels.clear(); }

    void OnAwake() override;
    void OnStart() override;
    void OnPause(bool isPaused) override;

private:
    Routine CR_Start();
    Routine CR_ResetAll();
    Routine CR_GameQuit();
    Routine CR_Guarded(Routine work);
    void CreateAll();
    void ShowTitle();
    void UnloadScene();
    static void CoverScreen();
    void AskToLeave(Callback<> onConfirm);

    bool _isInitDone = false, _isApplicationPausing = false;
    DateTime _applicationPausedTime;
    OrderedSet<std::string> _disallowPauseLabels;
    std::vector<Ref<GameObject>> _destroyOnReset;
    RoutineHandle _resetting;

    FIELDS(JKernel);
};

/// All that the first scene has.
class JKernelLoader : public Component {
public:
    void OnStart() override { Scene::Load(JKernel::JKernelSceneName); }

    FIELDS(JKernelLoader);
};
