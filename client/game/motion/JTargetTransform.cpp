/*
 * Copies an object's pose into agents that followers hold, so they can go on with the last pose
 * once the object is gone. Requests hand out the first agent, and a refresh writes to every agent
 * in the list. Tossing changes the link inside the agents, so their holders notice no new pointer.
 */
#include "client/game/motion/JTargetTransform.h"

#include <memory_resource>

COMPONENT(JTargetTransform, 10);  // when its object has moved

namespace {

/// Each life of each actor has an agent of its own, so their memory is used again.
SharedAgent NewAgent() {
    // Not destroyed at exit, so an agent released late still finds its pool. The pool takes no
    // locks: make and release agents on one thread.
    [[clang::no_destroy]] static std::pmr::unsynchronized_pool_resource memory;
    return std::allocate_shared<JTargetTransformAgent>(std::pmr::polymorphic_allocator<>(&memory));
}

}  // namespace

Ref<JTargetTransform> JTargetTransformAgent::GetJTargetTransform() const { return _jTargetTransform; }

void JTargetTransformAgent::SetJTargetTransform(Ref<JTargetTransform> target) {
    _jTargetTransform = target;
    changedJTargetTransform = true;
}

void JTargetTransformAgent::Refresh_JTargetTransform() const {
    if (_jTargetTransform) _jTargetTransform->Refresh();
}

void JTargetTransformAgent::TakePose(const GameObject& object) {
    prevPosition = std::exchange(_position, object.Position());
    prevRotation = std::exchange(_rotation, object.Rotation());
    SetLocalRotation(object.LocalRotation());
}

SharedAgent JTargetTransform::Request_JTargetTransformAgent() {
    if (_agents.empty()) {
        JTargetTransformAgent& agent = *_agents.emplace_back(NewAgent());
        agent._jTargetTransform = this;
        agent.TakePose(Object());
        // Lets the Refresh below run even if one has run in this frame. This second TakePose moves
        // the first pose into prevPosition, so a new agent shows no jump from its default.
        _lastFrameCount_Refresh = -1;
        Refresh();
    }
    return _agents.front();
}

void JTargetTransform::Refresh() {
    if (_agents.empty() || std::exchange(_lastFrameCount_Refresh, Time::Frame()) == Time::Frame()) return;
    for (const SharedAgent& agent : _agents) agent->TakePose(Object());
}

void JTargetTransform::TossTo(Ref<JTargetTransform> other) {
    if (other.Get() == this) return;
    for (SharedAgent& agent : _agents) {
        agent->SetJTargetTransform(other);
        if (other) other->_agents.push_back(std::move(agent));
    }
    _agents.clear();
}

void JTargetTransform::Remove_Agent(const SharedAgent& agent) { std::erase(_agents, agent); }
