/*
 * Shows a router's private and guest wireless networks, in the newer or the older look. When the
 * router is online, a hook reads its settings and repeats a failed read a few times, and the older
 * lists count as loading until it has finished. A failure is shown in place of the lists once no
 * attempts remain.
 */
import { useEffect, useState } from "react";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { waitSeconds } from "~/services/waitSeconds";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { WirelessNetworkSettings } from "../list/WirelessNetworkSettings";
import { LegacyWirelessNetworkList } from "../older/LegacyWirelessNetworkList";
import { RouterActions } from "./routerWireless.slice";
import { useRouterNetworks } from "./useRouterNetworks";

/**
 * The first read counts as an attempt, so a router that keeps failing is asked five times with
 * four waits of five seconds between, 20 seconds besides the requests themselves.
 */
const MOST_ATTEMPTS = 5;
const RETRY_SECONDS = 5;

/** A router that has just come back may not answer at once. Answers whether the attempts are still going on. */
function useReadAttempts(deviceId: string, connectionState?: string) {
  const [isReading, setIsReading] = useState(isOnline(connectionState));
  const { enqueueErrorSnackbar } = useSnackbar();

  useEffect(() => {
    // Going offline ends the loading state, and with no attempts started there is nothing to clean
    // up.
    if (!deviceId || !isOnline(connectionState)) return setIsReading(false);
    const attempts = new AbortController();
    const { signal } = attempts;

    async function attempt(number: number) {
      // allSettled turns a rejection into a status, so a failed read needs no try/catch here.
      const [{ status }] = await Promise.allSettled([RouterActions.getWirelessSettings({ deviceId })]);
      // The device or its connection may have changed during the read. A late answer must not end
      // the loading state that a newer run of the effect has begun.
      if (signal.aborted) return;
      if (status === "rejected" && number < MOST_ATTEMPTS) {
        // The loading state stays on between attempts, and the next one starts only if the wait
        // answers true.
        if (await waitSeconds(RETRY_SECONDS, signal)) attempt(number + 1);
        return;
      }
      if (status === "rejected") enqueueErrorSnackbar("Unable to read from this device. Please try again later.");
      setIsReading(false);
    }

    setIsReading(true);
    attempt(1);
    // Runs on unmount and before the effect starts again, so that one chain of attempts at a time
    // can set the state.
    return () => attempts.abort();
  }, [deviceId, connectionState, enqueueErrorSnackbar]);

  return isReading;
}

export default function WirelessNetworkSettingsWidget({ deviceId, deviceDetails, match }: WidgetProps) {
  const { connectionState } = deviceDetails;
  const isNewer = useNewerLook();
  // While the router isn't online, the hook gets an empty id instead of the device's.
  const { read, ...networks } = useRouterNetworks(isOnline(connectionState) ? deviceId : "");
  const isLoading = useReadAttempts(deviceId, connectionState);

  if (isUnreachable(connectionState)) return null;
  if (isNewer) return <WirelessNetworkSettings {...{ deviceId, deviceDetails, match }} />;
  // A failed read is held back while attempts go on, since a later one may still succeed; until
  // then the lists show as loading.
  if (!isLoading && isFailedRead(read)) return <WaitOrFailure read={read} text="The wireless networks could not be read." />;
  return (
    <>
      <LegacyWirelessNetworkList title="Wireless Network Settings" showGuest={false} {...{ isLoading, match, ...networks }} />
      <LegacyWirelessNetworkList title="Wireless Guest Network Settings" showGuest {...{ isLoading, match, ...networks }} />
    </>
  );
}
