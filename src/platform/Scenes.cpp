#include "platform/Scenes.h"
#include "platform/CrashLog.h"
#include <QPointer>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQmlIncubator>
#include <stdexcept>

namespace Scenes {

Observable<QMarginsF> CoveredEdges;

namespace {

QPointer<QQmlEngine> engine;
QPointer<QQuickItem> stage;
QPointer<QQuickItem> active;

// By default, Qt collects garbage in steps of at most 5 ms. Qt 6.8 crashes if a component is created between two of
// them, as on slow devices or under load. In one step, the collection takes about a millisecond.
void CollectGarbageInOneStep() { qputenv("QV4_GC_TIMELIMIT", "0"); }
Q_COREAPP_STARTUP_FUNCTION(CollectGarbageInOneStep) // before there is an engine

// Hides each child itself: it would become visible, and awake, once it loses its hidden parent.
void HideAll(QQuickItem &item) {
    item.setVisible(false);
    for (QQuickItem *child : item.childItems()) HideAll(*child);
}

class SceneLoad : public Load, QQmlIncubator {
  public:
    explicit SceneLoad(const QString &name)
        : QQmlIncubator(Asynchronous)
        , name_(name)
        , component_(engine, QUrl("qrc:/Client/App/" + name + ".qml"),
                     // Asynchronous loading is slower and only helps if a window draws frames meanwhile.
                     engine->incubationController() ? QQmlComponent::Asynchronous : QQmlComponent::PreferSynchronous) {
        if (component_.isLoading())
            QObject::connect(&component_, &QQmlComponent::statusChanged, &component_, [this] { Create(); });
        else
            Create();
    }
    ~SceneLoad() override {
        if (done_) return;
        if (auto *scene = qobject_cast<QQuickItem *>(object())) HideAll(*scene);
        delete object();
    }

    double Progress() const override { return done_ ? 1 : isReady() ? 0.9 : component_.progress() * 0.3; }
    bool IsDone() const override { return done_; }
    void AllowActivation(bool allowed) override {
        allowed_ = allowed;
        Activate();
    }

  private:
    void Create() {
        if (component_.isReady()) component_.create(*this);
        if (component_.isError()) Fail(component_.errors());
    }
    void Fail(const QList<QQmlError> &errors) {
        for (const QQmlError &error : errors) CrashLog::Record("Scene " + name_ + ": " + error.toString());
    }
    void setInitialState(QObject *object) override {
        auto *scene = qobject_cast<QQuickItem *>(object);
        scene->setVisible(false);
        scene->setSize(stage->size()); // otherwise everything in it is laid out twice
    }
    void statusChanged(Status status) override {
        if (status == Error) Fail(errors());
        if (status == Ready) Activate();
    }
    void Activate() {
        if (done_ || !allowed_ || !isReady()) return;
        done_ = true;
        auto *scene = qobject_cast<QQuickItem *>(object());
        QQuickItem *previous = active;
        active = scene;
        scene->setParent(stage);
        scene->setParentItem(stage);
        scene->setSize(stage->size());
        scene->setVisible(true);
        if (previous) previous->deleteLater();
    }

    QString name_;
    QQmlComponent component_;
    bool allowed_ = false, done_ = false;
};

} // namespace

void SetStage(QQmlEngine *newEngine, QQuickItem *newStage) {
    engine = newEngine;
    stage = newStage;
    active = nullptr;
}

QQmlEngine *Engine() { return engine; }
QQuickItem *Stage() { return stage; }

std::shared_ptr<Load> LoadAsync(const QString &name) {
    if (!engine || !stage) throw std::runtime_error("No stage for scene " + name.toStdString());
    return std::make_shared<SceneLoad>(name);
}

void KeepWhenSceneChanges(QQuickItem *item) {
    item->setZ(1);
    if (item == active) active = nullptr;
}

} // namespace Scenes
