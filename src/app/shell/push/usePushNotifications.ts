import { useEffect, useEffectEvent } from "react";
import { useNavigate } from "react-router";
import { getPlatform } from "~/services/phone/platform";
import { userApi } from "~/services/slices/user.slice";
import { store } from "~/services/store";
import { listenToPush, registerForPush } from "./pushNotifications";

const loadPlugin = () => import("@capacitor/push-notifications");

/** Registers this phone when the user's stored preferences ask for it. Does nothing in a browser, and never fails. */
export async function activatePushNotifications() {
  if (!getPlatform().isNative) return;
  try {
    const reading = userApi.endpoints.getUsersPreferencesV1.initiate(undefined, { subscribe: false, forceRefetch: true });
    const [{ PushNotifications }, preferences] = await Promise.all([loadPlugin(), store.dispatch(reading).unwrap()]);
    await registerForPush(PushNotifications, preferences);
  } catch {
    // The application works without pushes, and the next start tries again.
  }
}

export function usePushNotifications() {
  const navigate = useNavigate();
  const open = useEffectEvent((path: string) => void navigate(path));

  useEffect(() => {
    if (!getPlatform().isNative) return;
    const listening = loadPlugin().then(({ PushNotifications }) => listenToPush(PushNotifications, open));
    // The token arrives as an event, so the listeners come first.
    listening.then(activatePushNotifications, () => {});
    return () => {
      listening.then((stop) => stop()).catch(() => {});
    };
  }, []);
}
