// A kingdom to which players can move their cities during an event.
#pragma once
#include "platform/Json.h"

struct ImmigrationKingdom {
    enum class ImmigrationKingdomStatus : std::int32_t { Closed, Developed, TopKingdom };

    int Id = 0; // real ID
    ImmigrationKingdomStatus Status = ImmigrationKingdomStatus::Closed;
    void Read(Node json) { Fields{json}("k", Id)("status", Status); }
};
