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
    Q_PROPERTY(bool areIcons MEMBER _areIcons NOTIFY tabsChanged)
    // The badge of each tab: a number or "!".
    Q_PROPERTY(QStringList badges MEMBER _badges NOTIFY badgesChanged)
    Q_PROPERTY(int open MEMBER _open NOTIFY openChanged) // number of unlocked tabs; the others show a lock
    Q_PROPERTY(int current READ Current WRITE SetCurrent NOTIFY currentChanged)

  public:
    using QQuickItem::QQuickItem;

    const QStringList &tabs() const { return _tabs; }
    void SetTabs(const QStringList &tabs);
    void SetBadge(int tab, const QString &text);
    void SetBadge(int tab, std::int64_t count); // none for 0; "999", but "1K+"
    void SetOpen(int count);
    int Current() const { return _current; }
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
    QStringList _tabs, _badges;
    bool _areIcons = false;
    int _current = 0, _open = 100;
};
