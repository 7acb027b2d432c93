/*
 * Shows one found device with its place and its part in the location's automation project, and
 * lets staff open, unregister or delete it. A hook reads the location's account and controllers
 * and derives from them what the row may do. Deleting ends a registration first, then removes the
 * device, then has the parent search again.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { skipToken } from "@reduxjs/toolkit/query";
import { getControllerRegistrationStatus } from "~/automation/project/controllerRows";
import { UnregisterButton } from "~/automation/registration/UnregisterButton";
import { useUnregisterController } from "~/automation/registration/useUnregisterController";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { failureStatus, withLostAnswer } from "~/services/failure";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import { deviceAddress } from "~/services/session/addresses";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { useUnfinishedWorkQuestion } from "~/ui/writes/useUnfinishedWorkQuestion";
import { type OpsDeviceRecord, useDeleteDeviceMutation } from "../devices/opsDevices.slice";
import { DeleteResultButton, Pairs, ResultRow } from "./ResultRow";

function useAutomationStanding({ _id, locationId, connected }: OpsDeviceRecord) {
  // A device without a location sends no request; it then counts as neither controller nor
  // registered, and nothing is loading.
  const location = locationId ? { locationId } : skipToken;
  const accountRead = useGetAccountsAutomationV2Query(location, ON_OPENING);
  const controllers = useGetAutomationControllersV1Query(location, ON_OPENING);
  const isStillShown = useIsStillShown();
  // Unlike "data", "currentData" is empty while another location is being read, so no former
  // location's account is shown.
  const account = accountRead.currentData?.account;
  // An account names one controller. If a location has two and the account names the first, only
  // the first one's row counts as registered.
  const isRegistered = Boolean(account?.hasRegisteredController) && account?.controllerId === _id;
  // An unknown connection counts as disconnected here, whereas the row's offline time needs an
  // explicit false.
  const connectionState = connected ? ConnectionState.Connected : ConnectionState.Disconnected;
  // Fetching covers repeated reads too, so the buttons are disabled during a reload as well. A 404
  // is not counted as a failure.
  return {
    isRegistered,
    isController: Boolean(controllers.currentData?.items.some(({ deviceId }) => deviceId === _id)),
    status: account ? getControllerRegistrationStatus({ connectionState }, isRegistered, false, { account }) : "",
    isLoading: accountRead.isFetching || controllers.isFetching,
    hasFailed: [accountRead, controllers].some(({ isError, error }) => isError && failureStatus(error) !== 404),
    // Refetching a query that was skipped would throw. The two places that use this, the
    // unregister button and the failure notice, appear only after a location has been read.
    reload: async () => isStillShown() && Promise.all([accountRead.refetch(), controllers.refetch()]),
  };
}

type Props = { device: OpsDeviceRecord; onDeleted: () => Promise<unknown> };

export function DeviceResultRow({ device, onDeleted }: Props) {
  const { _id: deviceId, dealerId, customerId, locationId, macAddress, deleted } = device;
  const { canImpersonateDealer, canRemoveDevice, startImpersonating } = useUserDetails();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { unregisterController } = useUnregisterController();
  const mayLoadAnew = useUnfinishedWorkQuestion();
  const [deleteDevice] = useDeleteDeviceMutation();
  const { isRegistered, isController, status, isLoading, hasFailed, reload } = useAutomationStanding(device);

  // All four ids go into the change of dealer or the address, so a device that lacks one, such as
  // an unclaimed one, can't be opened.
  const open =
    canImpersonateDealer && dealerId && customerId && locationId && deviceId
      ? async () => (await mayLoadAnew()) && startImpersonating(dealerId, deviceAddress({ customerId, locationId, deviceId }, "details"))
      : undefined;

  async function remove() {
    // Must come before the deletion, while the device still exists. If it throws, the deletion is
    // not tried. The delete button is disabled during loading, so both flags rest on finished
    // reads.
    if (isController && isRegistered) await unregisterController(deviceId);
    const { error } = await deleteDevice({ macAddress });
    // Leaves before the parent's callback, so a failed deletion keeps the row.
    if (error) return void enqueueErrorSnackbar(withLostAnswer("Error deleting device", error));
    await onDeleted();
    enqueueSuccessSnackbar("Device deleted");
  }

  // Missing parts leave no stray commas: a company and a location without a customer give
  // "Company, Location".
  const place = [device.companyName, device.customerName, device.locationName].filter(Boolean).join(", ");
  // Falls back from name to model to "unclaimed", and empty texts are passed over too. The row
  // itself shows the model apart, so its name skips that step.
  const target = <QuestionTarget lines={[device.deviceName || device.model || "unclaimed", macAddress, place]} />;
  // Once unregistered, a controller keeps its unregister button, but disabled.
  const actions = (
    <>
      {isController && <UnregisterButton deviceId={deviceId} refetchAutomationProjects={reload} disabled={isLoading || !isRegistered} />}
      <DeleteResultButton
        label="Delete device"
        title="Delete this device?"
        text="This will permanently delete this device"
        target={target}
        disabled={!canRemoveDevice || deleted || isLoading}
        onDelete={remove}
      />
    </>
  );

  // The second list item holds the progress bar or the failure notice, and stays empty when the
  // reads went well.
  return (
    <>
      <ResultRow onClick={open} actions={actions}>
        <Pairs>
          <LabeledValue title="Name" value={device.deviceName || "unclaimed"} />
          <LabeledValue title="Company" value={device.companyName} />
          <LabeledValue title="Customer" value={device.customerName} />
          <LabeledValue title="Location" value={device.locationName} />
          <LabeledValue title="Automation Project is Registered" value={isRegistered && "Yes"} />
          <LabeledValue title="Automation Project Status" value={isController && status} />
        </Pairs>
        <Pairs>
          <LabeledValue title="MAC Address" value={macAddress} />
          <LabeledValue title="Model Number" value={device.model} />
          <LabeledValue title="Firmware Version" value={device.firmware} />
          <LabeledValue title="Offline" value={device.connected === false && formatTimeSince(device.lastConnected)} />
        </Pairs>
      </ResultRow>
      <li>
        {isLoading ? (
          <LinearProgress />
        ) : (
          hasFailed && <ReadFailure text="The location's automation project could not be read." onReload={reload} />
        )}
      </li>
    </>
  );
}
