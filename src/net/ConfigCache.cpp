#include "net/ConfigCache.h"
#include "platform/CrashLog.h"
#include "platform/Files.h"
#include <boost/json/object.hpp>

namespace ConfigCache {

namespace {

QString DocumentFile() { return Files::InDataFolder("config.json"); }
QString IdentifierFile() { return Files::InDataFolder("configMd5Json.json"); }

JsonPtr Load(const QString &path) {
    const auto text = Files::Read(path);
    return text ? ParseJson(std::string_view(text->constData(), text->size())) : nullptr;
}

// Parsed for the gate query and used again when the gate says that nothing has changed.
struct {
    JsonPtr document;
    QString path;
} loaded;

} // namespace

JsonPtr GetLocalConfigData() {
    if (!loaded.document || loaded.path != DocumentFile()) loaded = {Load(DocumentFile()), DocumentFile()};
    return Node(loaded.document).IsObject() ? loaded.document : nullptr;
}

json::value GetConfigId() {
    const JsonPtr identifier = Load(IdentifierFile());
    const Node value = Node(identifier)["configMd5Json"];
    const JsonPtr document = GetLocalConfigData();
    if (!value || Node(document).Size() == 0) return "EMPTY";
    return *value;
}

JsonPtr Update(const JsonPtr &changedTables, Node identifier) {
    JsonPtr document = changedTables;
    if (const JsonPtr cached = GetLocalConfigData(); Node(cached).Size() > 0) {
        json::object merged = cached->get_object();
        for (const auto &table : Node(changedTables).Members()) merged[table.key()] = table.value();
        document = MakeJson(std::move(merged));
    }
    loaded = {document, DocumentFile()};
    // The document first: an identifier without its document would make the servers believe that we have it.
    Files::Remove(IdentifierFile());
    if (Files::Write(DocumentFile(), QByteArray::fromStdString(ToText(*document))) && identifier)
        Files::Write(IdentifierFile(), QByteArray::fromStdString("{\"configMd5Json\":" + ToText(*identifier) + "}"));
    else
        CrashLog::Record("The game's definitions could not be cached.");
    return document;
}

void Release() { loaded = {}; }

void Delete() {
    Release();
    Files::Remove(IdentifierFile());
    Files::Remove(DocumentFile());
}

} // namespace ConfigCache
