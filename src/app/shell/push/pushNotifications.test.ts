import { waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { service } from "~test/service";
import { listenToPush, type PushPlugin, registerForPush } from "./pushNotifications";

/**
 * `permission` is what the phone answers when checked, `answer` what its owner says when asked.
 * `calls` keeps the order, so a test can tell asking before registering from registering alone.
 */
function phone(permission = "granted", answer = "granted") {
  const listeners = new Map<string, (event: object) => void>();
  const calls: string[] = [];
  const plugin = {
    // Holds one listener per event name; a second one under the same name would replace the first.
    addListener: async (name: string, listener: (event: object) => void) => {
      listeners.set(name, listener);
      return { remove: async () => listeners.delete(name) };
    },
    checkPermissions: async () => ({ receive: permission }),
    requestPermissions: async () => {
      calls.push("ask");
      return { receive: answer };
    },
    register: async () => void calls.push("register"),
  } as unknown as PushPlugin;
  // `emit` calls the listener directly and does nothing if there is none, so `listenToPush` must
  // be awaited before an event is fired.
  return { plugin, calls, emit: (name: string, event: object) => listeners.get(name)?.(event) };
}

const wanted = { notificationsEnabled: true, inAppEnabled: true };

// A row without `answer` falls back to "granted". The last two rows leave out one preference each
// and start from "prompt": an empty list shows that the owner is not even asked unless both are
// on.
it.each([
  { preferences: wanted, permission: "granted", calls: ["register"] },
  { preferences: wanted, permission: "prompt", answer: "granted", calls: ["ask", "register"] },
  { preferences: wanted, permission: "prompt", answer: "denied", calls: ["ask"] },
  { preferences: wanted, permission: "denied", calls: [] },
  { preferences: { inAppEnabled: true }, permission: "prompt", calls: [] },
  { preferences: { notificationsEnabled: true }, permission: "prompt", calls: [] },
])("with $preferences and permission $permission: $calls", async ({ preferences, permission, answer, calls }) => {
  const device = phone(permission, answer);
  await registerForPush(device.plugin, preferences);
  expect(device.calls).toEqual(calls);
});

it("reports each new token once, with the one it replaces", async () => {
  service.signIn();
  const { plugin, emit } = phone();
  await listenToPush(plugin, () => {});
  // The first "a" is sent with no previous token, the second is dropped as already reported, and
  // "b" goes out naming "a". Three events therefore make two requests.
  for (const value of ["a", "a", "b"]) emit("registration", { value });

  await waitFor(() => expect(service.bodies("POST /v1/users/pushtoken")).toEqual([{ token: "a" }, { token: "b", previousToken: "a" }]));
});

// In the first row both fields name a path, and `url` wins over `custom`. Broken JSON and the text
// "null" must open nothing and throw nothing, and an address that does not start with "/" is not
// opened at all.
it.each([
  { data: { url: "/notifications", custom: '{"url":"/map"}' }, opened: ["/notifications"] },
  { data: { custom: '{"url":"/#/map"}' }, opened: ["/map"] },
  { data: { custom: "{broken" }, opened: [] },
  { data: { custom: "null" }, opened: [] },
  { data: { url: "https://elsewhere.example" }, opened: [] },
  { data: undefined, opened: [] },
])("a tap on $data opens $opened", async ({ data, opened }) => {
  const { plugin, emit } = phone();
  const paths: string[] = [];
  await listenToPush(plugin, (path) => paths.push(path));
  emit("pushNotificationActionPerformed", { notification: { data } });
  // Needs no waiting: from `emit` to the pushed path everything runs synchronously.
  expect(paths).toEqual(opened);
});
