/*
 * Checks that the alert and its link are drawn unless both notifications and limited events are
 * switched on.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { type SessionRecord, UserDetailsContext } from "~/services/session/UserDetailsContext";
import { renderInApp } from "~test/render";
import { LimitedDeviceEventsAlert } from "./LimitedDeviceEventsAlert";

it.each([
  { notificationsEnabled: true, deviceDegraded: true, link: undefined },
  { notificationsEnabled: true, deviceDegraded: false, link: "#/user-settings" },
  { notificationsEnabled: false, deviceDegraded: true, link: "#/user-settings" },
])("with notifications $notificationsEnabled and limited events $deviceDegraded it leads to $link", ({ link, ...switches }) => {
  renderInApp(
    <UserDetailsContext value={switches as unknown as SessionRecord}>
      <LimitedDeviceEventsAlert />
    </UserDetailsContext>,
  );
  // When the alert is absent, queryByText gives null and the optional chaining turns that into
  // undefined, which is what the first row expects.
  expect(screen.queryByText("MODIFY NOTIFICATIONS SETTINGS")?.getAttribute("href")).toBe(link);
});
