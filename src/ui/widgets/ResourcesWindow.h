// Opens the window in which the player gets more of a resource, or of what the items of one category give. It is known
// as "Resources Modal".
#pragma once
#include <QString>

class ResourcesWindow {
  public:
    // Quantity 0: any. A window that was opened for some quantity closes once the player has got it.
    virtual void SetWindowForResources(int resourceType, int quantity) = 0;
    virtual void SetWindowForItems(const QString &itemCategory, int quantity) = 0; // "bookmarkSlots", "heroStamina"

    static void Open(int resourceType, int quantity);
    static void Open(const QString &itemCategory, int quantity);

  protected:
    ~ResourcesWindow() = default;
};
