/*
 * Subscribes to a site's header and its four lists and ties the two together. The header tells
 * whether a push or an import runs, which makes the header poll itself; once the work has gone
 * from it, the lists are read again. `followed` holds the work from its first sight until that
 * reading has ended.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { useRebuildRecord } from "../controller/useControllerRebuild";
import {
  type SsidManagementState,
  useGetGuestSsidTemplatesQuery,
  useGetRadioTemplatesQuery,
  useGetSiteAccessPointsQuery,
  useGetSsidTemplatesQuery,
} from "./siteWifi.slice";

const BUSY_HEADER_POLL_MS = 20_000;

const readHeader = locationHeaderApi.endpoints.getLocationsHeaderV1;

/** The site's four lists and the header. A push or an import is followed until it ends and the lists have been read again. */
export function useSiteWifiReads(locationId: string, skip: boolean, refetchOnMount: boolean) {
  const query = { locationId };
  // State and subscription are separate hooks because the polling interval given to the
  // subscription depends on the state.
  const headerState = readHeader.useQueryState(query, { skip: !locationId });
  const state: SsidManagementState = headerState.currentData?.ssidManagement ?? {};
  const work = state.isImportInProgress ? "import" : state.isPushInProgress ? "push" : undefined;
  const isServiceBusy = Boolean(work);
  const { refetch } = readHeader.useQuerySubscription(query, {
    skip: !locationId,
    // Work that was running when the last screen closed may be long over.
    refetchOnMountOrArgChange: refetchOnMount || isServiceBusy,
    pollingInterval: isServiceBusy ? BUSY_HEADER_POLL_MS : 0,
  });

  const [rebuild] = useRebuildRecord(locationId);
  const options = { skip: skip || !locationId, refetchOnMountOrArgChange: refetchOnMount };
  const accessPoints = useGetSiteAccessPointsQuery(query, { ...options, pollingInterval: rebuild?.rebuildPollingInterval ?? 0 });
  const networks = useGetSsidTemplatesQuery(query, options);
  const guestNetworks = useGetGuestSsidTemplatesQuery(query, options);
  const radios = useGetRadioTemplatesQuery(query, options);

  const [followed, setFollowed] = useState(work);
  // Set while rendering, so React renders again before it shows anything. If new work starts
  // during a reload, the next render sets it again after the clearing.
  if (work && work !== followed) setFollowed(work);
  const reloadLists = useEffectEvent(async () => {
    // A query that was skipped can't be refetched. `allSettled` lets `followed` be cleared even if
    // a list fails.
    if (!options.skip) await Promise.allSettled([accessPoints, networks, guestNetworks, radios].map((list) => list.refetch()));
    setFollowed(undefined);
  });
  useEffect(() => {
    if (followed && !work) reloadLists();
  }, [followed, work]);

  const isImportFollowed = followed === "import";
  return { state, isServiceBusy, isImportFollowed, header: { ...headerState, refetch }, accessPoints, networks, guestNetworks, radios };
}
