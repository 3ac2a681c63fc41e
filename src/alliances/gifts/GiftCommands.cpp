#include "alliances/gifts/GiftCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "alliances/AllianceState.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "store/StoreDefinitions.h"
#include "store/VipPrompt.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace {

std::vector<AllianceGift> &gifts = Game::OwnAlliance.PlayerAllianceGifts;

void Remove(std::uint32_t id) {
    std::erase_if(gifts, [id](const AllianceGift &gift) { return gift.ID == id; });
}

// Replaces the closed gift by the opened one, which moves to the end.
const AllianceGift &Replace(Node opened) {
    AllianceGift gift;
    gift.Read(opened);
    const auto before = std::ranges::find(gifts, gift.ID, &AllianceGift::ID);
    if (before != gifts.end()) gift.UpdatePackIdAndPlayerName(*before);
    Remove(gift.ID);
    gifts.push_back(std::move(gift));
    return gifts.back();
}

void ShowRewards(const UINotification::Rewards &rewards) {
    UINotification::ShowWithRewards(ScriptLocalization::GiftOpenedTitle(), rewards, "alliance_gift");
}

Routine<> ICollectAllianceGift(std::uint32_t id, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::CollectAllianceGift(id);
    if (!response.IsOk()) co_return ShowFailure(response);
    const AllianceGift &gift = Replace(response.Message());
    ShowRewards({{gift.RewardIcon(), gift.Reward()}});
    GameManager::UpdateAllianceGifts();
}

Routine<> ICollectAllAllianceGifts(QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::CollectAllAllianceGifts();
    if (!response.IsOk()) co_return ShowFailure(response);
    constexpr std::size_t mostNamed = 5;
    UINotification::Rewards rewards;
    ForEach(response.Message()["collectedGifts"], [&rewards](Node opened) {
        const AllianceGift &gift = Replace(opened);
        rewards.emplace_back(gift.RewardIcon(), gift.Reward());
    });
    if (rewards.empty()) co_return;
    if (const std::size_t all = rewards.size(); all > mostNamed) {
        rewards.resize(mostNamed);
        rewards.emplace_back("alliance_gift", "+" + Utils::FormatNumber(all - mostNamed));
    }
    ShowRewards(rewards);
    GameManager::UpdateAllianceGifts();
}

Routine<> IClearAllianceGift(std::uint32_t id, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::ClearAllianceGift(id);
    if (!response.IsOk()) co_return ShowFailure(response);
    Remove(id);
    GameManager::UpdateAllianceGifts();
}

Routine<> IClearOpenedAndExpiredGifts(QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::ClearOpenAndExpiredGifts();
    if (!response.IsOk()) co_return ShowFailure(response);
    std::erase_if(gifts, [](const AllianceGift &gift) { return gift.IsCollected || gift.IsExpired; });
    GameManager::UpdateAllianceGifts();
}

} // namespace

namespace GameManager {

void CollectAllianceGift(const AllianceGift &gift, Button *button) {
    StartRoutine(ICollectAllianceGift(gift.ID, button));
}

void CollectAllAllianceGifts(Button *button) {
    DoForVip(&VipLevel::CollectAllGifts,
             [button = QPointer(button)] { StartRoutine(ICollectAllAllianceGifts(button)); });
}

void ClearAllianceGift(const AllianceGift &gift, Button *button) { StartRoutine(IClearAllianceGift(gift.ID, button)); }

void ClearOpenedAndExpiredGifts(Button *button) { StartRoutine(IClearOpenedAndExpiredGifts(button)); }

} // namespace GameManager
