// The castle's appearance: its default look, or a skin, which is an item that lasts for some time or permanently.
#pragma once
#include "platform/Json.h"

struct BaseItemCastleSkin;

class ActiveSkin {
  public:
    QString SkinItemId;                 // empty for the default look
    std::optional<DateTime> ExpireDate; // none if permanent

    bool IsDefaultSkin() const; // also once the skin has expired
    bool IsPermanent() const { return IsDefaultSkin() || !ExpireDate; }

    void Read(Node json); // null for the default look
    void ChangeSkin(const QString &skinItemId);

    bool IsAsItem(const BaseItemCastleSkin &item) const;
    // These skins add only fireworks to the castle's default look.
    static bool IsFireworksOnly(const QString &skin) { return skin == "2060" || skin == "2061"; }
    // With these skins, GameManager::GetBuildingSpriteName() returns the castle's default look.
    static bool HasFireworks(const QString &skin) { return skin == "701" || IsFireworksOnly(skin); }
    bool IsFourthOfJuly() const { return !IsDefaultSkin() && HasFireworks(SkinItemId); }
    QString SpriteName() const; // empty for the default look

  private:
    void ShowAsBoost() const;
};

namespace Game {
extern ::ActiveSkin ActiveSkin;
}
