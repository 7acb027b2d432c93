/*
 * Checks how the analytics hook follows a signed-in user, with a fake client in place of the real
 * one. Settings come from the session storage, and the hook is rendered again with other users and
 * companies to see when it identifies someone, retries or cleans up.
 */
import { renderHook, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import type { Company } from "../session/CompanyContext";
import { setAppAnalyticsUser } from "./setAppAnalyticsUser";
import { useProductAnalytics } from "./useProductAnalytics";

const dana = { userId: "u1", username: "dana@example.com", firstName: "Dana", lastName: "Whitlock", companyId: "c1" };
const script = () => document.getElementById("product-analytics");

/**
 * The settings and the global client must be in place before the hook is rendered, since its first
 * effects may already look for them.
 */
function track(projectId: string) {
  sessionStorage.setItem("ANALYTICS_PROJECT_ID", projectId);
  sessionStorage.setItem("ANALYTICS_SCRIPT_URL", "/analytics.js");
  const client = { load: vi.fn(), identify: vi.fn(), addUserProperties: vi.fn(), stopTracking: vi.fn(), resetIdentity: vi.fn() };
  vi.stubGlobal("productAnalytics", client);
  const initialProps: { user: typeof dana; company: Partial<Company> } = { user: dana, company: { accountNum: "D1" } };
  return { client, ...renderHook(({ user, company }) => useProductAnalytics(user, company), { initialProps }) };
}

it("loads nothing without its settings", async () => {
  track("");
  await setAppAnalyticsUser("c1", "u1");
  expect([script(), document.getElementById("app-analytics")]).toEqual([null, null]);
});

it("describes each user once and forgets them on leaving", async () => {
  const { client, rerender, unmount } = track("project");
  // The company's `accountNum` arrives as `dCode`, and the user's name as `identity`.
  await waitFor(() =>
    expect(client.addUserProperties).toHaveBeenCalledWith(expect.objectContaining({ identity: dana.username, dCode: "D1" })),
  );

  rerender({ user: dana, company: { accountNum: "D2" } });
  rerender({ user: { ...dana, userId: "u2" }, company: {} });
  // A new company for the same user does not identify them again; a new `userId` does.
  expect(client.identify.mock.calls).toEqual([["u1"], ["u2"]]);

  unmount();
  // One reset in total, although two users were identified.
  expect(client.resetIdentity).toHaveBeenCalledOnce();
  expect(script()).toBeNull();
});

it("tries a failed client again at the next change", async () => {
  const { client, rerender } = track("project");
  // Fails the first load only; later calls reach the plain mock and succeed.
  client.load.mockImplementationOnce(() => {
    throw new Error("blocked");
  });
  await waitFor(() => expect(client.load).toHaveBeenCalledOnce());
  expect(client.identify).not.toHaveBeenCalled();

  // The user is the same, yet this change is enough to start the retry, because nobody was
  // identified before.
  rerender({ user: dana, company: { accountNum: "D2" } });
  await waitFor(() => expect(client.identify).toHaveBeenCalledWith("u1"));
});
