/*
 * Runs the provider, the list and the hook together and reads the page's text, where each visible
 * banner adds one letter.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, it } from "vitest";
import { DeviceNotificationsList } from "./DeviceNotificationsList";
import { DeviceNotificationsProvider } from "./DeviceNotificationsProvider";
import { useDeviceNotifications } from "./useDeviceNotifications";

/**
 * The returned functions stay valid after later renders, because the provider never replaces them.
 */
function openList() {
  const { result } = renderHook(useDeviceNotifications, {
    wrapper: ({ children }) => (
      <DeviceNotificationsProvider>
        <DeviceNotificationsList />
        {children}
      </DeviceNotificationsProvider>
    ),
  });
  return result.current;
}

it("shows an id once, dismissed or not, and banners without one always", () => {
  const { addNotification, dismissNotification } = openList();
  act(() => {
    addNotification({ id: "scan", content: "A" });
    addNotification({ content: "B" });
    addNotification({ id: "scan", content: "C" });
    addNotification({ content: "B" });
  });
  // C is dropped because "scan" is taken, while both B banners have no id to compare.
  expect(document.body.textContent).toBe("ABB");

  act(() => dismissNotification("scan"));
  // A dismissed entry still holds its id, so D never appears.
  act(() => addNotification({ id: "scan", content: "D" }));
  expect(document.body.textContent).toBe("BB");
});

it("dismisses a group by its key", () => {
  const { addNotification, dismissNotificationsByKey } = openList();
  act(() => {
    addNotification({ id: "1", key: "update", content: "A" });
    // Here "update" is an id and not a key, so this one survives.
    addNotification({ id: "update", content: "B" });
    addNotification({ key: "update", content: "C" });
    dismissNotificationsByKey("update");
  });
  expect(document.body.textContent).toBe("B");
});
