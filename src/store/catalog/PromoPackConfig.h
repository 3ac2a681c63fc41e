// What a pack with pictures and texts of its own says beside what the servers tell of it
// (assets/settings/promoPacks.json, by the name of its bundle).
#pragma once
#include "platform/Json.h"

class PromoPackConfig {
  public:
    enum class LimitType { None, Daily, Lifetime };

    static const PromoPackConfig *Find(const QString &bundleName); // none for most

    bool showOneTimeOnly = false, showLimit = false;
    bool hasSide = false; // its texts depend on the player's side
    LimitType limitType = LimitType::None;

    QString Title() const, Description() const; // empty without one

    void Read(Node json);

  private:
    struct Text {
        OrderedMap<QString, QString> byLanguage; // "German"
        QString key;                             // or a text term
        QString Get() const;
    };
    Text specialTitle, specialTitleDescription, titleNorth, titleSouth, descriptionNorth, descriptionSouth;
};
