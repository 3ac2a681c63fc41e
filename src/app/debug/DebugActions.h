// The actions and variables of the debug console. This folder is not part of release builds.
#pragma once
#include <QString>
#include <span>
#include <variant>

namespace DebugActions {

struct Action {
    const char *label;
    void (*run)();
    const char *question = nullptr; // to be confirmed first
};
std::span<const Action> Actions();

struct Variable {
    const char *label;
    std::variant<bool *, float *, QString *> value;
};
std::span<const Variable> Variables();

// The text that signs the player in to the web shop. It needs no escaping in a URL.
QString WebShopSignInText(const QString &playerName, const QString &token);

// Deletes all data that the game has stored on this device.
void ClearCaches();

} // namespace DebugActions
