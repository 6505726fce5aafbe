#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/ui/framework/WindowId.h"
#include "engine/Component.h"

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
        WindowId windowId = WindowId::Empty;
        std::string woridId = "Campaign";
    };

    /// Empty while there is no main scene.
    static Ref<CompGameMain> Instance();

    ModeId modeId = ModeId::Campaign;  // of the last change that was completed
    void Change_Mode(ModeId mode, ChageModeInfo changeInfo);
    void ChangeResoultion(bool reset);

    /// Once, however often it is said.
    void StartPolling();
    /// Asks for the attacks and raids that the player has not seen yet, and shows the last one.
    void SendPlunderLogInfo() { StartRoutine(CR_PlunderLog(false)); }
    void DestroyMe() { Destroy(Object()); }

    void OnAwake() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void StartFirstMode();
    static Routine SendNowThenEvery5Min();
    void OnDailyChanged();
    void OnPauseApp(bool isPaused);
    void OnResolutionChanged() { ChangeResoultion(false); }

    void RegisterPushHandlers();
    void OnPlunder(const Network::Socket::Plunder& push);
    static Routine CR_PlunderLog(bool evenIfRefused);
    static void OnProcessPlunderLog(const ResPlunderInfo& answer);
    static void ProcessMessageReason(eReason reason, const PlunderLog& log);
    void OnClanJoin(const Network::Socket::ClanEvent& push);
    static Routine CR_LoadClan(int64_t clanId);
    void OnClanKick();

    Ref<GameObject> popPause;

    FIELDS(CompGameMain, popPause);
};
