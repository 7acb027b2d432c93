import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { API_RESET, store } from "~/services/store";
import { issueSsoLink } from "~service/users/signIn.routes";
import type { User } from "~service/world";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { signedInUserId } from "~test/signIn";

it("tells why a stale token ends on the sign-in page", async () => {
  localStorage.setItem("accessToken", "stale");
  localStorage.setItem("deviceToken", "this-browser");
  openApp("/customers", { as: null });

  expect(await screen.findByText("Your session has expired. Please log in again.")).toBeVisible();
  expect(localStorage.getItem("accessToken")).toBeNull();
  expect(localStorage.getItem("deviceToken")).toBe("this-browser");
});

it("asks for what a device's address and its record name beside the user's details, and once", async () => {
  const release = service.hold("GET /v1/users/mydetails");
  openApp("/customers/harbour/pier-7/device/pdu-1/details");
  const reads = ["v1/devices/details", "v3/locations", "v1/locations/header", "v2/customers", "v1/voltaro/alloutletsconfig"];
  const isNamed = ({ query }: { query: Record<string, string> }) => ["pdu-1", undefined].includes(query.deviceId);
  const counts = () => reads.map((path) => service.requests(`GET /${path}`).filter(isNamed).length);
  await waitFor(() => expect(counts()).toEqual([1, 1, 1, 1, 1]));

  release();
  await screen.findByRole("switch", { name: "Amplifier" });
  expect(counts()).toEqual([1, 1, 1, 1, 1]);
});

it("ends a stale session at a device's address with a single word", async () => {
  localStorage.setItem("accessToken", "stale");
  openApp("/customers/harbour/pier-7/device/pdu-1/details", { as: null });
  expect(await screen.findAllByText("Your session has expired. Please log in again.")).toHaveLength(1);
  expect(await screen.findByLabelText("Password")).toBeVisible();
});

it("stays on the sign-in page after a failed start, even when the cache is emptied", async () => {
  const reconnect = service.disconnect("GET /v1/users/mydetails");
  openApp("/customers");
  await screen.findByLabelText("Password");
  reconnect();
  await act(async () => void store.dispatch(API_RESET));

  expect(screen.getByLabelText("Password")).toBeVisible();
  expect(service.requests("GET /v1/users/mydetails")).toHaveLength(1);
});

it("leaves the message and a single sign-on link to the next page while a reload is on its way", async () => {
  controlTime();
  // A dying page that has the sign-in screens' code at hand would draw them at once.
  await import("~/auth/UnauthenticatedShell");
  localStorage.setItem("accessToken", "stale");
  const { reload } = openApp(issueSsoLink(service.world, service.world.users.get("sso") as User), { as: null });
  vi.mocked(location.reload).mockImplementation(() => {});
  await waitFor(() => expect(location.reload).toHaveBeenCalled());
  await passTime(2000);
  expect(service.requests("POST /v1/users/login-sso")).toEqual([]);
  expect(localStorage.getItem("unauthorizedResponse")).not.toBeNull();

  reload();
  await waitFor(() => expect(signedInUserId()).toBe("sso"));
});

it("keeps the reason for the tab that is looked at", async () => {
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  localStorage.setItem("unauthorizedResponse", "Token revoked.");
  openApp("/login", { as: null });
  await screen.findByLabelText("Password");
  expect(localStorage.getItem("unauthorizedResponse")).toBe("Token revoked.");

  hidden.mockReturnValue(false);
  fireEvent(document, new Event("visibilitychange"));
  expect(screen.getByText("Token revoked.")).toBeVisible();
});

it.each([
  { change: "signs out", inOtherTab: () => localStorage.removeItem("accessToken"), shown: "Log In" },
  { change: "signs in as somebody else", inOtherTab: () => service.signIn("ops"), shown: "Merge dealers" },
  { change: "signs in", as: null, first: "Password", inOtherTab: () => service.signIn(), shown: "Harbour Marina" },
])("loads anew when another tab $change", async ({ as, first = "toggle account menu", inOtherTab, shown }) => {
  openApp("/customers", { as });
  await screen.findByLabelText(first);
  fireEvent(window, new StorageEvent("storage", { key: "darkTheme" }));
  expect(location.reload).not.toHaveBeenCalled();

  inOtherTab();
  fireEvent(window, new StorageEvent("storage", { key: "accessToken" }));
  expect(await screen.findByText(shown)).toBeVisible();
});

it.each([
  { route: "GET /v1/banners", body: {} },
  { route: "GET /v1/companies", body: {} },
])("goes on when $route answers $body", async ({ route, body }) => {
  service.answer(route, body);
  openApp("/customers/solo/solo-home/dashboard");
  expect(await screen.findByLabelText("Total: 1")).toBeVisible();
});

it("shows a device although the dealer mappings come without items", async () => {
  service.answer("GET /v1/accounts/dealermappings", {});
  openApp("/customers/solo/solo-home/device/solo-switch/details");
  expect(await screen.findByText("Activities")).toBeVisible();
});

it("does not wait for ever for preferences that are null", async () => {
  service.answer("GET /v1/users/preferences", null);
  openApp("/customers");
  expect(await screen.findByText("Something went wrong")).toBeVisible();
});
