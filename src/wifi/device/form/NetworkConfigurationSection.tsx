/*
 * Lays out the main fields of a network form: name, security, checkboxes and radios. Whether a
 * place is given decides between the two uses: an existing network can be switched on or off,
 * while a new one gets a choice of radios instead. That choice names ssidName as a dependency of
 * its validation, which ties the check of the name to the radios picked.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { FormField } from "~/ui/form/FormField";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { BROADCAST_HELP, ISOLATION_HELP, MAX_NAME_LENGTH } from "../networkForms";
import { type NetworkPlace, radioChoices } from "../radios";
import { NetworkSecuritySection } from "./NetworkSecuritySection";

/**
 * The pattern spans the printable ASCII characters, from space to tilde, so "Cafe 1" passes and
 * "Café" does not. The length limit is also set on the input element, which stops typing at that
 * point; the rule here still covers values that were not typed.
 */
const nameRules = {
  maxLength: { value: MAX_NAME_LENGTH, message: "Network name must be 32 characters or less" },
  pattern: { value: /^[ -~]+$/, message: "Network name contains invalid characters" },
};

type Props = { place?: NetworkPlace; storedMode: string; hasClientIsolation: boolean };

export function NetworkConfigurationSection({ place, storedMode, hasClientIsolation }: Props) {
  return (
    <>
      <Typography variant="h4" component="h2">
        Network Configuration
      </Typography>
      <FormField
        name="ssidName"
        label="Wireless Network Name (SSID)"
        placeholder="Enter Network Name"
        required
        validation={nameRules}
        slotProps={{ htmlInput: { maxLength: MAX_NAME_LENGTH } }}
      />
      <NetworkSecuritySection isGuest={Boolean(place?.isGuest)} storedMode={storedMode} />
      <div>
        {place && <FormField type="checkbox" name="enabled" label="Enable Wireless Network" />}
        <CheckboxWithTooltip name="broadcast" label="Broadcast SSID" tooltip={BROADCAST_HELP} />
        {hasClientIsolation && <CheckboxWithTooltip name="clientIsolation" label="Client Isolation" tooltip={ISOLATION_HELP} />}
      </div>
      {!place && (
        <FormField type="radio" name="radioOptions" label="Wireless Radios" row options={radioChoices} validation={{ deps: "ssidName" }} />
      )}
    </>
  );
}

function CheckboxWithTooltip({ name, label, tooltip }: { name: string; label: string; tooltip: string }) {
  // On a narrow screen the explanation opens below its icon, as there may be no room to the right
  // of it.
  const isNarrow = useIsBelow("md");
  return (
    <Stack direction="row" sx={{ alignItems: "center" }}>
      <FormField type="checkbox" name={name} label={label} />
      <ReasonIcon reason={tooltip} placement={isNarrow ? "bottom" : "right"} />
    </Stack>
  );
}
