// A kingdom that takes in cities from others while an event lasts.
#pragma once
#include "platform/Json.h"

struct ImmigrationKingdom {
    enum class ImmigrationKingdomStatus : std::int32_t { Closed, Developed, TopKingdom };

    int Id = 0; // the real one
    ImmigrationKingdomStatus Status = ImmigrationKingdomStatus::Closed;
    void Read(Node json) { Fields{json}("k", Id)("status", Status); }
};
