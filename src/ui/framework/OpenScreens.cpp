#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"

bool IsInFront(const QQuickItem &part) {
    const BaseScreen *current = ScreenManager::Instance()->Current;
    return current && (current == &part || current->isAncestorOf(&part));
}

static const BaseScreen *Front() {
    const ScreenManager *screens = ScreenManager::IfAny();
    return screens && !screens->Breadcrumbs().empty() ? screens->Breadcrumbs().back() : nullptr;
}

OpenScreens::OpenScreens() : last_(BaseScreen::openings), front_(Front()), window_(UIWindow::current()) {}

bool OpenScreens::AreLast() const { return last_ == BaseScreen::openings && window_ == UIWindow::current(); }

bool OpenScreens::AreUnchanged() const { return AreLast() && front_ == Front(); }

bool OpenScreens::Contain(const BaseScreen &screen) const { return screen.opening_ <= last_; }

void OpenScreens::Close() const {
    if (AreLast()) return UIWindow::ShowClean();
    const std::vector<BaseScreen *> open = ScreenManager::Instance()->Breadcrumbs();
    for (BaseScreen *screen : open) Close(*screen);
}

void OpenScreens::Close(QQuickItem &part) const {
    for (QQuickItem *item = &part; item; item = item->parentItem())
        if (auto *screen = qobject_cast<BaseScreen *>(item); screen && Contain(*screen)) return screen->Close();
}
