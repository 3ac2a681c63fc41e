// Remembers the screens that are open when a command is sent, so that a late reply closes only these and none that the
// player has opened since.
//
//     const OpenScreens own;
//     const Response response = co_await RequestManager::InstantDemolish(tile);
//     if (response.IsOk()) own.Close();
#pragma once
#include <QPointer>
#include <QQuickItem>

class BaseScreen;

// Whether the player still looks at the screen that contains this item. Only then may the result of its command open a
// window; otherwise a notice tells the result.
bool IsInFront(const QQuickItem &part);

class OpenScreens {
  public:
    OpenScreens();
    bool AreLast() const;      // nothing else has been opened since
    bool AreUnchanged() const; // and the one in front has not been closed
    bool Contain(const BaseScreen &screen) const;

    void Close() const;                 // all of them; if AreLast(), returns to the city or map
    void Close(QQuickItem &part) const; // the screen that this is or belongs to

  private:
    int last_;
    const BaseScreen *front_; // may be gone
    QPointer<QQuickItem> window_;
};
