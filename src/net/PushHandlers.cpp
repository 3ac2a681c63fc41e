#include "net/PushHandlers.h"
#include "net/RequestManager.h"

static std::vector<PushHandlers::Row> &Table() {
    static std::vector<PushHandlers::Row> table;
    return table;
}

PushHandlers::PushHandlers(std::initializer_list<Row> rows) { Table().insert(Table().end(), rows); }

void PushHandlers::RegisterAll() {
    for (const Row &row : Table()) RequestManager::On(row.event, row.apply);
}
