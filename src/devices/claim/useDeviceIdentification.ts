import { useEffect, useEffectEvent, useRef, useState } from "react";
import { failureBody, failureMessage } from "~/services/failure";
import { tidyText } from "~/ui/fields/tidyText";
import { useInputFormatMacAddress } from "~/ui/fields/useInputFormatMacAddress";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type ClaimInfo, type ClaimMethod, type FoundDevice, findEntry, isClaimedType, isValueMethod, isWindowMethod } from "./FoundDevice";
import { confirmByValue, confirmByWindow, lookUpDevice } from "./identification";
import type { QrScanResult } from "./scanner/parseDeviceLabel";
import type { LabelOutcome } from "./scanner/useLabelScan";

const WINDOW_POLL_MS = 15_000;

/** All that belongs to one find, and goes when the next begins. */
type Attempt = {
  deviceSearching: boolean;
  foundDevice?: FoundDevice;
  internalError?: string;
  claimInfoType?: ClaimMethod;
  claimInfoValue: string;
  /** Until when the device's button may be pressed. */
  windowEndsAt?: number;
  /** Known once the device is verified. */
  deviceId?: string;
  forceClaim: boolean;
  deviceName: string;
  notes: string;
};

const noAttempt: Attempt = { deviceSearching: false, claimInfoValue: "", forceClaim: false, deviceName: "", notes: "" };

/** From a MAC address to a device that is proven to be at hand. */
export function useDeviceIdentification(searchOrigin: string) {
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const [rawMacAddress, setRawMacAddress] = useState("");
  const [formattedMacAddress, isMacAddressValid] = useInputFormatMacAddress(rawMacAddress);
  const [attempt, setAttempt] = useState(noAttempt);
  const attemptNumber = useRef(0);
  const update = (changes: Partial<Attempt>) => setAttempt((before) => ({ ...before, ...changes }));

  useEffect(() => () => void attemptNumber.current++, []);

  /** Call before waiting. A late answer for a former address would have that device claimed under the new one's name. */
  function watchAttempt() {
    const number = attemptNumber.current;
    return () => number === attemptNumber.current;
  }

  function clearAll() {
    attemptNumber.current++;
    setAttempt(noAttempt);
  }

  function markVerified(deviceId: string, changes?: Partial<Attempt>) {
    update({ ...changes, deviceId });
    enqueueSuccessSnackbar("Device(s) Verified");
  }

  /** Answers false when the service refused. */
  async function verify(proof: Promise<string | undefined>, changes: Partial<Attempt>) {
    const isCurrent = watchAttempt();
    try {
      const deviceId = await proof;
      if (deviceId && isCurrent()) markVerified(deviceId, { forceClaim: false, ...changes });
      return true;
    } catch {
      if (isCurrent()) enqueueErrorSnackbar("Failed to confirm device. Please try again.");
      return false;
    }
  }

  async function verifyLabel(device: FoundDevice, macAddress: string, claimInfoValue: string) {
    const claimInfoType = findEntry(device, isValueMethod)?.type;
    if (claimInfoType) return verify(confirmByValue(macAddress, claimInfoValue), { claimInfoType, claimInfoValue });
    enqueueErrorSnackbar("Claiming type not supported");
    return false;
  }

  function offerMethods(device: FoundDevice) {
    const seconds = findEntry(device, isWindowMethod)?.timeoutSeconds;
    const [first, ...others] = device.claimInfo ?? [];
    update({ claimInfoType: first?.type, windowEndsAt: seconds ? Date.now() + seconds * 1000 : undefined });
    if (first && !others.length) chooseMethod(first);
  }

  async function findDevice(label?: QrScanResult): Promise<LabelOutcome> {
    const macAddress = label?.formatedMacAddress ?? formattedMacAddress;
    const labelValue = label?.serviceTag || label?.serialNumber;
    clearAll();
    update({ deviceSearching: true });
    const isCurrent = watchAttempt();

    function conclude(foundDevice?: FoundDevice): LabelOutcome {
      if (!isCurrent()) return "outdated";
      update({ deviceSearching: false, foundDevice, deviceName: foundDevice?.model ?? "" });
      if (foundDevice && label) setRawMacAddress(label.macAddress);
      if (!foundDevice) enqueueErrorSnackbar("Failed to find device. Please check the MAC address and try again.");
      return foundDevice ? "found" : "failed";
    }

    try {
      const device = await lookUpDevice(macAddress, searchOrigin);
      if (!isCurrent()) return "outdated";
      if (labelValue) return conclude((await verifyLabel(device, macAddress, labelValue)) ? device : undefined);
      offerMethods(device);
      return conclude(device);
    } catch (failure) {
      if (!isCurrent()) return "outdated";
      const device = failureBody<FoundDevice>(failure);
      const claimInfoType = findEntry(device, isClaimedType)?.type;
      update({ claimInfoType, internalError: failureMessage(failure)?.internalError });
      return conclude(claimInfoType && device);
    }
  }

  function chooseMethod({ type, deviceId }: ClaimInfo) {
    const forceClaim = type === "forceClaim";
    update({ claimInfoType: type, claimInfoValue: "", forceClaim, deviceId: undefined });
    if (forceClaim && deviceId) markVerified(deviceId);
  }

  function confirmDevice() {
    const { claimInfoType } = attempt;
    // A phone's keyboard puts a blank after what it has completed.
    const claimInfoValue = tidyText(attempt.claimInfoValue);
    return verify(confirmByValue(formattedMacAddress, claimInfoValue), { claimInfoType, claimInfoValue });
  }

  const pollWindow = useEffectEvent(() => {
    const entry = findEntry(attempt.foundDevice, isWindowMethod);
    if (entry) verify(confirmByWindow(formattedMacAddress, entry), { claimInfoType: entry.type });
  });

  const pollUntil = attempt.deviceId ? undefined : attempt.windowEndsAt;
  useEffect(() => {
    if (!pollUntil) return;
    const timer = setInterval(() => (Date.now() < pollUntil ? pollWindow() : clearInterval(timer)), WINDOW_POLL_MS);
    return () => clearInterval(timer);
  }, [pollUntil]);

  return {
    ...attempt,
    formattedMacAddress,
    isMacAddressValid,
    isClaimed: isClaimedType(attempt.claimInfoType),
    isVerified: Boolean(attempt.deviceId),
    setMacAddress(text: string) {
      setRawMacAddress(text);
      clearAll();
    },
    update,
    watchAttempt,
    clearAll,
    findDevice,
    chooseMethod,
    confirmDevice,
  };
}
