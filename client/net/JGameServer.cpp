/*
 * Passes commands on to JGameServerWeb and spreads the answers of queued commands to the
 * listeners. OnCreated adds the web and push components to the same object, so Init and Uri need
 * it to have run, while the state queries and sending also cope without a web component. The
 * listener list is only changed through Add and RemoveListener, and InvokeListener works on a copy
 * of it.
 */
#include "client/net/JGameServer.h"

#include <algorithm>

#include "client/net/JGameServerWeb.h"
#include "client/net/push/JGameServerSocket.h"

COMPONENT(JGameServer);

void JGameServer::OnCreated() {
    _web = Object().AddComponent<JGameServerWeb>();
    socket = Object().AddComponent<JGameServerSocket>();
}

// A reset destroys the object only at the end of the frame, and no answer or push may arrive meanwhile.
void JGameServer::OnDisable() {
    if (_web) _web->SetEnabled(false);
    if (socket) socket->SetEnabled(false);
}

void JGameServer::Init(std::string serverURL) { _web->Init(std::move(serverURL)); }

const std::string& JGameServer::Uri() const { return _web->Uri(); }

bool JGameServer::IsWait() const { return _web && _web->IsWait(); }
bool JGameServer::StandsStill() const { return _web && _web->StandsStill(); }

void JGameServer::SendWebRequest(std::shared_ptr<JGameServerWebAync> command, bool wait) {
    // Without a web component the command ends at once, so whoever awaits it goes on with a Fail
    // reply instead of waiting for good.
    _web ? _web->Send(std::move(command), wait) : command->End();
}

bool JGameServer::IsListening(const IPacketListener* listener) const {
    // An entry whose component is gone doesn't count, even if a new listener has the same address.
    return std::ranges::any_of(_listeners,
                               [&](const Listening& one) { return one.component && one.listener == listener; });
}

void JGameServer::Add(const Listening& listening) {
    if (!IsListening(listening.listener)) _listeners.push_back(listening);
}

void JGameServer::RemoveListener(const IPacketListener* listener) {
    // Entries of destroyed components are swept out on the way.
    std::erase_if(_listeners, [&](const Listening& one) { return !one.component || one.listener == listener; });
}

void JGameServer::InvokeListener(PacketEnum packet, const IRequest& request, const ResBasic& answer) {
    const Ref<JGameServer> server = Instance();
    if (!server) return;
    // A listener may add or remove others while it is told, which would invalidate iterators into
    // the real list. Hence the copy, and the new check before each call.
    for (const auto& [component, listener] : std::vector(server->_listeners)) {
        if (!component || !server || !server->IsListening(listener)) continue;
        // Taken before the call, since the component may be gone by the time an error is logged.
        const std::string_view name = component->Class().Name();
        try {
            listener->OnReceive(packet, request, answer);
        } catch (...) {
            Log::Caught(name, "OnReceive");
        }
    }
}
