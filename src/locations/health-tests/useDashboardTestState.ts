import { use } from "react";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { useLocationDashboardQuery } from "~/services/slices/locationsDashboardV1.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { useSiteZone } from "../useSiteZone";
import type { LatencyTestAnswer, SpeedTestAnswer } from "./healthTests.slice";

export function useDashboardTestState(header: LocationHeader) {
  const { locationId } = useLocationIds();
  const { data } = useLocationDashboardQuery(locationId);
  return { ...data?.items, locationId, siteZone: useSiteZone(), isTestButtonDisabled: header.isHubOnline && !header.isHubIdle };
}

/** What follows a test's request, in both generations of the cards. Neither of the two ever rejects. */
export function useTestOutcomes() {
  const { locationData, reloadLocationData } = use(LocationContext);
  const { enqueueErrorSnackbar } = useSnackbar();

  async function followLatencyTest(test: Promise<LatencyTestAnswer>) {
    await test.catch(() => enqueueErrorSnackbar("There was a problem running ping test. Please try again."));
  }

  async function followSpeedTest(test: Promise<SpeedTestAnswer>) {
    const answer = await test.catch(() => void enqueueErrorSnackbar("There was a problem running speed test. Please try again."));
    if (answer?.serviceProvider && answer.serviceProvider !== locationData?.ispName) await reloadLocationData?.();
  }

  return { followLatencyTest, followSpeedTest };
}
