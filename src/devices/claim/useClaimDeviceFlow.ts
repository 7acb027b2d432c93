import { use, useRef, useState } from "react";
import { useMatch, useNavigate } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { carriedOut } from "~/services/carriedOut";
import { agentDeviceTypes } from "~/services/devices/agentDeviceTypes";
import { getDeviceDetails } from "~/services/devices/deviceDetails";
import { withLostAnswer } from "~/services/failure";
import { locationAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import { usePostDevicesTransferV1Mutation } from "~/services/slices/deviceChanges.slice";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { usePostDevicesClaimV1Mutation, usePostDevicesInventoryV1Mutation } from "./claim.slice";
import { findEntry, isAllowedDeviceName, isClaimedType } from "./FoundDevice";
import { useLabelScan } from "./scanner/useLabelScan";
import { useDeviceIdentification } from "./useDeviceIdentification";
import { useProjectCheck } from "./useProjectCheck";

export type ClaimFlow = ReturnType<typeof useClaimDeviceFlow>;

/** Finds a device, has it proven, and brings it to the open location or, outside a workspace, into the inventory. */
export function useClaimDeviceFlow() {
  const navigate = useNavigate();
  const { goBackOr } = useLeaveScreen();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const { customerId, locationId } = useLocationIds();
  const { reloadLocationData } = use(LocationContext);
  const isInWorkspace = Boolean(reloadLocationData);
  const isInventory = Boolean(useMatch(`${RoutePath.inventory}/add-device`));
  const deviceList = isInWorkspace ? locationAddress({ customerId, locationId }, "devices") : `${RoutePath.inventory}/devices`;

  const { watchAttempt, ...identification } = useDeviceIdentification(isInventory ? "INVENTORY" : locationId);
  const { foundDevice, deviceId, deviceName: name, notes, forceClaim } = identification;
  const scan = useLabelScan(identification.findDevice);
  const needsProject = useProjectCheck(locationId, foundDevice?.type);
  const [claim] = usePostDevicesClaimV1Mutation();
  const [claimToInventory] = usePostDevicesInventoryV1Mutation();
  const [transfer] = usePostDevicesTransferV1Mutation();
  const [deviceAdding, setDeviceAdding] = useState(false);
  const wasLost = useRef(false);
  const [showProjectPrompt, setShowProjectPrompt] = useState(false);

  /** Leads on to the device's new place, unless the user has turned to something else meanwhile. */
  async function moveOn(arrivedId: string, isCurrent: () => boolean) {
    reloadLocationData?.();
    const offersProject = await needsProject(arrivedId);
    if (!isCurrent()) return;
    if (offersProject) setShowProjectPrompt(true);
    else navigate(deviceList);
  }

  async function addDevice() {
    if (!deviceId || !name) return void enqueueErrorSnackbar("Device ID and name are required");
    const isCurrent = watchAttempt();
    const isProDevice = agentDeviceTypes.includes(foundDevice?.type ?? "");
    const send = () =>
      isInWorkspace
        ? claim({ locationId, items: [{ deviceId, name, notes, forceClaim, isProDevice }] }).unwrap()
        : claimToInventory({ items: [{ deviceId, name, notes }] }).unwrap();
    const findHere = async () => {
      const device = await getDeviceDetails({ deviceId });
      const isHere = (device.locationId ?? "") === (isInWorkspace ? locationId : "");
      return isHere && device.name === name && (device.notes ?? "") === notes ? device : undefined;
    };
    setDeviceAdding(true);
    try {
      await carriedOut<unknown>(send, findHere, wasLost);
      if (!isInWorkspace) enqueueSuccessSnackbar("Device added to inventory successfully");
      await moveOn(deviceId, isCurrent);
      enqueueSuccessSnackbar("Device(s) Added");
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer("Failed to add device. Please try again.", failure));
    }
    setDeviceAdding(false);
  }

  /** Rejects when the device has not moved, so that the confirmation does not report a success. */
  async function handleTransfer() {
    const claimedId = findEntry(foundDevice, isClaimedType)?.deviceId;
    if (!claimedId) {
      enqueueErrorSnackbar("No device ID found for transfer");
      throw new Error("No device ID found for transfer");
    }
    const isCurrent = watchAttempt();
    const { error } = await transfer({ deviceId: claimedId, locationId: locationId || undefined });
    if (error) {
      enqueueErrorSnackbar("Failed to transfer device. Please try again.");
      throw error;
    }
    if (!isInWorkspace) enqueueSuccessSnackbar("Device transferred to inventory successfully");
    if (isCurrent()) identification.update({ deviceId: claimedId });
    await moveOn(claimedId, isCurrent);
  }

  /** The device is here by now, so that adding or transferring it once more would only fail. */
  function closeProjectPrompt() {
    setShowProjectPrompt(false);
    identification.clearAll();
  }

  return {
    ...identification,
    deviceNameError: !isAllowedDeviceName(name),
    isInventory,
    scan,
    deviceAdding,
    showProjectPrompt,
    closeProjectPrompt,
    leave: () => goBackOr(deviceList),
    addDevice,
    handleTransfer,
  };
}
