// What a development build's console offers. This folder is no part of a release build.
#pragma once
#include <QString>
#include <span>
#include <variant>

namespace DebugActions {

struct Action {
    const char *label;
    void (*run)();
    const char *question = nullptr; // asked first
};
std::span<const Action> Actions();

struct Variable {
    const char *label;
    std::variant<bool *, float *, QString *> value;
};
std::span<const Variable> Variables();

// Signs the player in to the web shop: a text that needs no escaping in an address.
QString WebShopSignInText(const QString &playerName, const QString &token);

// Deletes all that the game keeps on this device.
void ClearCaches();

} // namespace DebugActions
