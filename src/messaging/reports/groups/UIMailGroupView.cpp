#include "messaging/reports/groups/UIMailGroupView.h"
#include "bonuses/Bonuses.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "map/MapCommands.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/reports/groups/GroupReports.h"

// One report

void UIGroupComponentItemListing::Set(const MailThreadGroup &group, std::size_t index, bool isNew) {
    const MailThreadGroup::ReportGroup &report = group.Reports[index];
    const auto dayOf = [&group](std::size_t i) {
        return Utils::FormatTimeDayMonthYearToLocal(group.Reports[i].Timestamp);
    };
    const QString day = dayOf(index);
    const bool isDaysNewest = index == 0 || dayOf(index - 1) != day;
    _day->setVisible(isDaysNewest);
    if (isDaysNewest) _day->Set(day);
    _hourLabel->setText(Utils::FormatTimeHourMinutesToLocal(report.Timestamp));
    _isNewIcon->setVisible(isNew);
    _coordsButton->setVisible(false);
    if (group.GroupType == MailThreadGroup::GroupTypeDefinition::Gather)
        SetAsGatherResources(report.Details);
    else
        SetAsTradeResources(report.Details);
}

void UIGroupComponentItemListing::SetAsGatherResources(Node details) {
    const ReportGroupGather report(details);
    _icon->setSprite(report.ResourceType > 0     ? ResourceSprite(report.ResourceType)
                     : report.IsMonumentReport() ? ResourcesTypes::GetMonumentSprite(report.TileType)
                                                 : "gather_icon");
    _textLabel->setText(report.GetSubtitle());
    if (report.IsDefinedKingdom) {
        _coordsButton->setVisible(true);
        _coordsButton->SetButtonActions([place = report.TilePosition] {
            GameManager::GoToMapCoordinates({place.X, place.Y}, place.DisplayedK);
        });
    }
    Tiles tiles;
    for (const ItemModel &model : report.Items)
        tiles.push_back([model](UIDisplayAmountItem &tile) { tile.SetData(model); });
    if (report.TileBonus)
        tiles.push_back([bonus = *report.TileBonus](UIDisplayAmountItem &tile) {
            const QString name = Bonuses::GetBonusLocalizedName(bonus.BonusType);
            tile.SetItem({}, 0, Bonuses::GetBonusImageDetails(bonus.BonusType).value_or(QString()));
            tile.setAmount(QString::number(bonus.BonusValue) + "%");
            tile.setCaption(Utils::FormatTimeFriendlyShort(bonus.BonusDuration));
            tile.SetTooltip(
                name, QString("+%1% · %2").arg(bonus.BonusValue).arg(Utils::FormatTimeFriendly(bonus.BonusDuration)));
        });
    ShowTiles(std::move(tiles));
}

void UIGroupComponentItemListing::SetAsTradeResources(Node details) {
    const ReportGroupTrade report(details);
    _icon->setSprite("alliance_trade_resources");
    _textLabel->setText(report.GetSubtitle());
    Tiles tiles;
    for (const auto &[type, amount] : report.TradedResources)
        tiles.push_back([type, amount](UIDisplayAmountItem &tile) {
            tile.SetItem({}, 0, ResourceSprite(type));
            tile.setAmount(Utils::FormatNumberKilo(amount));
            tile.SetTooltip(ResourcesTypes::names(type), Utils::FormatNumber(amount));
        });
    ShowTiles(std::move(tiles));
}

void UIGroupComponentItemListing::ShowTiles(Tiles tiles) {
    const std::size_t count = tiles.size();
    _items->Fill<UIDisplayAmountItem>(count, [tiles = std::move(tiles)](UIDisplayAmountItem &tile, int i) {
        tiles[static_cast<std::size_t>(i)](tile);
    });
}

// The group

void UIMailGroupView::Awake() {
    constexpr std::size_t page = 10; // with fewer reports, there are no older ones
    LoadOnPull(
        *_scrollArea, ScrollEnd::Bottom, [this] { return CurrentGroup && CurrentGroup->Reports.size() >= page; },
        [this] {
            return GameManager::ThreadGroupGetMoreReports(CurrentGroup->ThreadId, CurrentGroup->Reports.back().Id,
                                                          true);
        });
}

void UIMailGroupView::OnEnable() {
    KeepFresh([this] { Set(); }, GameManager::UpdateGroupReports);
    WhileActive(GameManager::UpdateGroupReports.Subscribe([this] { // the player sees what has just arrived
        if (CurrentGroup) GameManager::MarkThreadAsRead(CurrentGroup);
    }));
}

void UIMailGroupView::Show(std::shared_ptr<MailThreadGroup> group) {
    CurrentGroup = std::move(group);
    new_.clear();
    Set();
    ReturnToStart(*_scrollArea);
}

void UIMailGroupView::Set() {
    if (!CurrentGroup) return;
    const auto &reports = CurrentGroup->Reports;
    for (const MailThreadGroup::ReportGroup &report : reports)
        if (!report.IsRead) new_.insert(report.Id);
    const auto keys = KeysOf(reports, &MailThreadGroup::ReportGroup::Id);
    _scrollArea->Fill<UIGroupComponentItemListing>(
        keys, [this, group = CurrentGroup](UIGroupComponentItemListing &row, int i) {
            const auto index = static_cast<std::size_t>(i);
            row.Set(*group, index, new_.contains(group->Reports[index].Id));
        });
}

#include "moc_UIMailGroupView.cpp"
