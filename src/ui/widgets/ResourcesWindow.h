// Opens the "Resources Modal", where the player gets more of a resource, or of what the items of one category give.
#pragma once
#include <QString>

class ResourcesWindow {
  public:
    // Quantity 0: any. Otherwise it is preselected, and the window closes after the first use; if it is missing, also
    // as soon as it has arrived in another way.
    virtual void SetWindowForResources(int resourceType, std::int64_t quantity, bool isMissing = true) = 0;
    // Categories: "bookmarkSlots", "heroStamina"
    virtual void SetWindowForItems(const QString &itemCategory, std::int64_t quantity) = 0;

    static void Open(int resourceType, std::int64_t quantity, bool isMissing = true);
    static void Open(const QString &itemCategory, std::int64_t quantity);

  protected:
    ~ResourcesWindow() = default;
};
