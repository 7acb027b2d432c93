/*
 * Draws the security part of a wireless network's form: the choice of mode and, under it, the
 * fields that this mode needs. The mode is watched through the surrounding form's context, so a
 * new choice swaps the passphrase and RADIUS fields at once. The component therefore has to be
 * rendered inside that form.
 */
import Stack from "@mui/material/Stack";
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { portRegex } from "~/ui/validators/patterns";
import { MAX_PASSPHRASE_LENGTH, needsPassphrase, needsRadius, toSecurityCode } from "../securityModes";

const guestModes = [
  { value: "open", label: "Open (No Security)" },
  { value: "wpa2-psk", label: "WPA2-PSK (Recommended)" },
  { value: "wpa-psk-mixed", label: "WPA/WPA2-PSK Mixed" },
];

const privateModes = [
  ...guestModes,
  { value: "wpa2", label: "WPA2 Enterprise (RADIUS)" },
  { value: "wpa-mixed", label: "WPA/WPA2 Enterprise Mixed" },
];

/**
 * The field's `required` deals with an empty passphrase; these bounds judge what was typed, so 7
 * characters fail and 8 pass.
 */
const passphraseRules = {
  minLength: { value: 8, message: "Passphrase must be at least 8 characters" },
  maxLength: { value: MAX_PASSPHRASE_LENGTH, message: "Passphrase must be 63 characters or less" },
};

// The form checks its fields itself, so the browser does not hold the input to its bounds.
const portRules = {
  valueAsNumber: true,
  // `valueAsNumber` turns an emptied field into NaN, so the pattern is given the text of whatever
  // number came out.
  validate: (port: number) => portRegex.test(String(port)) || "Enter a value between 1 and 65535",
};

export function NetworkSecuritySection({ isGuest, storedMode }: { isGuest: boolean; storedMode: string }) {
  const mode: string = useWatch({ name: "securityMode" });
  const offered = isGuest ? guestModes : privateModes;
  // A mode that was set on the device itself can be kept, but is not on offer.
  const isOffered = offered.some(({ value }) => value === storedMode);
  // The select needs an option for the value it starts with. A stored "wep" is in neither list and
  // a stored "wpa2" is missing from the guest list, so either is appended as a hidden entry
  // labelled with its code.
  const options = isOffered ? offered : [...offered, { value: storedMode, label: toSecurityCode(storedMode), hidden: true }];

  return (
    <>
      <FormField type="select" name="securityMode" label="Security Mode" options={options} />
      {needsPassphrase(mode) && (
        <FormField
          type="password"
          name="passphrase"
          label="Passphrase"
          placeholder="Enter Passphrase"
          autoComplete="new-password"
          required
          validation={passphraseRules}
          slotProps={{ htmlInput: { maxLength: MAX_PASSPHRASE_LENGTH } }}
        />
      )}
      {needsRadius(mode) && (
        <>
          <Stack direction="row" sx={{ gap: 2 }}>
            <FormField name="radiusServer" label="RADIUS Server IP Address" placeholder="255.255.255.255" required sx={{ flex: 5 }} />
            <FormField
              type="number"
              name="radiusPort"
              label="RADIUS Port"
              placeholder="1812"
              required
              validation={portRules}
              slotProps={{ htmlInput: { min: 1, max: 65535 } }}
              sx={{ flex: 3 }}
            />
          </Stack>
          <FormField
            type="password"
            name="radiusSecret"
            label="RADIUS Secret"
            placeholder="Enter Secret"
            autoComplete="new-password"
            required
            slotProps={{ htmlInput: { maxLength: 64 } }}
          />
        </>
      )}
    </>
  );
}
