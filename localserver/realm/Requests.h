#pragma once

#include <span>

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "engine/formats/Json.h"

/// Whether all that a request holds lies within its limits.
bool IsWithin(std::span<const Limit> limits, const Type& type, const void* request);

template <class Request> constexpr std::span<const Limit> LimitsOf() {
    if constexpr (requires { Request::kLimits; }) return Request::kLimits;
    return {};
}

/// The one door for what clients send: behind it, no number is absurd and no text endless.
template <std::derived_from<IRequest> Request> bool ReadRequest(std::string_view body, Request& request) {
    return FromJson(body, request) && IsWithin(LimitsOf<Request>(), kType<Request>, &request);
}
