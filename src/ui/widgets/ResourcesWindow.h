// Opens the "Resources Modal", where the player gets more of a resource, or of what the items of one category give.
#pragma once
#include <QString>

class ResourcesWindow {
  public:
    // Quantity 0: any. Otherwise it is preselected, and the window closes after the first use.
    virtual void SetWindowForResources(int resourceType, int quantity) = 0;
    virtual void SetWindowForItems(const QString &itemCategory, int quantity) = 0; // "bookmarkSlots", "heroStamina"

    static void Open(int resourceType, int quantity);
    static void Open(const QString &itemCategory, int quantity);

  protected:
    ~ResourcesWindow() = default;
};
