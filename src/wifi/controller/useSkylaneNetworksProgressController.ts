/*
 * Polls the site and its controller while a set-up or an optimisation change is under way, tells
 * the user how it ended, and then clears the stored waits. A timer runs the check every 20
 * seconds; it goes to the set-up when there is a masterId, and otherwise to the optimisation
 * change. Both paths leave the controller alone at first, read everything again during a grace
 * time, then judge by one last read and call endWaits. A set-up that is found done after its wait
 * is announced by an effect of its own, without the timer.
 */
import { useEffect, useEffectEvent } from "react";
import { useDispatch } from "react-redux";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { READ_ONCE } from "~/services/requestOrder";
import type { AppDispatch } from "~/services/store";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { wifiAddress } from "../site/wifiAddress";
import { managedControllerApi } from "./managedController.slice";
import { useManagedWifiController } from "./useManagedWifiController";
import { isAhead, useSkylaneNetworksLocalStorageState } from "./useSkylaneNetworksLocalStorageState";

const CHECK_MS = 20_000;
const SETUP_GRACE_MINUTES = 2;
const OPTIMIZATION_GRACE_MINUTES = 1;
const SETUP_COMPLETE = "Skylane Networks setup complete";

/** Ends the stored waits for a first set-up and for a change of the optimisation mode, for as long as it is mounted. */
export function useSkylaneNetworksProgressController(locationId = "") {
  const { customerId } = useLocationIds();
  const dispatch = useDispatch<AppDispatch>();
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const waits = useSkylaneNetworksLocalStorageState(locationId);
  const { refetchDevices } = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  const { masterId, progressEndDate, orbFactory, isSetupInProgress, isOptimizationUpdateInProgress, refetchAllEndpoints } = controller;

  // Clears both waits, whichever of them ended, and leaves the screen only if the user is still on
  // it, since the reads before this call can take a while.
  function endWaits() {
    waits.clearWizardCountdown();
    waits.clearOptimizationUpdateCountdown();
    if (isStillShown()) navigate(wifiAddress({ customerId, locationId }), { replace: true });
  }

  async function checkSetup() {
    // With an end date of 12:03 nothing is read before then, up to 12:05 a controller that is not
    // ready is read again, and from 12:05 the site's answer decides. A controller that is ready
    // after 12:03 goes to that answer at once.
    if (progressEndDate ? isAhead(progressEndDate) : isSetupInProgress) return;
    const isReady = !orbFactory && !isSetupInProgress && controller.hasReportedAccessPoints;
    if (!isReady && isAhead(progressEndDate, SETUP_GRACE_MINUTES)) return refetchAllEndpoints();

    const site = await refetchDevices();
    // A read that failed counts as a set-up that did not complete, the same as a site that still
    // has orbFactory.
    if (site?.isSuccess && !site.data.orbFactory) enqueueSuccessSnackbar(SETUP_COMPLETE);
    else enqueueErrorSnackbar("Skylane Networks setup did not complete. Please check the controller and try again.");
    endWaits();
  }

  async function checkOptimization() {
    if (isAhead(waits.optimizationUpdateEndDate)) return;
    // Unlike a set-up, this has no early finish: with an end at 12:03 it reads again until 12:04,
    // and only then does a single read decide.
    if (isAhead(waits.optimizationUpdateEndDate, OPTIMIZATION_GRACE_MINUTES)) return refetchAllEndpoints();

    const readList = managedControllerApi.endpoints.getManagedControllerList.initiate({ locationId }, READ_ONCE);
    if ((await dispatch(readList)).isSuccess) enqueueSuccessSnackbar("Skylane Networks optimization update complete");
    else enqueueErrorSnackbar("The controller has not answered since the optimization update. Please check the controller.");
    endWaits();
  }

  // The effect event sees the values of the latest render, so the timer need not restart when they
  // change.
  const check = useEffectEvent(() => {
    if (controller.isFetching) return;
    if (masterId) checkSetup();
    else if (isOptimizationUpdateInProgress) checkOptimization();
    // A set-up that was started in another browser.
    else waits.readAllAgain();
  });
  const isWaiting = Boolean(masterId) || isOptimizationUpdateInProgress || isSetupInProgress;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(check, CHECK_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);

  // The screen was opened after the wait's end, and the controller is already at work.
  const isSetupDone = Boolean(masterId && progressEndDate) && !waits.isInCountdown && !orbFactory && controller.hasReportedAccessPoints;
  const announceSetup = useEffectEvent(() => {
    enqueueSuccessSnackbar(SETUP_COMPLETE);
    endWaits();
  });
  useEffect(() => {
    if (isSetupDone) announceSetup();
  }, [isSetupDone]);

  return {
    beginOptimizationUpdateCountdown: waits.beginOptimizationUpdateCountdown,
    optimizationUpdateEndDate: waits.optimizationUpdateEndDate,
    channelOptimizationMode: controller.channelOptimizationMode,
    isFetching: controller.isFetching,
    isLoading: controller.isLoading,
    isOptimizationUpdateInProgress,
    isSetupInProgress,
    isSetupRequired: orbFactory,
  };
}
