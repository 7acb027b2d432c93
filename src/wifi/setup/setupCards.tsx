/*
 * Draws the three cards of the setup form: controller, credentials and primary network. They keep
 * no state of their own; their fields write to the surrounding form under the names of
 * SetupValues, so a renamed field must be renamed there too. The disabled flag from the page locks
 * them while a setup runs.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { SelectCard } from "~/ui/fields/select-cards/SelectCard";
import { SelectCardGroup } from "~/ui/fields/select-cards/SelectCardGroup";
import { FormField } from "~/ui/form/FormField";
import { FormPasswordConfirmation } from "~/ui/form/FormPasswordConfirmation";
import { isSsid } from "~/ui/validators/validators";
import { ADMIN_USERNAME, usernameInput } from "../group-settings/adminUsername";
import { PhoneCollapseCard } from "../group-settings/PhoneCollapseCard";
import type { SetupAccessPoint } from "./useControllerSetup";

/**
 * One character that is not whitespace, 6 to 61 of any kind, then another that is not whitespace,
 * which adds up to 8 to 63. Spaces inside are fine: "1234567 9" passes, while "1234567 " does not.
 */
const PASSPHRASE = { value: /^\S.{6,61}\S$/, message: "Use 8 to 63 characters, without a space at either end." };
/**
 * A validate function answers true or the message to show, hence the "or" instead of a plain
 * boolean.
 */
const SSID_RULE = { validate: (ssid: string) => isSsid(ssid) || "Use up to 32 printable ASCII characters." };

const fields = { maxWidth: "20rem" };

/**
 * Expects the devices already sorted by priority, since the first one is labelled as recommended.
 * The page preselects the same first device, so sorting again here would part the label from the
 * selection.
 */
export function ControllerChoiceCard({ devices, disabled }: { devices: SetupAccessPoint[]; disabled: boolean }) {
  return (
    <PhoneCollapseCard title="Controller">
      <SelectCardGroup name="masterId" selectType="radio" required disabled={disabled}>
        {devices.map(({ deviceId, name, lanAddress, model }, n) => (
          <SelectCard
            key={deviceId}
            id={`masterId-selectCard-${deviceId}`}
            value={deviceId}
            GridItemProps={{ size: { xs: 12, sm: 6 } }}
            titleComponent={
              <Typography sx={{ fontWeight: 500 }}>
                {name} {n === 0 && <Typography variant="caption">(Recommended)</Typography>}
              </Typography>
            }
          >
            <div>{lanAddress}</div>
            <div>ORB-{model}</div>
          </SelectCard>
        ))}
      </SelectCardGroup>
    </PhoneCollapseCard>
  );
}

/**
 * PasswordField gets no name here, so it has to register as "password" by itself for the
 * confirmation to find it.
 */
export function SetupCredentialsCard({ disabled }: { disabled: boolean }) {
  return (
    <PhoneCollapseCard title="Device Credentials">
      <Stack spacing={4} sx={fields}>
        <FormField
          name="username"
          label="Admin Username"
          required
          disabled={disabled}
          validation={{ pattern: ADMIN_USERNAME }}
          slotProps={usernameInput}
        />
        <PasswordField label="Admin Password" placeholder="Admin Password" disabled={disabled} inputLabelProps={{ shrink: true }} />
        <FormPasswordConfirmation
          name="passwordRepeat"
          passwordName="password"
          label="Confirm Password"
          required
          disabled={disabled}
          slotProps={{ htmlInput: { maxLength: 64 } }}
        />
      </Stack>
    </PhoneCollapseCard>
  );
}

type NetworkProps = { disabled: boolean; validSecurityModes: { id: string; label: string }[] };

/**
 * The modes come narrowed to what the chosen controller supports, and the parent replaces the
 * form's value when it drops out of them. On the SSID, maxLength stops typing at 32 characters
 * while the rule also checks which characters they are. The "new-password" hint keeps browsers
 * from offering a saved password for the passphrase.
 */
export function PrimaryNetworkCard({ disabled, validSecurityModes }: NetworkProps) {
  return (
    <PhoneCollapseCard title="Network Settings">
      <Stack spacing={4} sx={fields}>
        <FormField
          name="ssid"
          label="SSID Name"
          required
          disabled={disabled}
          validation={SSID_RULE}
          slotProps={{ htmlInput: { maxLength: 32 } }}
        />
        <FormField type="select" name="encryption" label="Security Mode" options={validSecurityModes} disabled={disabled} />
        <FormField
          type="password"
          name="passphrase"
          label="Passphrase"
          autoComplete="new-password"
          required
          disabled={disabled}
          validation={{ pattern: PASSPHRASE }}
        />
      </Stack>
    </PhoneCollapseCard>
  );
}
