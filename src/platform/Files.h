// The game's own files, all in one folder that survives updates.
#pragma once
#include "platform/Json.h"
#include <QByteArray>
#include <QString>
#include <memory>
#include <optional>

namespace Files {

// Created if missing. The environment variable CLIENT_DATA overrides it, for tests and second accounts.
QString DataFolder();
QString InDataFolder(const QString &name);

// Empty if the file cannot be read. Resources of the program (":/assets/…") are not copied.
std::optional<QByteArray> Read(const QString &path);
JsonPtr ReadJson(const QString &path); // null if it cannot be read or is not JSON
// Maps the file instead of copying it, for large ones that are only partly used. The content survives a later Write.
std::shared_ptr<const QByteArray> Map(const QString &path);
// Writes a temporary file and renames it when complete, so that a crash leaves either the old file or the new one.
// Only the current user may read it.
bool Write(const QString &path, const QByteArray &content);
void Remove(const QString &path);

} // namespace Files
