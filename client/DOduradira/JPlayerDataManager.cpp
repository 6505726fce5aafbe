/*
 * Keeps the logged-in player, the done flag and its event in one global session, apart from the
 * dummy and the login facts, which are held per world. Reads that tolerate null go through the
 * struct; the two free functions share one check and throw instead.
 */
#include "client/DOduradira/JPlayerDataManager.h"

#include "engine/objects/PerWorld.h"

namespace {

struct Session {
    std::shared_ptr<PlayerData> player;
    bool isInitDone = false;
    Event<> onInitialized;
} session;

struct Dummy {
    std::function<std::shared_ptr<PlayerData>()> make;  // until he is made
    std::shared_ptr<PlayerData> player;
};

PerWorld<Dummy> dummy;
PerWorld<JPlayerDataManager::LoginFacts> loginFacts;

}  // namespace

const PlayerData* JPlayerDataManager::MyPlayerData() { return session.player.get(); }
std::shared_ptr<const PlayerData> JPlayerDataManager::Root() { return session.player; }
void JPlayerDataManager::SetMyPlayerData(std::shared_ptr<PlayerData> player) { session.player = std::move(player); }

std::shared_ptr<const PlayerData> JPlayerDataManager::DummyPlayerData() {
    // The maker is taken out before it runs, so it runs once per SetDummyPlayerData, and a maker
    // that asks for the dummy itself doesn't recurse. If it throws, later calls return null.
    if (const auto make = std::exchange(dummy->make, nullptr)) dummy->player = make();
    return dummy->player;
}

void JPlayerDataManager::SetDummyPlayerData(std::function<std::shared_ptr<PlayerData>()> make) {
    *dummy = {std::move(make)};
}

JPlayerDataManager::LoginFacts& JPlayerDataManager::ForLogin() { return *loginFacts; }

bool JPlayerDataManager::IsPlayerDataInitProcessDone() { return session.isInitDone; }

void JPlayerDataManager::SetPlayerDataInitProcessDone(bool isDone) {
    // The flag is stored before the event is raised, so a listener already reads true. Setting
    // true, true raises once; true, false, true raises twice.
    if (!std::exchange(session.isInitDone, isDone) && isDone) session.onInitialized.Raise();
}

const Event<>& JPlayerDataManager::OnPlayerDataInitialized() { return session.onInitialized; }

void JPlayerDataManager::Clear() { session = {}; }

const PlayerData& MyPlayerData() { return ChangePlayerData(); }

PlayerData& ChangePlayerData() {
    if (!session.player) throw MissingObject("no player is logged in");
    return *session.player;
}
