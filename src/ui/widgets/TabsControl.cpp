#include "ui/widgets/TabsControl.h"
#include "localization/Format.h"

void TabsControl::SetTabs(const QStringList &tabs) {
    if (tabs == _tabs) return;
    _tabs = tabs;
    emit tabsChanged();
}

void TabsControl::SetBadge(int tab, const QString &text) {
    if (tab < 0 || _badges.value(tab) == text) return;
    while (_badges.size() <= tab) _badges.append(QString());
    _badges[tab] = text;
    emit badgesChanged();
}

void TabsControl::SetBadge(int tab, std::int64_t count) {
    SetBadge(tab, count > 0 ? Utils::FormatNumberKiloPlus(count) : QString());
}

void TabsControl::SetOpen(int count) {
    if (std::exchange(_open, count) != count) emit openChanged();
}

void TabsControl::SetCurrent(int tab) {
    if (tab == _current) return;
    _current = tab;
    emit currentChanged();
}

void TabsControl::choose(int tab) {
    if (tab == _current) return;
    SetCurrent(tab);
    emit chosen(tab);
}

#include "moc_TabsControl.cpp"
