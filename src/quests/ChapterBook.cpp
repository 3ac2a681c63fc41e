#include "quests/ChapterBook.h"

namespace Game {
OrderedMap<int, ChapterBook> ChapterBookDefinitions;
}

ChapterBookTask::TaskType ReadQuestCategory(Node name) {
    constexpr std::string_view categories[] = {"none", "completed", "train", "build", "research", "miscellaneous"};
    const auto found = std::ranges::find(categories, ConvertJson::ToUtf8(name));
    return found == std::end(categories) ? ChapterBookTask::TaskType::None
                                         : static_cast<ChapterBookTask::TaskType>(found - std::begin(categories));
}

void ChapterBookTask::Read(Node json) {
    ChapterBookTaskRequirements.Read(json);
    Fields{json}("id", ID)("counter", TaskCounterId);
    ChapterBookTaskRequirements.OwnerId = ID;

    ChapterBookTaskType = ReadQuestCategory(json["category"]);
    Fields{json["rewards"]}("items", ChapterBookTaskRewardItems)("resources", ChapterBookTaskRewardResources);
}

void ChapterBookReward::Read(Node json) {
    Fields{json}("gold", Gold)("items", ChapterBookRewardItems);
    if (Gold != 0) ChapterBookRewardItems.insert(ChapterBookRewardItems.begin(), ItemModel::Gold(Gold));
}
