#include "net/PushHandlers.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"

static std::vector<PushHandlers::Row> &Table() {
    static std::vector<PushHandlers::Row> table;
    return table;
}

PushHandlers::PushHandlers(std::initializer_list<Row> rows) { Table().insert(Table().end(), rows); }

static std::optional<std::vector<std::function<void()>>> waiting; // none once the player's data is read

void PushHandlers::RegisterAll() {
    waiting.emplace();
    for (const Row &row : Table())
        RequestManager::On(row.event, [&row](const JsonPtr &data) {
            const auto apply = [&row, data] {
                CrashLog::Guarded([&] { row.apply(data); }, [&row] { return QString("The push ") + row.event; });
            };
            waiting ? waiting->push_back(apply) : apply();
        });
}

void PushHandlers::ApplyWaiting() {
    if (const auto pushes = std::exchange(waiting, {}))
        for (const auto &push : *pushes) push();
}
