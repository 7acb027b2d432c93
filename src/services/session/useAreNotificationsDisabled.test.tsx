import { renderHook } from "@testing-library/react";
import { expect, it } from "vitest";
import { type SessionRecord, UserDetailsContext } from "./UserDetailsContext";
import { useAreNotificationsDisabled } from "./useAreNotificationsDisabled";

it.each([
  [{ notificationsEnabled: true, deviceDegraded: true }, false],
  [{ notificationsEnabled: true, deviceDegraded: false }, true],
  [{ deviceDegraded: true }, true],
  [undefined, true],
])("for %j answers %s", (user, areNotificationsDisabled) => {
  const { result } = renderHook(useAreNotificationsDisabled, {
    wrapper: ({ children }) => <UserDetailsContext value={user as SessionRecord | undefined}>{children}</UserDetailsContext>,
  });
  expect(result.current).toEqual({ areNotificationsDisabled });
});
