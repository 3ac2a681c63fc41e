#include "ui/widgets/TabsControl.h"
#include "localization/Format.h"

void TabsControl::SetTabs(const QStringList &tabs) {
    if (tabs == tabs_) return;
    tabs_ = tabs;
    emit tabsChanged();
}

void TabsControl::SetBadge(int tab, const QString &text) {
    if (tab < 0 || badges_.value(tab) == text) return;
    while (badges_.size() <= tab) badges_.append(QString());
    badges_[tab] = text;
    emit badgesChanged();
}

void TabsControl::SetBadge(int tab, std::int64_t count) {
    SetBadge(tab, count > 0 ? Utils::FormatNumberKiloPlus(count) : QString());
}

void TabsControl::SetOpen(int count) {
    if (std::exchange(open_, count) != count) emit openChanged();
}

void TabsControl::SetCurrent(int tab) {
    if (tab == current_) return;
    current_ = tab;
    emit currentChanged();
}

void TabsControl::choose(int tab) {
    if (tab == current_) return;
    SetCurrent(tab);
    emit chosen(tab);
}

#include "moc_TabsControl.cpp"
