// Opens the window in which the player gets more of a resource. It is known as "Resources Modal".
#pragma once

class ResourcesWindow {
  public:
    virtual void SetWindowForResources(int resourceType, int quantity) = 0; // 0: any quantity

    // Does nothing as long as there is no such window.
    static void Open(int resourceType, int quantity);

  protected:
    ~ResourcesWindow() = default;
};
