#include "commanders/growth/UIWindowCommanderUpgrade.h"
#include "commanders/CommanderEvents.h"
#include "commanders/growth/HowToGet.h"
#include "commanders/growth/UIWindowCommanderPromoteResult.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Commander Upgrade", "Client/Commanders/UIWindowCommanderUpgrade.qml");

void UICommanderUseItem::Set(const Item &item, int many, const QString &order,
                             std::function<void(int count, Button *tapped)> use) {
    _item->SetData(item);
    _name->setText(item.GetTitle());
    WaitTogether(order, {_useButton, _useManyButton});
    _useButton->SetButtonActions([this, use] { use(1, _useButton); });
    _useManyButton->setVisible(many > 1);
    _useManyButton->setText("× " + Utils::FormatNumber(many));
    _useManyButton->SetButtonActions([this, use, many] { use(many, _useManyButton); });
}

// The name of the medal needed for the next rank.
static QString MedalOf(const Commander &commander) {
    for (const auto &[id, data] : Game::m_Items.allItemsDict)
        if (data->ItemCategory == ItemCategory::CommanderRankPoint
            && data->Rarity == commander.staticData.CommanderRarity)
            return Item{data}.GetTitle();
    return {};
}

void UIWindowCommanderUpgrade::Setup(PopupType type, std::uint32_t commanderId) {
    Type = type;
    commanderId_ = commanderId;
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    if (!commander) return;
    rankAtOpen = commander->playerData.Rank;
    commanderSlotsStatus.clear();
    for (const CommanderTalent &talent : commander->staticData.Talents)
        commanderSlotsStatus.push_back(talent.CurrentLevel > 0);
    Refresh();
}

void UIWindowCommanderUpgrade::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::CommanderRefreshed, GameManager::OnRefreshPlayerItems);
}

void UIWindowCommanderUpgrade::Refresh() {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (!commander) return;
    const Commander::PlayerData &player = commander->playerData;
    const bool isLevel = Type == PopupType::IncreaseLevel;
    if (!isLevel && player.Rank != rankAtOpen) return ShowPromotion(*commander);

    const int level = std::max(player.Level, 1), cap = commander->GetMaxLevelForRank(player.Rank);
    const std::int64_t needed = isLevel ? commander->GetLevelExperienceCap(std::min(level + 1, cap))
                                        : commander->GetRankPointsNeededForRank(player.Rank),
                       has = isLevel && level >= cap ? needed
                             : isLevel               ? static_cast<std::int64_t>(player.CurrentLevelXP)
                                                     : player.CurrentRankPoints;
    commanderButton->Setup(*commander);
    _title->setText(isLevel ? commander->Name() : ScriptLocalization::CommanderRank());
    _slider->setText(Utils::FormatOutOfKilo(has, needed));
    const auto name = [&](int step) {
        return isLevel ? ScriptLocalization::Level() + " " + QString::number(step) : Commander::RankName(step);
    };
    const int now = isLevel ? level : player.Rank;
    _slider->ShowProgress(2 * std::size_t{commanderId_} + isLevel, now,
                          needed > 0 ? static_cast<double>(has) / static_cast<double>(needed) : 0);
    _from->setText(name(now));
    _to->setText(isLevel && level >= cap ? QString() : name(now + 1));

    items_.clear();
    for (const auto &[id, amount] : Game::Inventory.playerOwnedItemsDict) {
        const auto item = Game::m_Items.GetItem(id);
        if (!item) continue;
        const bool isWanted = isLevel ? item->itemData->ServerCategory == "lordXp"
                                      : item->itemData->ItemCategory == ItemCategory::CommanderRankPoint
                                            && item->itemData->Rarity == commander->staticData.CommanderRarity;
        if (isWanted) items_.push_back(*item);
    }
    std::ranges::stable_sort(items_, {}, &Item::Quantity);
    const std::int64_t missing = std::max<std::int64_t>(needed - has, 0);
    // Each use changes how many of the other items are needed, too.
    const QString order = QString("growth of commander %1").arg(commanderId_);
    itemsListHelper->Fill<UICommanderUseItem>(items_.size(), [=, this](UICommanderUseItem &row, int i) {
        const Item &item = items_[static_cast<std::size_t>(i)];
        const std::int64_t each = std::max<std::int64_t>(item.Quantity(), 1);
        const std::int64_t many = isLevel ? (missing + each - 1) / each : missing / each;
        row.Set(item, static_cast<int>(std::min<std::int64_t>(many, item.Amount)), order,
                [this, item](int count, Button *tapped) { Use(item, count, tapped); });
    });
    itemsListHelper->setVisible(!items_.empty());
    itemsScrollRect->setVisible(items_.empty());
    if (items_.empty()) HowToGet::Fill(*itemsScrollRect, isLevel ? HowToGet::experience : HowToGet::rankPoints);

    if (isLevel) {
        _description->setText(items_.empty() ? ScriptLocalization::CommanderNoXpItemWindowDescription()
                                             : ScriptLocalization::CommanderLevelUpgradeWindowDescription());
    } else {
        const int more = commander->GetMaxLevelForRank(player.Rank + 1) - cap; // the last promotion may bring none
        QStringList lines(ScriptLocalization::ItemNameNeeded().replace("{ITEM_NAME}", MedalOf(*commander)));
        if (more > 0)
            lines.prepend(
                ScriptLocalization::CommanderPromotionDescription().replace("{AMOUNT}", QString::number(more)));
        _description->setText(lines.join("\n"));
    }
    if (isLevel && level >= cap && IsShown()) Close(); // nothing more to do here before a promotion
}

void UIWindowCommanderUpgrade::Use(const Item &item, int count, Button *tapped) {
    GameManager::ItemUse use;
    use.amount = static_cast<uint>(count);
    use.extraParams = {{"commanderId", commanderId_}};
    use.button = tapped;
    GameManager::UseItem(item, use);
}

void UIWindowCommanderUpgrade::ShowPromotion(const Commander &commander) {
    rankAtOpen = commander.playerData.Rank;
    int unlocked = -1;
    for (std::size_t i = 0; i < commander.staticData.Talents.size() && unlocked < 0; ++i)
        if (commander.staticData.Talents[i].CurrentLevel > 0 && !commanderSlotsStatus[i])
            unlocked = static_cast<int>(i);
    const bool isInFront = IsInFront(*this);
    Close();
    UIWindowCommanderPromoteResult::Open(isInFront, commander.Name(), Commander::RankName(rankAtOpen),
                                         [id = commanderId_, unlocked](UIWindowCommanderPromoteResult &window) {
                                             window.SetForPromotion(id, unlocked);
                                         });
}

#include "moc_UIWindowCommanderUpgrade.cpp"
