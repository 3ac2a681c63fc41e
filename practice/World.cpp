#include "practice/World.h"
#include "platform/Files.h"
#include <stdexcept>

static void initializeResources() { Q_INIT_RESOURCE(practice); }

namespace practice {

namespace {

json::object ReadDocument(const QString &name) {
    const QByteArray text = Files::Read(":/practice/" + name + ".json").value_or(QByteArray());
    const JsonPtr document = ParseJson(std::string_view(text.constData(), text.size()));
    if (!Node(document).IsObject())
        throw std::runtime_error("The practice world's " + name.toStdString() + " is no JSON object.");
    return document->get_object();
}

} // namespace

World::World() {
    initializeResources();
    configuration = ReadDocument("configuration");
    user = ReadDocument("user");
    player = ReadDocument("player");
    map = ReadDocument("map");
    events = ReadDocument("events");
}

} // namespace practice
