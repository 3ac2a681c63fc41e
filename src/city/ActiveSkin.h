// How the castle is dressed: in its own look, or in a skin, which is an item that lasts for a time or for good.
#pragma once
#include "platform/Json.h"

struct BaseItemCastleSkin;

class ActiveSkin {
  public:
    QString SkinItemId;                 // empty for the castle's own look
    std::optional<DateTime> ExpireDate; // none for one that stays

    bool IsDefaultSkin() const; // also once the other one is over
    bool IsPermanent() const { return IsDefaultSkin() || !ExpireDate; }

    void Read(Node json); // none is the castle's own look
    void ChangeSkin(const QString &skinItemId);

    bool IsAsItem(const BaseItemCastleSkin &item) const;
    // Where the castle is shown small, it keeps its own look under them.
    static bool HasFireworks(const QString &skin) { return skin == "701" || skin == "2060" || skin == "2061"; }
    bool IsFourthOfJuly() const { return !IsDefaultSkin() && HasFireworks(SkinItemId); }
    QString SpriteName() const; // empty for the castle's own

  private:
    void ShowAsBoost() const;
};

namespace Game {
extern ::ActiveSkin ActiveSkin;
}
