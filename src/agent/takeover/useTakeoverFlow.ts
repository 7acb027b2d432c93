import { use, useRef, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { carriedOut } from "~/services/carriedOut";
import { type LocationIds, locationAddress } from "~/services/session/addresses";
import { usePutLocationsTakeoverfinishV1Mutation } from "~/services/slices/discoveredDevices.slice";
import { locationsApi } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { storedTakeoverStatus, takeoverApi, useGetLocationsTakeoverstatusV1Query } from "./takeover.slice";

const STATUS_POLL_MS = 3000;

export type TakeoverChoice = { selectedLocationId: string };
export type InfoAfterTakeover = { customerName?: string; locationName: string; transferredDevicesCount: number; newLocationURL: string };

/** A site that is new to the customer comes whole. Asked a second time, the service could take the devices out of it. */
function useFinishTakeover({ customerId, locationId }: LocationIds) {
  const [finish] = usePutLocationsTakeoverfinishV1Mutation();
  const wasTheirs = useRef<Record<string, boolean>>({});
  const wasLost = useRef(false);

  async function isTheirs(siteId: string) {
    const { items } = await storedRecord(locationsApi.endpoints.getLocationsV3, { customerId, locationId: siteId }).read();
    return items.some((location) => location.customerId === customerId);
  }

  return async (siteId: string) => {
    // The choice may have stood open for hours, and can't be undone.
    const send = () => storedTakeoverStatus(locationId).change(() => finish({ locationId, fromLocationIds: [siteId] }).unwrap());
    wasTheirs.current[siteId] ??= await isTheirs(siteId).catch(() => true);
    await (wasTheirs.current[siteId] ? send() : carriedOut<unknown>(send, () => isTheirs(siteId), wasLost));
  };
}

export function useTakeoverFlow(locationId: string, isTakeoverRunning: boolean) {
  const { customerData, reloadCustomerData } = use(LocationContext);
  const { customerId } = useLocationIds();
  if (!reloadCustomerData) throw new Error("useLocationContext must be used within a LocationProvider");

  // The header can report the scan's end before the status does.
  const isBehind = takeoverApi.endpoints.getLocationsTakeoverstatusV1.useQueryState({ locationId }).currentData?.isRunning;
  const status = useGetLocationsTakeoverstatusV1Query(
    { locationId },
    { ...ON_OPENING, skip: !locationId || isTakeoverRunning, pollingInterval: isBehind ? STATUS_POLL_MS : 0 },
  );
  const reading = useReadOnOpening(status);
  const answer = reading === "answered" ? status.currentData : undefined;
  const locations = answer?.found?.locations ?? [];
  const finish = useFinishTakeover({ customerId, locationId });
  const [infoAfterTakeover, setInfoAfterTakeover] = useState<InfoAfterTakeover>();
  const { run, isBusy } = useCommand();

  async function handleSubmit({ selectedLocationId }: TakeoverChoice) {
    const chosen = locations.find((found) => found.locationId === selectedLocationId);
    if (!chosen) return;
    const isTakenOver = await run({
      send: () => finish(chosen.locationId),
      success: "Takeover submitted successfully.",
      failure: "Unable to submit takeover, please try again.",
    });
    if (!isTakenOver) return;
    setInfoAfterTakeover({
      customerName: customerData?.name,
      locationName: chosen.locationName,
      transferredDevicesCount: chosen.transferredDevices.length,
      newLocationURL: locationAddress({ customerId, locationId: chosen.locationId }, "dashboard"),
    });
  }

  return {
    locations,
    locationCount: locations.length,
    deviceCount: answer?.found?.deviceTotal ?? (answer && !answer.isRunning ? 0 : undefined),
    failedRead: status.error ? { error: status.error, isFetching: status.isFetching, refetch: status.refetch } : [],
    isLoadingSubmission: isBusy,
    handleSubmit,
    infoAfterTakeover,
  };
}
