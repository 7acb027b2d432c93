/*
 * Shows a controller's identity, its room and its registration buttons. The room and the device id
 * come from the controller row, while name, model and network addresses come from a separate read
 * by that id. Either source can be missing, and the card still draws its frame and labels.
 */
import { useLocation } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import { deviceAddress } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import type { AutomationController } from "../project/controllerRows";
import { CardFrame, CardHeading, Field, FieldLink, Fields } from "../project-cards/cardParts";
import { ControllerRegistrationButtons } from "../registration/ControllerRegistrationButtons";
import { useCustomerLocationValidation } from "../registration/useCustomerLocationValidation";
import { LocationDetailsMissingAlert } from "./LocationDetailsMissingAlert";
import type { RegistrationProps } from "./registrationRules";

/**
 * The order decides when a path holds both words: `/entertainment/control-automation` gives the
 * Orrin title. The words are matched anywhere in the path.
 */
function titleAt(pathname: string) {
  if (pathname.includes("entertainment")) return "Primary Orrin Controller";
  return pathname.includes("control-automation") ? "Primary Keystead Controller" : "Primary Controller";
}

type Props = Omit<RegistrationProps, "isRegistered"> & {
  controllerInfo?: AutomationController;
  disableText?: string;
  /** Absent while nobody can tell. */
  isRegistered?: boolean;
};

/**
 * Whatever is not taken out here, such as `disableText`, passes straight on to the registration
 * buttons.
 */
export function PrimaryControllerCard({ controllerInfo, isRegistered, ...actions }: Props) {
  const ids = useLocationIds();
  const { pathname } = useLocation();
  const { invalidLocation } = useCustomerLocationValidation();
  // Empty while there is no row. The hook below must still be called then, as hooks may not be
  // conditional.
  const deviceId = controllerInfo?.deviceId ?? "";
  const { data: device, isError, refetch } = useDeviceFacts(deviceId);
  const roomId = controllerInfo?.deviceDetails?.roomId;

  // `isRegistered` has three states. Undefined shows neither buttons nor address alert, false
  // shows the buttons and, for an invalid location, the alert, and true shows the buttons alone.
  // The comparison with `false` is therefore deliberate: `!isRegistered` would also raise the
  // alert while the state is unknown.
  return (
    <div>
      {invalidLocation && isRegistered === false && <LocationDetailsMissingAlert />}
      <CardFrame>
        <CardHeading title={titleAt(pathname)}>
          {isRegistered !== undefined && (
            <ControllerRegistrationButtons
              {...actions}
              isControllerRegistered={isRegistered}
              variant="outlined"
              idPrefix="automation-project-registration-actions"
            />
          )}
        </CardHeading>
        {isError && <ReadFailure text="The controller's details could not be read." onReload={refetch} />}
        <Fields columns={{ xs: 2, lg: 3 }}>
          <Field label="Device">
            <FieldLink to={deviceAddress({ ...ids, deviceId }, "details")}>{device?.name}</FieldLink>
          </Field>
          <Field label="Model Number">{device?.model}</Field>
          <Field label="Manufacturer">{device?.brand}</Field>
          <Field label="Mac Address">{device?.macAddress}</Field>
          <Field label="IP Address">{device?.lanAddress}</Field>
          <Field label="Room">
            <FieldLink to={roomId ? roomAddress(ids, roomId) : ""}>{controllerInfo?.roomName}</FieldLink>
          </Field>
        </Fields>
      </CardFrame>
    </div>
  );
}
