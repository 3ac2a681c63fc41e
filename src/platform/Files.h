// The game's own files, all in one folder that survives updates.
#pragma once
#include "platform/Json.h"
#include <QByteArray>
#include <QString>
#include <memory>
#include <optional>

namespace Files {

// Made when missing. Tests and second accounts move it (environment variable CLIENT_DATA).
QString DataFolder();
QString InDataFolder(const QString &name);

// Nothing when it cannot be read. What is part of the program (":/assets/…") is not copied.
std::optional<QByteArray> Read(const QString &path);
JsonPtr ReadJson(const QString &path); // nothing when it is no JSON, either
// The same for a large file of which little may be used: it is not copied, and stays as it was when it is written anew.
std::shared_ptr<const QByteArray> Map(const QString &path);
// Written beside the old file and renamed when complete, so that a crash leaves either the old one or the new one.
// Nobody else on this machine may read it.
bool Write(const QString &path, const QByteArray &content);
void Remove(const QString &path);

} // namespace Files
