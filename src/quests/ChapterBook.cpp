#include "quests/ChapterBook.h"

namespace Game {
OrderedMap<int, ChapterBook> ChapterBookDefinitions;
}

void ChapterBookTask::Read(Node json) {
    ChapterBookTaskRequirements.Read(json);
    Fields{json}("id", ID)("counter", TaskCounterId);
    ChapterBookTaskRequirements.OwnerId = ID;

    constexpr std::string_view categories[] = {"none", "completed", "train", "build", "research", "miscellaneous"};
    const std::string category = ConvertJson::ToUtf8(json["category"]);
    const auto found = std::find(std::begin(categories), std::end(categories), category);
    if (found != std::end(categories)) ChapterBookTaskType = static_cast<TaskType>(found - std::begin(categories));

    Fields{json["rewards"]}("items", ChapterBookTaskRewardItems)("resources", ChapterBookTaskRewardResources);
}

void ChapterBookReward::Read(Node json) {
    Fields{json}("gold", Gold)("items", ChapterBookRewardItems);
    if (Gold != 0) ChapterBookRewardItems.insert(ChapterBookRewardItems.begin(), ItemModel::Gold(Gold));
}
