// Shows and hides the screens of the game by name: windows, modals, drawers, pop-ups. The queue holds all open screens,
// ordered by layer. Each step makes the last one current: it is visible and has the input.
//
//     co_await ScreenManager::Instance()->LoadAndShowScreen<UIWindowStore>("Window - Store", true);
//
// A screen is a BaseScreen with a QML file of the same name; one line in its .cpp registers it:
//
//     static const ScreenAsset asset("Window - Store", "Client/Store/UIWindowStore.qml");
#pragma once
#include "core/ServiceLocator.h"
#include "core/Singleton.h"
#include "platform/Observable.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/TouchFilter.h"
#include <map>
#include <set>
#include <unordered_map>

class ScreenAsset {
  public:
    enum Opening { ByName, WithSubject }; // WithSubject: fails without the object that its door sets
    ScreenAsset(const char *screenName, const char *qmlFile, Opening opening = ByName);
    static const std::map<QString, ScreenAsset> &All(); // by screen name

    QString qmlFile;
    Opening opening;
};

class ScreenManager : public Component, public Qorn::Singleton<ScreenManager> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_OPTIONAL(BaseScreen, defaultScreen)
    SCENE_REF_OPTIONAL(QQuickItem, overlay) // dims what lies behind the current screen
    Q_PROPERTY(bool alwaysOnSelection MEMBER alwaysOnSelection)
    Q_PROPERTY(bool touchMode MEMBER touchMode)
    Q_PROPERTY(bool instantCancelButton MEMBER instantCancelButton)

  public:
    enum LayerPriority { Low = -100, Normal = 0, Popup = 100, High = 200, Alert = 300 };
    Q_ENUM(LayerPriority)

    bool alwaysOnSelection = false;
    bool touchMode = true;           // no control gets the focus automatically
    bool instantCancelButton = true; // the back key presses the screen's cancel control at once

    BaseScreen *Current = nullptr;
    Event<BaseScreen *> onScreenShow, onScreenHide;
    Observable<int> ActiveWindows{0};

    // Calls are handled in order and take effect at the next step, within a tenth of a second. An unknown name throws
    // std::out_of_range.
    BaseScreen *Show(const QString &name) { return ShowScreen(name, false); }
    BaseScreen *ShowScreen(const QString &name, bool force);
    BaseScreen *ShowScreen(BaseScreen *screen, bool force);
    void Hide(); // the current one
    void Hide(BaseScreen *screen);
    void HideAll();
    BaseScreen *HideAndShow(const QString &name);
    void HideAndShow(BaseScreen *screen);
    BaseScreen *HideAllAndShow(const QString &name);
    BaseScreen *HideAllAndShow(BaseScreen *screen);
    void ShowDefault(bool force);
    bool GoBack(); // for the back key: presses the current screen's cancel control; false when no screen is open

    bool HasScreen(const QString &name) const { return screensList.contains(name); } // has been created
    bool Exists(const QString &name) const; // in the game; if not, tells the player that it is still to come
    bool IsScreenShown(const QString &name) const;
    const std::unordered_map<QString, BaseScreen *> &Screens() const { return screensList; }
    const std::vector<BaseScreen *> &Breadcrumbs() const { return screenQueue; }

    // Creates the screen on first use and shows it, in front of the current one or instead of it. Throws
    // std::runtime_error if there is no such screen, or if another call is creating it.
    template<class T> Routine<T *> LoadAndShowScreen(QString name, bool hideCurrent) {
        BaseScreen *screen = co_await ILoadScreen(name, hideCurrent);
        T *result = dynamic_cast<T *>(screen);
        if (result && !ServiceLocator::Instance().Has<T>()) ServiceLocator::Instance().Register<T>(result, false);
        co_return result;
    }
    // The same for callers that don't wait for the screen. It opens in front of the current one, to which the player
    // returns on closing it. A failure is reported; a screen that the game doesn't have yet is announced. `prepare`
    // sets the content before the screen is visible:
    //
    //     OpenScreen<UIModalStats>("Modal - Stats", [type](UIModalStats &stats) { stats.SetForBuildingStats(type); });
    void OpenScreen(const QString &name); // throws std::invalid_argument if the screen only opens with its subject
    template<class T> void OpenScreen(const QString &name, std::function<void(T &)> prepare) {
        if (Exists(name)) ::StartRoutine(IOpen<T>(name, std::move(prepare)));
    }
    // Shows a new copy of a registered screen, which is deleted after it has closed.
    template<class T> T *ShowPopup(const QString &name) { return dynamic_cast<T *>(ShowCopy(name)); }

    int GetActiveWindows(); // counts the screens that are shown, and publishes the number
    void ShowOverlay();
    void HideOverlay();

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    friend class BaseScreen;
    BaseScreen *Registered(const QString &name, const char *operation) const;
    template<class T> Routine<> IOpen(QString name, std::function<void(T &)> prepare) {
        while (_loadingScreens.contains(name)) co_await NextFrame(); // two taps at once: the later one counts
        T *screen = co_await LoadAndShowScreen<T>(name, false);
        if (screen && prepare) prepare(*screen);
    }
    BaseScreen *Create(const QString &name);
    BaseScreen *ShowCopy(const QString &name);
    Routine<BaseScreen *> ILoadScreen(QString name, bool hideCurrent);
    void Dim(double opacity);
    Routine<> IDim(double opacity);
    bool IsWanted(const BaseScreen *screen) const { return std::ranges::count(screenQueue, screen) > 0; }
    void Prepare(BaseScreen *screen);
    void PutOnTop(BaseScreen *screen);
    void ScheduleStep();
    void Step();
    void Change();
    void DeleteClosedCopies(); // deletes closed copies once nothing opened after them is open
    void KeepSelection();

    std::unordered_map<QString, BaseScreen *> screensList;
    std::vector<BaseScreen *> screenQueue;
    std::set<QString> _loadingScreens;
    QPointer<QQuickItem> lastSelection;
    QQuickItem aside_; // parent of hidden screens: since 6.5 Qt makes items without a parent invisible

    routine::Owner dimming_;
    FrameLoop::Pending step_; // scheduled only if something is to change
    double lastStep_ = -1;
    TouchFilter fingers_{*this};
};
