// What the servers tell of the chapter book.
#include "core/ChangeEvents.h"
#include "net/PushHandlers.h"
#include "quests/PlayerQuests.h"

namespace {

void OnRefreshChapters(Node data) {
    for (const auto &[chapter, tasks] : data.Members())
        Game::UpdateChapterBookTasks(ConvertJson::KeyTo<int>(chapter), tasks);
    GameManager::UpdateChapterBookData();
}

const PushHandlers pushes{{"onRefreshChapters", OnRefreshChapters}};

} // namespace
