// The rare successes for which players have worked for days: a larger castle, a battle that is won, a new king.
//
//     UITriumph::Show({ScriptLocalization::Victory(), opponent, "trophy"});
//
// Each fills the middle of the city or the map for two seconds, as soon as no window covers it. Until then, a notice
// tells players in a window. A tap on the scene ends it, and the buttons around it work. Frequent successes get only a
// notice (ui/notices/UINotification.h). A defeat after as much work is shown without light.
#pragma once
#include "core/Singleton.h"
#include "platform/Lazy.h"
#include "state/Absence.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include <deque>

class TriumphPlate : public Button {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _text)
    SCENE_REF(Image, _picture)
    SCENE_REF(Glory, _glory)
    Q_PROPERTY(qreal opened MEMBER opened NOTIFY openedChanged) // its progress, from 0 to 1
    Q_PROPERTY(qreal middle MEMBER middle NOTIFY openedChanged) // see UITriumph::Content
    Q_PROPERTY(QVariantList people MEMBER people NOTIFY peopleChanged)

  public:
    using Button::Button;
    qreal opened = 0, middle = 0.5;
    QVariantList people;

  signals:
    void openedChanged();
    void peopleChanged();
};

class UITriumph : public Component, public Singleton<UITriumph> {
    Q_OBJECT
    QML_ELEMENT

  public:
    struct Person {
        QString portrait, name, feat;
    };
    struct Content {
        QString title, text, sprite;
        double middle = 0.5; // of the object in the picture, whose shadow may lie beside it, as a part of the width
        QString series = {}; // of levels: the next one takes the place of one that still waits
        bool isTold = false; // by a notice
        std::vector<Person> people = {}; // who have done the most for it, at most three
        bool isDefeat = false;           // the same scene, without light and fanfare
        Absence::Unseen unseen = Absence::current;
    };
    static void Show(Content content); // once, even if several pushes tell of the same success
    static bool IsAny() { return Instance() && !Instance()->waiting_.empty(); } // including those that wait

  protected:
    void Awake() override;

  private:
    Routine<> IShowAll();
    Content *FindWaiting(const QString &series); // null if none waits
    void End();

    Lazy<TriumphPlate> plate_{this, "Client/Ui/TriumphPlate.qml"};
    std::deque<Content> waiting_; // including the visible one
    bool isOver_ = false;         // the player has tapped the visible one, or opened a window
    Content seen_;                // the last one
    double seenAt_ = 0;
    routine::Owner display_;
};
