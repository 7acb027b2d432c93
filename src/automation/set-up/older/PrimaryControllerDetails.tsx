/*
 * Shows the primary controller's details as a card, with registration buttons where they apply.
 * The outer component asks whether the dealer is verified, shows the alert and passes the result
 * on as disabled buttons. The inner card decides whether there are buttons at all.
 */
import Box from "@mui/material/Box";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { LinkYourAccountAlert } from "../../partner-link/LinkYourAccountAlert";
import { LinkAccountReason, useDealerVerification } from "../../partner-link/useDealerVerification";
import { CardFrame, CardHeading, Field, Fields } from "../../project-cards/cardParts";
import type { RegistrationProps } from "../../project-settings/registrationRules";
import { ControllerRegistrationButtons } from "../../registration/ControllerRegistrationButtons";

type Props = RegistrationProps & { controller?: DeviceListItem; automationController?: { deviceId: string } };

export function PrimaryControllerDetails(props: Props) {
  const { dealerNotVerified } = useDealerVerification();
  // The two disabling props stand after the spread, or the caller's values would replace the
  // combined ones. Either the caller or a missing verification is enough to disable a button.
  return (
    <div>
      <LinkYourAccountAlert show={dealerNotVerified} attemptedToAccess={LinkAccountReason.osUpdate} />
      <PrimaryControllerDetailsCard
        {...props}
        disableRegisterButton={props.disableRegisterButton || dealerNotVerified}
        disableUnregisterButton={props.disableUnregisterButton || dealerNotVerified}
      />
    </div>
  );
}

/**
 * isRegistered is kept out of the rest because the buttons take it under another name.
 */
function PrimaryControllerDetailsCard({ controller, automationController, isRegistered, ...buttons }: Props) {
  const account = buttons.automationAccount;
  const areBothKnown = account?.controllerId && automationController;
  // When both ids are known they must agree: "a" and "a" give buttons, "a" and "b" do not. When
  // they cannot be compared, an account or a controller alone is enough; with neither there are no
  // buttons.
  const hasButtons = areBothKnown ? account.controllerId === automationController.deviceId : Boolean(account || automationController);

  return (
    <CardFrame>
      <CardHeading title="Primary controller details" />
      <Fields gap={{ xs: 3, lg: 6 }}>
        <Field label="Device Name">{controller?.name}</Field>
        <Field label="Model">{controller?.model}</Field>
        <Field label="IP Address">{controller?.lanAddress}</Field>
        <Field label="MAC Address">{controller?.macAddress}</Field>
        <Field label="OS Version">{controller?.firmware?.replace("-res", "")}</Field>
      </Fields>
      {hasButtons && (
        <Box sx={{ alignSelf: "flex-end" }}>
          <ControllerRegistrationButtons {...buttons} isControllerRegistered={isRegistered} />
        </Box>
      )}
    </CardFrame>
  );
}
