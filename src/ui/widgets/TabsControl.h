// The tabs of a window, of which one is open. Drawn by TabBar.qml.
//
//     _tabs->SetTabs({…});  connect(_tabs, &TabsControl::chosen, this, …);
#pragma once
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

class TabsControl : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList tabs READ tabs WRITE SetTabs NOTIFY tabsChanged)
    // The tabs are names of sprites, for where there is no room for texts.
    Q_PROPERTY(bool areIcons MEMBER areIcons_ NOTIFY tabsChanged)
    // The badge of each tab: a number or "!".
    Q_PROPERTY(QStringList badges MEMBER badges_ NOTIFY badgesChanged)
    Q_PROPERTY(int open MEMBER open_ NOTIFY openChanged) // number of unlocked tabs; the others show a lock
    Q_PROPERTY(int current READ Current WRITE SetCurrent NOTIFY currentChanged)

  public:
    using QQuickItem::QQuickItem;

    const QStringList &tabs() const { return tabs_; }
    void SetTabs(const QStringList &tabs);
    void SetBadge(int tab, const QString &text);
    void SetBadge(int tab, std::int64_t count); // none for 0; "999", but "1K+"
    void SetOpen(int count);
    int Current() const { return current_; }
    void SetCurrent(int tab);
    // For taps of the player.
    Q_INVOKABLE void choose(int tab);

  signals:
    void tabsChanged();
    void badgesChanged();
    void openChanged();
    void currentChanged();
    void chosen(int tab);

  private:
    QStringList tabs_, badges_;
    bool areIcons_ = false;
    int current_ = 0, open_ = 100;
};
