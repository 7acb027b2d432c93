/*
 * Supplies the controller's IP, legacy API and login fields to the surrounding form, under the
 * paths ipSettings, apiSettings and credentials. Stored values serve as defaults and help decide
 * which fields are required; nothing is sent from here. The components read the form's context, so
 * they must stand inside a form that provides it.
 */
import Box from "@mui/material/Box";
import { useEffect } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { sizes } from "~/ui/theme/ThemeTokens";
import { ipv4Regex } from "~/ui/validators/patterns";
import { FIELD_ROW_GAP } from "../unit-settings/settingFields";
import type { IpValues } from "./useControllerSettings";

const threeColumns = {
  display: "grid",
  columnGap: 3,
  rowGap: FIELD_ROW_GAP,
  gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(3, minmax(0, 1fr))" },
};
const shadedWhenDisabled = { "& .MuiInputBase-root.Mui-disabled": { bgcolor: "action.hover" } };

export function IpSettings({ stored }: { stored: IpValues }) {
  // Follows the switch as it is moved, so the address fields open and close at once. The stored
  // value counts only while the form has none: with || instead of ??, a switch turned off would
  // fall back to a stored true.
  const usesDhcp: boolean = useWatch({ name: "ipSettings.dhcpEnabled" }) ?? stored.dhcpEnabled;
  // The bracketed paths make the form gather both DNS inputs into one dnsServers array.
  const addresses = [
    { label: "IP Address", path: "ipAddress", value: stored.ipAddress },
    { label: "Device Gateway", path: "defaultGateway", value: stored.defaultGateway },
    { label: "Subnet Mask", path: "subnetMask", value: stored.subnetMask },
    { label: "DNS Server 1", path: "dnsServers[0]", value: stored.dnsServers?.[0] },
    { label: "DNS Server 2", path: "dnsServers[1]", value: stored.dnsServers?.[1] },
  ];

  return (
    <SwitchCard
      name="ipSettings.dhcpEnabled"
      title="Use DHCP"
      description="IP settings are auto assigned by the network router. Disable to assign static IP settings."
      defaultChecked={stored.dhcpEnabled}
    >
      <Box sx={[threeColumns, shadedWhenDisabled, { p: sizes.normal, pt: 4 }]}>
        {addresses.map(({ label, path, value }) => {
          // A static controller that never had one of them must not keep the other settings from being saved.
          const isRequired = path !== "dnsServers[1]" && (stored.dhcpEnabled || Boolean(value));
          return (
            <FormField
              key={path}
              name={`ipSettings.${path}`}
              label={label}
              defaultValue={value}
              validation={{
                disabled: usesDhcp,
                required: isRequired && "Required",
                pattern: { value: ipv4Regex, message: "Must be a valid IPv4 address" },
              }}
            />
          );
        })}
      </Box>
    </SwitchCard>
  );
}

/**
 * The switch is locked during each fetch of the system settings, so no edit begins on a value that
 * is about to be replaced.
 */
export function LegacyApiSettings({ isEnabled, isLoading }: { isEnabled: boolean; isLoading: boolean }) {
  return (
    <SwitchCard
      name="apiSettings.legacyAPIEnabled"
      title="Enable Legacy API"
      description="When enabled, the legacy telnet API will be active. If you control system supports the REST API, it is recommended that this be disabled."
      defaultChecked={isEnabled}
      disabled={isLoading}
    />
  );
}

/** A new login, which is emptied once it has been saved: it must not go along with every later save. */
export function Credentials({ savedLogins }: { savedLogins: number }) {
  const { resetField } = useFormContext();
  useEffect(() => {
    // Zero means that no login has been saved yet. A count rather than a flag lets the effect run
    // again for a second saved login, when 1 becomes 2.
    if (!savedLogins) return;
    // Passing the default as well makes the empty text the field's new starting value, so it does
    // not count as an edit.
    for (const field of ["username", "password", "passwordConfirm"]) resetField(`credentials.${field}`, { defaultValue: "" });
  }, [savedLogins, resetField]);

  return (
    <Box sx={threeColumns}>
      <FormField name="credentials.username" label="User Name" placeholder="Enter User Name" autoComplete="off" />
      <FormField
        type="password"
        name="credentials.password"
        label="New Password"
        placeholder="Enter New Password"
        autoComplete="new-password"
        validation={{ deps: ["credentials.passwordConfirm"] }}
      />
      <FormField
        type="password"
        name="credentials.passwordConfirm"
        label="Confirm New Password"
        placeholder="Confirm New Password"
        autoComplete="new-password"
        validation={{
          deps: ["credentials.password"],
          // Two empty fields match, so an unused login does not block saving. The deps on both
          // fields recheck the pair when either changes; otherwise correcting the password would
          // leave the old complaint standing.
          validate: (confirmation, { credentials }) => confirmation === credentials?.password || "Passwords do not match",
        }}
      />
    </Box>
  );
}
