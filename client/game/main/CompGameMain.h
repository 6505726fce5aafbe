#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/ui/framework/WindowId.h"
#include "engine/Component.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedSet.h"

class Camera;
enum class eReason;
struct PlunderLog;
struct ResPlunderInfo;
namespace Network::Socket {
struct ClanEvent;
struct Plunder;
}  // namespace Network::Socket

/// The root of the main scene. It holds the session from the login to the next reset, while battle modes come and go.
class CompGameMain : public Component {
public:
    static constexpr char PauseAppLabel[] = "PauseApp", PauseGameLabel[] = "PauseGame";

    /// What a mode begins with.
    struct ChageModeInfo {
        WindowId windowId = WindowId::Empty;  // the window that opens over it
        std::string woridId = WorldId::Campaign;
    };

    /// Empty while there is no main scene.
    static Ref<CompGameMain> Instance();

    // Modes. Each has a scene of its own with one battle controller.

    /// Behind the loading screen, once the server's queue is empty. What is asked for during a change follows it.
    void Change_Mode(ModeId mode, ChageModeInfo changeInfo);
    /// To the campaign, or to the ruin where his dragons fight while nobody leads them.
    void GoHome(WindowId windowId = WindowId::Empty);
    ModeId modeId = ModeId::Campaign;  // of the last change that was completed
    bool nowChangeMode = false;
    /// "Scene_Campaign". Empty for what is no mode.
    static std::string_view SceneNameOf(ModeId mode);
    Event<ModeId> OnModeChanged;  // `modeId` is still the one before

    // The game stands still while anybody holds a label. Labels are not counted.

    bool HasPauseGameLabel() const { return !_pauseGameLabels.empty(); }
    /// Also while a teacher speaks.
    bool IsGameStopped() const;
    std::vector<std::string> PauseGameArray() const { return {_pauseGameLabels.begin(), _pauseGameLabels.end()}; }
    void Add_And_Check_PauseGameLabel(std::string_view label);
    void Remove_And_Check_PauseGameLabel(std::string_view label);
    /// Sets the game's speed by them.
    void CheckAndPauseGame();
    /// These let a return to the game go on in the same frame.
    void AddBlockPopPauseLabel(std::string_view label) { _blockPopPauseLabels.Add(label); }
    void RemoveBlockPopPauseLabel(std::string_view label) { _blockPopPauseLabels.Remove(label); }
    /// The game is coming back from the background, until its mode says that it has done so.
    bool isUnpausingAppFromOffline = false;
    /// He was away for so long that the client starts anew, if he comes back to the main mode.
    bool needsNewStart = false;

    /// A screen saver would cover the battle.
    static void PopScreenSaver(std::string_view text);

    /// Draws the battle in the quality that the player has chosen.
    void ChangeResoultion(bool reset);

    /// Once, however often it is said.
    void StartPolling();
    /// Asks for the attacks and raids that the player has not seen yet, and shows the last one.
    void SendPlunderLogInfo() { StartRoutine(CR_PlunderLog(false)); }
    void DestroyMe() { Destroy(Object()); }

    void OnAwake() override;
    void OnStart() override;
    void OnDisable() override;

private:
    Routine CR_Change_Mode(ModeId mode, ChageModeInfo changeInfo);
    static Routine CR_CoverScreen();
    Routine CR_LoadScene(ModeId mode);
    static void PrepareWindow(WindowId windowId, std::string_view worldBefore);
    static Routine SendNowThenEvery5Min();
    void OnDailyChanged();
    Routine CR_BeginDay();

    void OnPauseApp(bool isPaused);
    void Return();
    Routine CR_PopPause();
    void OnResolutionChanged() { ChangeResoultion(false); }

    void RegisterPushHandlers();
    void OnPlunder(const Network::Socket::Plunder& push);
    static Routine CR_PlunderLog(bool evenIfRefused);
    static void OnProcessPlunderLog(const ResPlunderInfo& answer);
    static void ProcessMessageReason(eReason reason, const PlunderLog& log);
    void OnClanJoin(const Network::Socket::ClanEvent& push);
    static Routine CR_ToastInSight(std::string text);
    static Routine CR_LoadClan(int64_t clanId);
    void OnClanKick();

    Ref<Camera> bgCamera;  // behind all others
    Ref<GameObject> popPause;

    std::optional<std::pair<ModeId, ChageModeInfo>> _nextMode;
    OrderedSet<std::string> _pauseGameLabels, _blockPopPauseLabels;
    const ComponentClass* _pausedBattleControllerType = nullptr;  // of the mode that has gone to the background
    DateTime _dateTimeOnPaused;                                   // by the device

    FIELDS(CompGameMain, bgCamera, popPause);
};
