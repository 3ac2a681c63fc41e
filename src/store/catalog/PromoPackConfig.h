// Settings of the packs with their own pictures and texts, in addition to the servers' data
// (assets/settings/promoPacks.json, by bundle name).
#pragma once
#include "platform/Json.h"

struct IAPStoreProductAssetBundle;

class PromoPackConfig {
  public:
    enum class LimitType { None, Daily, Lifetime };

    static const PromoPackConfig *Find(const QString &bundleName);  // null for most
    static QString TitleOf(const IAPStoreProductAssetBundle &pack); // from these settings, or else from the servers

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
