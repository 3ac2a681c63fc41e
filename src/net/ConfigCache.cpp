#include "net/ConfigCache.h"
#include "platform/CrashLog.h"
#include "platform/DocumentFile.h"
#include "platform/Files.h"
#include <boost/json/object.hpp>

namespace ConfigCache {

namespace {

const DocumentFile file("config.json");
QString IdentifierFile() { return Files::InDataFolder("configMd5Json.json"); }

// Loaded for the gate query, and reused if the gate replies that nothing has changed.
struct {
    UnreadJson document;
    QString folder;
} loaded;

} // namespace

UnreadJson GetLocalConfigData() {
    if (const QString folder = Files::DataFolder(); !loaded.document || loaded.folder != folder)
        loaded = {file.Read(), folder};
    return loaded.document;
}

json::value GetConfigId() {
    const JsonPtr identifier = Files::ReadJson(IdentifierFile());
    const Node value = Node(identifier)["configMd5Json"];
    if (!value || !GetLocalConfigData().HasMembers()) return "EMPTY";
    return *value;
}

UnreadJson Update(Node changedTables, Node identifier) {
    const JsonPtr cached = GetLocalConfigData().Parse();
    json::object merged = Node(cached).Members();
    for (const auto &table : changedTables.Members()) merged[table.key()] = table.value();
    loaded = {UnreadJson(MakeJson(std::move(merged))), Files::DataFolder()};
    // Write the document first: an identifier without it would make the servers believe that we have the document.
    Files::Remove(IdentifierFile());
    if (file.Write(loaded.document) && identifier)
        Files::Write(IdentifierFile(), QByteArray::fromStdString("{\"configMd5Json\":" + ToText(*identifier) + "}"));
    else
        CrashLog::Record("The game's definitions could not be cached.");
    return loaded.document;
}

void Release() { loaded = {}; }

void Delete() {
    Release();
    Files::Remove(IdentifierFile());
    file.Remove();
}

} // namespace ConfigCache
