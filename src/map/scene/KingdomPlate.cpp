#include "map/scene/KingdomPlate.h"

void KingdomPlate::Set(const WorldTile &tile) {
    _nameHolder->setVisible(!tile.DescriptiveLabel.isEmpty());
    _name->setText(tile.DescriptiveLabel);
    _name->setColor(tile.LabelColor);
    _country->setSprite(tile.CountryCode == "XX" ? QString() : tile.CountryCode); // XX stands for no country
    _levelHolder->setVisible(tile.Level > 0);
    _level->setText(QString::number(tile.Level));
    static constexpr const char *gatherers[] = {"", "map_gathering_user", "map_gathering_alliance",
                                                "map_gathering_enemy"};
    using enum WorldTile::GathererSide;
    const std::optional<bool> isHeldByAllies = tile.IsHeldByAllies();
    const auto shown = !isHeldByAllies ? tile.Gatherer : *isHeldByAllies ? Alliance : Enemy;
    _gatherer->setSprite(gatherers[static_cast<int>(shown)]);
    titles_.Stop();
    _title->setSprite(tile.Titles.empty() ? QString() : tile.Titles.front());
    if (tile.Titles.size() > 1)
        titles_ = FrameLoop::Ticker(2, [this, titles = tile.Titles, next = std::size_t(0)]() mutable {
            _title->setSprite(titles[next++ % titles.size()]);
        });
}

bool KingdomPlate::IsAt(QPointF place, const QQuickItem &view) const {
    const auto covers = [&](const QQuickItem *part) {
        return part->isVisible() && part->opacity() > 0 && part->contains(part->mapFromItem(&view, place));
    };
    return covers(_nameHolder) || covers(_levelHolder) || covers(_country) || covers(_title);
}

#include "moc_KingdomPlate.cpp"
