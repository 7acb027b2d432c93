import { useRef, useState } from "react";
import { useDispatch, useStore } from "react-redux";
import { readAfterWrite } from "~/services/cachePatches";
import { isFirstLoad } from "~/services/isFirstLoad";
import {
  switchPoesettingsV1Api,
  useGetSwitchPoesettingsV1Query,
  usePutSwitchPoesettingsV1Mutation,
} from "~/services/slices/switchPoesettingsV1.slice";
import type { AppDispatch } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { isPoeOff, type PoeAction, type PoeChange, withPoeChanges } from "./poeChanges";
import type { PortNumber } from "./portRows";
import { usePutSwitchPoeonoffV1Mutation } from "./switchPoeonoffV1.slice";

const POLL_MS = 60_000;
const SINGLE_TOGGLE_DELAY_MS = 3000;

const settingsRead = switchPoesettingsV1Api.endpoints.getSwitchPoesettingsV1;

/** A switch's PoE settings, and the ways to turn PoE on and off. */
export function usePoeSettings(deviceId: string, isR70Switch = false) {
  const read = useGetSwitchPoesettingsV1Query({ deviceId }, { skip: !deviceId, pollingInterval: POLL_MS });
  const [putOnOff] = usePutSwitchPoeonoffV1Mutation();
  const [putSettings] = usePutSwitchPoesettingsV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const dispatch = useDispatch<AppDispatch>();
  const store = useStore<Parameters<ReturnType<typeof settingsRead.select>>[0]>();

  // A poll can wipe a write's patch from the cache, so changes are laid over it until the read after their write.
  // The ref serves delayed toggles, which are sent even when the page has been left.
  const underWay = useRef<PoeChange[]>([]);
  const [shownChanges, showChanges] = useState<PoeChange[]>([]);
  function setUnderWay(changes: PoeChange[]) {
    underWay.current = changes;
    showChanges(changes);
  }

  async function write(ports: PoeChange[]) {
    if (isR70Switch) return putOnOff({ deviceId, ports }).unwrap();
    const cached = settingsRead.select({ deviceId })(store.getState()).data?.settings;
    if (!cached) throw new Error("The PoE settings have not been read");
    return putSettings({ deviceId, settings: withPoeChanges(cached, underWay.current) }).unwrap();
  }

  async function bulkTogglePorts(numbers: PortNumber[], action: PoeAction, onDone?: () => void) {
    const changes = numbers.map((id) => ({ id, enable: action === "enable" }));
    setUnderWay([...underWay.current, ...changes]);
    try {
      await write(changes);
      enqueueSuccessSnackbar("Ports updated successfully");
      await dispatch(readAfterWrite(settingsRead, { deviceId }));
    } catch {
      enqueueErrorSnackbar("An unexpected error occurred while attempting to update ports.\nPlease try again in a few moments.");
    }
    setUnderWay(underWay.current.filter((change) => !changes.includes(change)));
    onDone?.();
  }

  function updatePoePort(number: PortNumber, allocation: string | undefined, onDone?: () => void) {
    setTimeout(() => bulkTogglePorts([number], isPoeOff(allocation) ? "enable" : "disable", onDone), SINGLE_TOGGLE_DELAY_MS);
  }

  return {
    poeValues: withPoeChanges(read.currentData?.settings ?? [], shownChanges),
    isLoadingPoePorts: isFirstLoad(read),
    isFetchingPoePorts: read.isFetching,
    bulkTogglePorts,
    updatePoePort,
  };
}
