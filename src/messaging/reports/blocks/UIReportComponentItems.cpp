#include "messaging/reports/blocks/UIReportComponentItems.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"

void UIReportComponentItems::Tiles::Add(const std::vector<ItemModel> &items) {
    for (const ItemModel &model : items)
        Add([model](UIDisplayAmountItem &tile) {
            tile.SetData(model);
            tile.setText(Game::m_Items.TitleOf(model.Id.toInt()));
        });
}

void UIReportComponentItems::Tiles::Add(const QString &name, std::int64_t amount, const QString &icon,
                                        Button::Kind kind) {
    Add([=](UIDisplayAmountItem &tile) {
        tile.SetItem(name, amount, icon, kind);
        tile.SetTooltip(name, {});
    });
}

void UIReportComponentItems::Tiles::AddExperience(std::int64_t earned, std::int64_t bonus) {
    if (earned > 0) Add(ScriptLocalization::XPResource(), earned, "xp_l");
    if (bonus > 0) Add(ScriptLocalization::LordXpBonus(), bonus, "xp_l");
}

void UIReportComponentItems::Set(const QString &title, Tiles tiles) {
    setVisible(!tiles.empty());
    _header->Set(title);
    const std::size_t count = tiles.size();
    _tiles->Fill<UIDisplayAmountItem>(count, [shown = std::move(tiles.tiles_)](UIDisplayAmountItem &tile, int i) {
        shown[static_cast<std::size_t>(i)](tile);
    });
}

#include "moc_UIReportComponentItems.cpp"
