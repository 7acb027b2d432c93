/*
 * Draws the choice of security mode and below it the secrets and server fields that the mode calls
 * for. The component does not look at the chosen mode itself: the caller passes the requirements,
 * and these decide which fields exist and how the passphrase is checked.
 */
import Stack from "@mui/material/Stack";
import { FormField } from "~/ui/form/FormField";
import { portRegex } from "~/ui/validators/patterns";
import { isNotBlank } from "~/ui/validators/validators";
import type { SecurityRequirements } from "../securityOptions";
import { checkAddress, checkPassphrase } from "./fieldRules";

/**
 * `securityRequirements` has to belong to the mode chosen at present; otherwise the fields of
 * another mode would be shown.
 */
type Props = { securityOptions: { id: string; label: string }[]; securityRequirements: SecurityRequirements; disabled?: boolean };

// A browser would else offer the user's own sign-in here.
const secretField = {
  type: "password",
  required: true,
  autoComplete: "new-password",
  slotProps: { htmlInput: { maxLength: 64 } },
} as const;

/**
 * The passphrase and the RADIUS secret share `secretField`, so a change to its limit of 64
 * characters touches both. Their checks differ: the passphrase goes through `checkPassphrase`,
 * while the secret just may not be blank.
 */
export function NetworkSecurityFields({ securityOptions, securityRequirements, disabled }: Props) {
  // The first two flags are tested apart, so either block can appear without the other. The third
  // matters to the passphrase alone. In the RADIUS block, five characters are enough for port
  // 65535 but would also admit 99999, so keeping the range is up to `portRegex` and not to
  // `maxLength`.
  const { isPasswordRequired, hasRadiusServer, shouldRestrictToAsciiCharacters } = securityRequirements;
  return (
    <>
      <FormField type="select" name="securityMode" label="Security Mode" options={securityOptions} disabled={disabled} />
      {isPasswordRequired && (
        <FormField
          {...secretField}
          name="password"
          label="Passphrase"
          disabled={disabled}
          validation={{ validate: (passphrase: string) => checkPassphrase(passphrase, shouldRestrictToAsciiCharacters) }}
        />
      )}
      {hasRadiusServer && (
        <>
          <Stack direction={{ xs: "column", sm: "row" }} spacing={4}>
            <FormField
              name="radiusServer"
              label="Radius Server IP Address"
              placeholder="255.255.255.255"
              autoComplete="off"
              required
              disabled={disabled}
              validation={{ validate: checkAddress }}
            />
            <FormField
              name="radiusPort"
              label="Radius Port"
              placeholder="value between 1 and 65535"
              autoComplete="off"
              required
              disabled={disabled}
              validation={{ pattern: { value: portRegex, message: "Enter a value between 1 and 65535" } }}
              slotProps={{ htmlInput: { maxLength: 5, inputMode: "numeric" } }}
            />
          </Stack>
          <FormField
            {...secretField}
            name="radiusSecret"
            label="Radius Secret"
            disabled={disabled}
            validation={{ validate: (secret: string) => isNotBlank(secret) || "This field is required" }}
          />
        </>
      )}
    </>
  );
}
