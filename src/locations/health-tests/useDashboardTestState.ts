/*
 * Gathers what the test cards need: the dashboard record with the hub's busy state, and one hook
 * per test that sends the mutation and reports failures in a snackbar.
 */
import { use } from "react";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationDashboardQuery } from "../dashboard/dashboard.slice";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { useSiteZone } from "../useSiteZone";
import { useRunLatencyTestMutation, useRunSpeedTestMutation } from "./healthTests.slice";

export function useDashboardTestState(header: LocationHeader) {
  const { locationId } = useLocationIds();
  const { data } = useLocationDashboardQuery(locationId);
  // Before the record has loaded, the spread adds nothing and its fields are undefined. An offline
  // hub does not set the disabled flag, as TestCard then shows a hint instead of the buttons.
  return { ...data?.items, locationId, siteZone: useSiteZone(), isTestButtonDisabled: header.isHubOnline && !header.isHubIdle };
}

// Each test stands under one key, so that it is known to run still when the dashboard has been left and opened again.
const onlyOne = (test: string, locationId: string) => ({ fixedCacheKey: `${test}/${locationId}` });

export function useLatencyTest(locationId: string) {
  const [send, { isLoading }] = useRunLatencyTestMutation(onlyOne("latencyTest", locationId));
  const { enqueueErrorSnackbar } = useSnackbar();

  async function run() {
    // The trigger resolves with either data or an error and does not throw, so no try is needed.
    const { error } = await send({ locationId });
    if (error) enqueueErrorSnackbar("There was a problem running ping test. Please try again.");
  }

  return { isRunning: isLoading, run };
}

export function useSpeedTest(locationId: string) {
  const [send, { isLoading }] = useRunSpeedTestMutation(onlyOne("speedTest", locationId));
  const { locationData, reloadLocationData } = use(LocationContext);
  const { enqueueErrorSnackbar } = useSnackbar();

  async function run() {
    const { data, error } = await send({ locationId });
    if (error) enqueueErrorSnackbar("There was a problem running speed test. Please try again.");
    // After a failure `data` is undefined and nothing is reloaded. The location is read again only
    // for a provider that differs from the one known when the test was started.
    if (data?.serviceProvider && data.serviceProvider !== locationData?.ispName) await reloadLocationData?.();
  }

  return { isRunning: isLoading, run };
}
