import dayjs from "dayjs";
import { useMemo } from "react";
import { useDispatch } from "react-redux";
import { api } from "~/services/api";
import { restOfWait } from "~/services/storage/restOfWait";
import { useLocalStorage } from "~/services/storage/useStorage";
import { siteWifiTags } from "../site/siteWifi.slice";
import { controllerTags } from "./managedController.slice";

const MINUTE_MS = 60_000;
const WAIT_MINUTES = 3;

/** `masterId` is the access point that was chosen as the controller. */
type WizardWait = { masterId?: string; progressEndDate?: string };

const newEndDate = () => dayjs().add(WAIT_MINUTES, "minute").format();

/** Whether the end of a wait, or that many minutes after it, is still to come. */
export function isAhead(endDate: string | undefined, extraMinutes = 0) {
  const startedAt = Date.parse(endDate ?? "") - WAIT_MINUTES * MINUTE_MS;
  return restOfWait(startedAt, (WAIT_MINUTES + extraMinutes) * MINUTE_MS) > 0;
}

/** The end times of the two waits during which a controller does not answer: its first set-up, and a change of its optimisation mode. */
export function useSkylaneNetworksLocalStorageState(locationId = "") {
  const dispatch = useDispatch();
  const [wizard, setWizard] = useLocalStorage<WizardWait>(`SkylaneNetworksWizard-${locationId}`, {});
  const [optimizationEnd, setOptimizationEnd] = useLocalStorage<string | undefined>(`SkylaneNetworksOptimization-${locationId}`, undefined);

  // It does not run out by itself: the controller is left alone until the wait is cleared or the screen is opened anew.
  const isInCountdown = useMemo(() => isAhead(optimizationEnd) || isAhead(wizard.progressEndDate), [optimizationEnd, wizard]);
  const readAllAgain = () => dispatch(api.util.invalidateTags([...siteWifiTags, ...controllerTags] as never[]));

  return {
    inProgressMasterInfo: wizard,
    optimizationUpdateEndDate: optimizationEnd,
    isInCountdown,
    readAllAgain,
    beginWizardCountdown: (masterId: string) => setWizard({ masterId, progressEndDate: newEndDate() }),
    beginOptimizationUpdateCountdown: () => setOptimizationEnd(newEndDate()),
    clearWizardCountdown() {
      setWizard({});
      readAllAgain();
    },
    clearOptimizationUpdateCountdown() {
      setOptimizationEnd("");
      readAllAgain();
    },
  };
}
