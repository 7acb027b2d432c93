/*
 * Shows how a fisheye camera is installed and changes it only after a confirmation, as the change
 * reboots the camera. A choice is kept in chosen while the dialog is open, and its Reboot button
 * sends that choice. A saved change calls onUpdateDevice and leaves the page. With the dialog
 * closed, the value comes from the last cached answer, which remains even when the camera can't be
 * asked.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { ConfirmActionModal } from "~/ui/dialogs/ConfirmActionModal";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { choicesOf } from "../controls/choices";
import { SettingSelect } from "../controls/SettingSelect";
import {
  useGetOculinInstallationmethodV1Query,
  useLastInstallationMethod,
  usePutOculinInstallationmethodV1Mutation,
} from "./installationMethod.slice";
import { DEFAULT_INSTALLATION_METHOD, INSTALLATION_METHODS } from "./installationMethods";

export function FisheyeInstallationSelect() {
  const { deviceId, connectionState, onUpdateDevice } = useDevice();
  const { url } = useDeviceMatch();
  const isAsked = !isUnreachable(connectionState);
  // With skip set, currentData is undefined, which disables the select below for an unreachable
  // camera.
  const read = useGetOculinInstallationmethodV1Query({ deviceId }, { ...ON_OPENING, skip: !isAsked });
  const [putMethod] = usePutOculinInstallationmethodV1Mutation();
  // This start value is never sent: the dialog opens only from onChange, which sets chosen first.
  const [chosen, setChosen] = useState(DEFAULT_INSTALLATION_METHOD);
  const { run } = useCommand();
  const { goBackOr } = useLeaveScreen();
  const last = useLastInstallationMethod(deviceId);
  // Without any answer the method stays undefined and the select is empty. An answer that names no
  // method counts as the default.
  const method = last && (last.installationMethod || DEFAULT_INSTALLATION_METHOD);
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The method could not be read." />;

  async function reboot() {
    const isSaved = await run({
      send: () => putMethod({ deviceId, installationMethod: chosen }).unwrap(),
      success: "Fisheye Installation updated",
      failure: "There was an error, please try again",
    });
    // After a failure the page stays, so the same choice can be sent again.
    if (!isSaved) return;
    onUpdateDevice();
    goBackOr(url);
  }

  return (
    <ConfirmActionModal
      modalTitle="Reset Parameters"
      modalText="Changing the installation method resets the camera's stream parameters and reboots the camera. Please confirm."
      submitActionButtonText="Reboot"
      onSubmit={reboot}
    >
      {(openModal, isAsking) => (
        <SettingSelect
          aria-label="Installation Method"
          options={choicesOf(INSTALLATION_METHODS)}
          value={isAsking ? chosen : method}
          disabled={!read.currentData}
          onChange={(asked) => {
            // Cancel needs no reset: once the dialog is closed the select shows method again, and
            // the next choice overwrites chosen.
            setChosen(asked);
            openModal();
          }}
          sx={{ width: 200 }}
        />
      )}
    </ConfirmActionModal>
  );
}
