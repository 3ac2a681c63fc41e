// The row for all lists of players, alliances and kingdoms: place, name, number, and optional extras. Drawn by
// PlayerRow.qml. Lists recycle their rows, so a row shows only what its entry contains. After changing an entry,
// refresh the list. An entry with a button:
//
//     UserDisplayData entry = UserDisplayData::Player(member, place);
//     entry.ActionText = ScriptLocalization::Manage();
//     entry.Action = [this, id = member.UserId] { Manage(id); };
#pragma once
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/Toggle.h"
#include "ui/widgets/Rows.h"

class AllianceMember;

struct UserDisplayData {
    QString Title; // makes the row a heading, which shows only this and the action
    QString Rank, Name, Points;
    QString Flag; // country code
    QString Face; // sprite of the portrait
    QString Note; // below the name; markup from Label::Marked()
    Label::Tone NoteTone = Label::SoftInk;
    bool IsOnline = false;
    bool IsHighlighted = false; // the player's own entry
    bool IsRemoved = false;     // greyed out, since the member was kicked

    std::function<void()> OnTap; // on the row itself; for players it opens their menu

    QString ActionText;
    std::function<void()> Action;

    // A switch instead of the button. A tap doesn't turn it; it shows IsOn at the next refresh.
    struct Switch {
        bool IsOn = false, IsEnabled = true;
        std::function<void(bool on)> OnTap;
    };
    std::optional<Switch> Registration;

    std::pair<QString, QString> Key() const { return {Title, Name}; } // tells the rows of a list apart

    static UserDisplayData Heading(const QString &title, const QString &actionText = {},
                                   std::function<void()> action = {});
    // The place is 0 for those who have none yet.
    static UserDisplayData Player(const AllianceMember &member, std::int64_t place, std::int64_t points);
    static UserDisplayData Player(const AllianceMember &member, std::int64_t place);
    static QString FaceOf(const AllianceMember &member); // a sprite; empty if the servers sent none
    static void OpenPlayer(const AllianceMember &member);
    // An alliance or a kingdom; the acronym may be empty.
    static UserDisplayData Group(std::int64_t place, const QString &acronym, const QString &name, std::int64_t points,
                                 const QString &flag = {});
    static QString FormatLastSeen(int days); // for Note
};

class UIComponentUserDisplay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(QQuickItem, _member)
    SCENE_REF(Button, _door)
    SCENE_REF(Label, _rank)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _lastSeen)
    SCENE_REF(Label, _points)
    SCENE_REF(QQuickItem, _backgroundMyPlayer)
    SCENE_REF(Image, _flag)
    SCENE_REF(Image, _face)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(QQuickItem, _activeIndicator)
    SCENE_REF(QQuickItem, _overlay)
    SCENE_REF(Toggle, _toggle)

  public:
    void Set(const UserDisplayData &data);
};
