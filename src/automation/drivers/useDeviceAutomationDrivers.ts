/*
 * Joins the details, search, install, uninstall and event stream of one device into the flags its
 * widget draws from. A driver counts as present once the details say enabled or an install has
 * just succeeded, and that opens the stream. When the reread details confirm the install, its own
 * state is dropped and the details decide alone.
 */
import { useEffect, useState } from "react";
import { isOnline } from "~/services/devices/ConnectionState";
import { failureText, isFailedRead } from "~/services/failure";
import { READ_ONCE } from "~/services/requestOrder";
import { store } from "~/services/store";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DRIVER_DETAILS, driversApi } from "./drivers.slice";
import { useDriverEndpoints } from "./useDriverEndpoints";
import { useDriverEventStream } from "./useDriverEventStream";

export function useDeviceAutomationDrivers(deviceId: string) {
  const [switchOn, setSwitchOn] = useState(false);
  const [driverToSearch, setDriverToSearch] = useState("");
  const { details, search, install, uninstall } = useDriverEndpoints(deviceId, driverToSearch.trim());
  const stream = useDriverEventStream(deviceId);
  const dialog = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  const { enabled = false, driverId, primaryConnectionState } = details.driverDetails ?? {};
  const { isInstalling, isDriverInstalledLocal, resetInstall } = install;
  // Until the details have been read again they still name the driver.
  const isUninstalling = uninstall.isUninstalling || uninstall.driverUninstalled;
  const { createConnection, closeConnection } = stream;
  const hasDriver = enabled || isDriverInstalledLocal;

  // The install is reset only after enabled has become true, so hasDriver stays true through the
  // handover and the stream isn't reopened. The cleanup also closes it when the page is left.
  useEffect(() => {
    createConnection(hasDriver);
    return closeConnection;
  }, [hasDriver, createConnection, closeConnection]);

  // Reads the details once more when they first show the driver as enabled. The answer doesn't
  // start another round while enabled stays true.
  useEffect(() => {
    if (enabled) store.dispatch(driversApi.util.invalidateTags([DRIVER_DETAILS]));
  }, [enabled]);

  // From here on the details alone tell whether there is a driver: a colleague may uninstall it.
  useEffect(() => {
    if (enabled && isDriverInstalledLocal) resetInstall();
  }, [enabled, isDriverInstalledLocal, resetInstall]);

  // The order matters. Closing the stream first keeps its end from being shown as a failure, and
  // resetting the install lets hasDriver fall to false with the new details. The uninstall is
  // reset last, because until the reread is done its success hides a view the old details would
  // still show.
  async function uninstallDriver() {
    const question = { titleContent: "Uninstall driver", content: "Are you sure you want to uninstall the driver?" };
    if (!(await isConfirmed(dialog.open({ variant: "confirm", color: "warning", ...question })))) return;
    if (!driverId) return enqueueErrorSnackbar("Driver ID not found");

    const { error } = await uninstall.uninstallDriversMutation({ deviceId, driverId });
    if (error) return enqueueErrorSnackbar(failureText(error));
    enqueueSuccessSnackbar("Driver uninstalled");
    closeConnection();
    resetInstall();
    // The hook's own `refetch` throws once the page has been left.
    const reread = driversApi.endpoints.getDriversDetailsV1.initiate({ deviceId }, READ_ONCE);
    if ((await store.dispatch(reread)).isError) enqueueErrorSnackbar("Failed to refetch driver details");
    uninstall.resetUninstall();
    setSwitchOn(false);
  }

  // Unread details don't count as invalid, so no warning flashes up while the page loads.
  const isInvalidState = Boolean(details.driverDetails) && !isOnline(primaryConnectionState);
  const isWithoutDriver = !hasDriver && !isInstalling;

  return {
    details,
    stream,
    isInstalling,
    isUninstalling,
    isInvalidState,
    driverToSearch,
    setDriverToSearch,
    automationShouldBeChecked: enabled || switchOn,
    displayAutomationToggle: !(enabled && isInstalling) && !isFailedRead(details.read),
    displaySearchBox: switchOn && isWithoutDriver,
    displayResults: !search.isSearchUninitialized && !search.isLoadingDriverSearch && isWithoutDriver,
    disableAutomationSwitch:
      !details.driverDetails || isInvalidState || isInstalling || isUninstalling || search.isLoadingDriverSearch || stream.connecting,
    displayRetry: enabled && !isUninstalling,
    displayRenderer: enabled && stream.connected && stream.sourcesFetched && !isUninstalling,
    // Switching on just opens the search. Switching off with an enabled driver asks to uninstall
    // it, and the switch stays checked meanwhile because enabled still holds.
    changeSwitch: (isOn: boolean) => (!isOn && enabled ? uninstallDriver() : setSwitchOn(isOn)),
    retryConnection() {
      // The stream also ends when a colleague uninstalls the driver.
      details.read.refetch();
      // A failed connection stays recorded, and createConnection does nothing while one is, so it
      // has to be closed first.
      closeConnection();
      createConnection(true);
    },
  };
}
