import type { PushNotificationsPlugin } from "@capacitor/push-notifications";
import { parseJson } from "~/services/json";
import { loadApiClient } from "~/services/loadApiClient";
import type { UserPreferences } from "~/services/slices/user.slice";
import { internalPath } from "../internalPath";

export type PushPlugin = Pick<PushNotificationsPlugin, "addListener" | "checkPermissions" | "requestPermissions" | "register">;

/** The phone asks its owner only once; a refusal stands until it is changed in the phone's settings. */
export async function registerForPush(plugin: PushPlugin, { notificationsEnabled, inAppEnabled }: UserPreferences) {
  if (!notificationsEnabled || !inAppEnabled) return;
  let permission = await plugin.checkPermissions();
  if (permission.receive === "prompt") permission = await plugin.requestPermissions();
  if (permission.receive === "granted") await plugin.register();
}

/** Some push services hand the sender's fields on as JSON text in `custom`. */
function targetPath(data: { url?: unknown; custom?: unknown } | undefined) {
  const address = data?.url || (typeof data?.custom === "string" && parseJson<{ url?: unknown } | null>(data.custom)?.url);
  return typeof address === "string" ? internalPath(address) : undefined;
}

/** Reports each new token to the service and opens what a tapped notification names, until the answered function is called. */
export async function listenToPush(plugin: PushPlugin, open: (path: string) => void) {
  const apiClient = await loadApiClient();
  let reportedToken: string | undefined;
  const listeners = await Promise.all([
    plugin.addListener("registration", ({ value: token }) => {
      if (!token || token === reportedToken) return;
      apiClient.post("/v1/users/pushtoken", { token, previousToken: reportedToken }).catch(() => {});
      reportedToken = token;
    }),
    plugin.addListener("pushNotificationActionPerformed", ({ notification }) => {
      const path = targetPath(notification.data);
      if (path) open(path);
    }),
  ]);
  return () => Promise.all(listeners.map((listener) => listener.remove()));
}
