// The screens that are open when a command is given. It takes them along, so that a late reply closes them and none
// that the player has opened since.
//
//     const OpenScreens own;
//     const Response response = co_await RequestManager::InstantDemolish(tile);
//     if (response.IsOk()) own.Close();
#pragma once
#include <QPointer>
#include <QQuickItem>

class BaseScreen;

class OpenScreens {
  public:
    OpenScreens();
    bool AreLast() const; // the player has gone nowhere else since
    bool Contain(const BaseScreen &screen) const;

    void Close() const; // all of them; when they are the last, the view at the bottom is there again
    void Close(BaseScreen &screen) const;

  private:
    int last_;
    QPointer<QQuickItem> window_;
};
