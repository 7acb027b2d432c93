/*
 * Draws the session's and the company's hooks in small components that print what they hold. The
 * tests change the service's data after the first read, so a reload has something new to find, and
 * the printed text tells which part of the record has followed. Other checks look at what is left
 * in the browser's storage.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import type { UserDetails } from "~/services/session/UserContext";
import { useGetUsersMydetailsV1Query } from "~/services/slices/user.slice";
import { notificationSwitchesOf } from "~service/users/userPreferences.routes";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { reloadSessionInfo } from "./sessionOperations";
import { useCompanyRecord } from "./useCompanyRecord";
import { useSessionRecord } from "./useSessionRecord";

/**
 * The name comes from the details and the switch from the preferences, so one line of text shows
 * separately whether each of the two reads has arrived. The states "loading" and "failed" are
 * printed as they are.
 */
function Session({ details }: { details: UserDetails }) {
  const session = useSessionRecord(details);
  return typeof session === "string" ? session : `${session.firstName}, pushes ${session.inAppEnabled ? "on" : "off"}`;
}

/**
 * Reads the details through the query whose cache entry `reloadSessionInfo` rewrites, so a reload
 * reaches `Session` as a new prop.
 */
function SignedIn() {
  const { data } = useGetUsersMydetailsV1Query();
  return data && <Session details={data} />;
}

/**
 * Waits for the first text before it changes the service's data. Otherwise the first read could
 * already bring the new values, and the reload would prove nothing.
 */
async function signInThenChangeUser() {
  renderInApp(<SignedIn />);
  await screen.findByText("Dana, pushes on");
  Object.assign(service.world.users.get("dealer") ?? {}, { firstName: "Dani" });
  notificationSwitchesOf(service.world, "dealer").inAppEnabled = false;
}

it("reloads details and preferences, and keeps the details alone under `account`", async () => {
  await signInThenChangeUser();
  await act(() => reloadSessionInfo());

  expect(await screen.findByText("Dani, pushes off")).toBeVisible();
  expect(sessionStorage.getItem("account")).toContain("Dani");
  expect(sessionStorage.getItem("account")).not.toContain("inAppEnabled");
});

// The details are read first, so a 503 there ends the reload with both parts old. When only the
// preferences fail, their dispatch still resolves and the new details are written: "Dani" appears,
// but the switch stays on.
it.each([
  { route: "GET /v1/users/mydetails", shown: "Dana, pushes on" },
  { route: "GET /v1/users/preferences", shown: "Dani, pushes on" },
])("keeps what stands when $route fails on a reload", async ({ route, shown }) => {
  await signInThenChangeUser();
  service.refuse(route, 503);
  await act(() => reloadSessionInfo());

  expect(await screen.findByText(shown)).toBeVisible();
  expect(localStorage.getItem("accessToken")).not.toBeNull();
});

it("drops the tokens and rejects when the session has expired", async () => {
  await signInThenChangeUser();
  vi.mocked(location.reload).mockImplementation(() => {});
  sessionStorage.setItem("cannyToken", "board");
  // Without its sessions the service no longer knows the token, so reading the details answers
  // 401, the one failure that `reloadSessionInfo` passes on.
  service.world.sessions.clear();

  await expect(reloadSessionInfo()).rejects.toMatchObject({ status: 401 });
  expect([localStorage.getItem("accessToken"), sessionStorage.getItem("cannyToken")]).toEqual([null, null]);
});

/**
 * Spreads the old record and changes only the name, so the account number in the button shows
 * whether the rest has survived.
 */
function Company() {
  const { name, accountNum, update } = useCompanyRecord();
  return (
    <button type="button" onClick={() => update((old) => ({ ...old, name: `${old.name} Ltd` }))}>
      {name} {accountNum}
    </button>
  );
}

it("changes the company by a function of the record that stands", async () => {
  const { user } = renderInApp(<Company />);
  // The click has to wait for the company. Before that, `update` would pass an empty record and
  // the name would become "undefined Ltd".
  await user.click(await screen.findByText("Brightwire Integration D10442"));
  await waitFor(() => expect(screen.getByRole("button")).toHaveTextContent("Brightwire Integration Ltd D10442"));
});
