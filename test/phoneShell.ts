import { Capacitor } from "@capacitor/core";
import { vi } from "vitest";

const PLUGINS = {
  App: ["exitApp"],
  Clipboard: ["write"],
  Filesystem: ["writeFile"],
  PushNotifications: ["checkPermissions", "requestPermissions", "register"],
  StatusBar: ["setBackgroundColor", "setOverlaysWebView", "setStyle"],
};

// A plugin looks for its native half once, when it is first imported, so the halves are announced before any test.
const bridge = Object.assign(Capacitor, {
  PluginHeaders: Object.entries(PLUGINS).map(([name, methods]) => ({
    name,
    methods: [...methods.map((method) => ({ name: method, rtype: "promise" })), { name: "addListener", rtype: "callback" }],
  })),
  nativePromise: (_plugin: string, _method: string, _options: unknown): Promise<unknown> => Promise.reject(new Error("No phone shell")),
  nativeCallback: (_plugin: string, _method: string, _options: { eventName: string }, _listener: (event: object) => void) => {},
});

/** For one test: runs inside the phone shell. `call` hears each plugin call, as ("Clipboard.write", options); `emit` sends an event. */
export function fakePhoneShell(platform: "android" | "ios") {
  if (platform === "android") vi.stubGlobal("androidBridge", {});
  else vi.stubGlobal("webkit", { messageHandlers: { bridge: {} } });

  const call = vi.fn(async (_name: string, _options: unknown): Promise<unknown> => undefined);
  const listeners = new Map<string, (event: object) => void>();
  vi.spyOn(bridge, "nativePromise").mockImplementation((plugin, method, options) => call(`${plugin}.${method}`, options));
  vi.spyOn(bridge, "nativeCallback").mockImplementation(
    (_plugin, _method, { eventName }, listener) => void listeners.set(eventName, listener),
  );

  return { call, emit: (eventName: string, event: object) => listeners.get(eventName)?.(event) };
}
