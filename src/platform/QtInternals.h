// Whatever uses private fields or functions of Qt. Any release of Qt may change them, so the comments tell why its
// public interface isn't enough, and what players notice if a function fails.
#pragma once
#include <QList>

class QPointerEvent;
class QQmlInstanceModel;
class QQuickItem;
class QQuickItemView;
class QQuickWindow;
class QSGInternalImageNode;
class QSslSocket;
class QTimer;

namespace QtInternals {

// Not drawn, but otherwise visible, like the rows of a list that are out of sight. setVisible() would also stop their
// routines. If it fails, the city scrolls slowly, and new items lose their mark unseen.
void SetCulled(QQuickItem &item, bool culled);
bool IsCulled(const QQuickItem &item);
// true if the item and all its parents are set visible. Since Qt 6.5, isVisible() is false without a parent, as in a
// scene that is being destroyed. If it fails, screens come back out of date.
bool IsShown(const QQuickItem &item);
// Lets the item receive touches outside its bounds, wherever its contains() returns true. Newer versions of Qt skip
// them unless a child lies there. If it fails, small buttons are hard to hit.
void AcceptTouchesOutside(const QQuickItem &item);

// For a window's event filters. Until Qt Quick delivers a touch, its scene positions count from the display's corner;
// this makes them count from the window's. If it fails, a tap into a text field closes the keyboard.
void Locate(QPointerEvent &touch);
// What takes the touch of this finger, the foremost first. childAt() also finds what takes none. If it fails, a second
// finger on a window moves the map behind it.
QList<QQuickItem *> ItemsAt(QPointerEvent &event, int finger, QQuickItem &scene);
// Qt treats one finger as the mouse, and only this one can use controls: its id, or -1, and the control that it holds.
// Releasing that gives its role to the next finger. mouseGrabberItem() knows the control only while Qt delivers an
// event. If they fail, controls take no taps while a thumb rests on the screen.
int HoldingFinger(QQuickItem &scene);
QQuickItem *HeldItem(QQuickItem &scene);
void ReleaseHeldItem(QQuickItem &scene);
// false if the finger has left the screen before a list passes its touch on, which the event doesn't tell; or if it is
// leaving together with another one, as the list may not pass on its end then. If it fails, buttons stay pressed.
bool IsDown(const QPointerEvent &event, int finger);

// The model whose signals tell which rows the list makes, reuses and gives back. The list itself has none. If it fails,
// lists are empty.
QQmlInstanceModel &RowsOf(QQuickItemView &list);
// Qt 6.4 moves a dragged list back to its end when the estimated height of its rows changes. This hides the drag, and
// returns whether there was one. Later versions don't need it. If it fails, lists can hardly be pulled.
bool SetDragged(QQuickItemView &list, bool isDragged);

// A node for a picture that other nodes show, too, and whose middle stretches. Public nodes can't do both. If it fails,
// nothing but texts is drawn.
QSGInternalImageNode *MakeImageNode(QQuickItem &item);
// Makes Qt read the system's fonts again, as it does by itself after one was removed. If it fails, emoji are boxes.
void ReloadFonts();
// The timer with which a socket that connects gives up an address, after 30 s, to try the host's next one. There is no
// setting for it. If it fails, players wait so long whenever the first address of the servers can't be reached.
QTimer *AddressTimer(const QSslSocket &socket);
// What has changed since the last frame and so causes another one, for developers.
QList<QQuickItem *> ChangedItems(QQuickWindow &window);

} // namespace QtInternals
