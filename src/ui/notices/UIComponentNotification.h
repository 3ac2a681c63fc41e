// The banner of a notice: a title with a text or with a list of rewards.
#pragma once
#include "platform/Component.h"
#include "state/Absence.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"

class UIComponentNotification : public Button {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _door) // covers a notice that opens something, except for its close mark
    SCENE_REF(Glory, _glory) // around the picture
    Q_PROPERTY(QString title READ Title NOTIFY contentChanged)
    Q_PROPERTY(QString description READ Description NOTIFY contentChanged)
    Q_PROPERTY(QVariantList rewards READ RewardRows NOTIFY contentChanged) // pairs of "icon" and "text"
    Q_PROPERTY(QString sprite READ Sprite NOTIFY contentChanged)
    Q_PROPERTY(QString portrait READ Portrait NOTIFY contentChanged)
    Q_PROPERTY(bool isGood READ IsGood NOTIFY contentChanged)
    Q_PROPERTY(bool isDoor READ IsDoor NOTIFY contentChanged)

  public:
    using Rewards = std::vector<std::pair<QString, QString>>; // sprite and text, in the order in which they are shown
    struct Content {
        QString title, description, iconName;
        Rewards rewards = {};
        bool isFailure = false;
        bool isFeat = false;             // the player has worked for it
        std::function<void()> open = {}; // what a tap on it does
        double since = FrameLoop::Now(); // when the player was first to be told
        QString portrait = {};           // of the player whom the news is about; the icon is then a mark beside it
        QString name = {};               // of the same player, in place of the title
        Absence::Unseen unseen = Absence::current;
        // Whether it is the same news, perhaps about another player, unless they have sent something.
        bool operator==(const Content &other) const {
            return title == other.title && description == other.description && iconName == other.iconName
                   && rewards == other.rewards && (rewards.empty() || name == other.name);
        }
    };

    using Button::Button;
    void Set(Content content);
    static QVariantList RowsOf(const Rewards &rewards); // one for each RewardRow

    const QString &Title() const { return content_.name.isEmpty() ? content_.title : content_.name; }
    const QString &Description() const { return content_.description; }
    QVariantList RewardRows() const { return RowsOf(content_.rewards); }
    QString Sprite() const;
    const QString &Portrait() const { return content_.portrait; }
    bool IsFeat() const { return content_.isFeat; }
    bool IsFailure() const { return content_.isFailure; }
    bool IsGood() const { return !IsFailure() && !content_.iconName.startsWith("watchtower_"); } // it warns of dangers
    bool IsDoor() const { return content_.open != nullptr; }
    void Open() const {
        if (const auto open = content_.open) open();
    }

  signals:
    void contentChanged();

  private:
    Content content_;
};
