/*
 * Holds the two forms of the floodlight network page, one for the camera's IP address and one for
 * the Wi-Fi network it joins. Both fill their fields from settings already read, check them by
 * rules that depend on another field, and send the whole form on Apply through a command that
 * reports the outcome. The IP form also brings the device context up to date after a successful
 * save. The button they share reads the state of the form around it.
 */
import VisibilityIcon from "@mui/icons-material/Visibility";
import VisibilityOffIcon from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useForm, useFormState } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import type { NetworkSettings } from "~/device-page/record/networkReads";
import { useUpdateNetworkSettingsMutation } from "~/device-page/record/networkSettings.slice";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { ipv4Regex } from "~/ui/validators/patterns";
import { useCommand } from "~/ui/writes/useCommand";
import { useUpdateWifiClientSettingsMutation, type WifiClientSettings } from "./floodlight.slice";
import { OPEN_NETWORK, SECURITY_MODES } from "./floodlightOptions";

const OUTCOMES = { success: "Settings updated successfully", failure: "There was an issue updating, please try again." };

/**
 * The radio buttons work with strings; the form turns the boolean into one of these when it is
 * filled and back again when it is sent.
 */
const DHCP_OPTIONS = [
  { value: "enabled", label: "DHCP" },
  { value: "disabled", label: "Static IP" },
];

/**
 * The names are also the keys under which the addresses are sent, since the form's values are
 * spread into the interface. Changing a name here changes the request.
 */
const ADDRESS_FIELDS = [
  { name: "ipAddress", label: "IP Address", missing: "IP is required", malformed: "Enter a valid IPv4 address" },
  { name: "subnetMask", label: "Subnet Mask", missing: "Subnet Mask is required", malformed: "Enter a valid Subnet Mask" },
  { name: "defaultGateway", label: "Gateway", missing: "Default Gateway is required", malformed: "Enter a valid Default Gateway" },
  { name: "dnsServer", label: "DNS Server", missing: "DNS Server is required", malformed: "Enter a valid DNS Server" },
] as const;

/**
 * The keys are taken from the list above, so a field added there must also get a starting value.
 */
type IpValues = Record<(typeof ADDRESS_FIELDS)[number]["name"], string> & { dhcpEnabled: "enabled" | "disabled" };

/** With DHCP on the fields cannot be edited, so they must not stand in the way. */
function addressRule({ missing, malformed }: (typeof ADDRESS_FIELDS)[number]) {
  // Gives true or the text of the fault, as React Hook Form expects. With a static IP, an empty
  // field gives the missing text, and "10.0.0" the malformed one.
  return (address: unknown, { dhcpEnabled }: Partial<IpValues>) => {
    if (dhcpEnabled === "enabled") return true;
    return address ? ipv4Regex.test(String(address)) || malformed : missing;
  };
}

export function IpSettingsForm({ settings }: { settings: NetworkSettings }) {
  const { deviceId, updateNetworkSettings } = useDevice();
  const [putNetworkSettings] = useUpdateNetworkSettingsMutation();
  const { run } = useCommand();

  // Only the first interface can be edited. The others are kept aside for the device context, and
  // with no interfaces at all the first is undefined.
  const [first, ...otherInterfaces] = settings.interfaces ?? [];
  // The form shows one DNS server; the rest are put back behind it on saving. With A and B stored
  // and A replaced by C, the camera is sent C and B.
  const [dnsServer = "", ...otherDnsServers] = first?.dnsServers ?? [];
  // Without an interface the form starts with DHCP on and empty addresses.
  const values: IpValues = {
    dhcpEnabled: !first || first.dhcpEnabled ? "enabled" : "disabled",
    ipAddress: first?.ipAddress ?? "",
    subnetMask: first?.subnetMask ?? "",
    defaultGateway: first?.defaultGateway ?? "",
    dnsServer,
  };
  // Checking on each change keeps the faults current, which the reset on switching the address
  // mode relies on.
  const form = useForm({ mode: "onChange", defaultValues: values });
  // Watching the choice renders the form anew when it changes, so the address fields lock and
  // unlock at once.
  const isDhcp = form.watch("dhcpEnabled") === "enabled";

  // Without the rules, a half-typed address would be sent along.
  function dropFaultyAddresses() {
    // Only the faulty fields go back to their starting values; a valid address that was just typed
    // stays.
    for (const { name } of ADDRESS_FIELDS) if (form.getFieldState(name).invalid) form.resetField(name);
  }

  async function apply({ dhcpEnabled, dnsServer, ...addresses }: IpValues) {
    const { webPagePort, deviceName = "" } = settings;
    // Starts from the interface as it was read, so properties that the form does not show are sent
    // back unchanged, and the typed values then replace their own.
    const changed = {
      ...first,
      ...addresses,
      macAddress: first?.macAddress ?? "",
      dhcpEnabled: dhcpEnabled === "enabled",
      // With DHCP there may be none.
      dnsServers: [dnsServer, ...otherDnsServers].filter(Boolean),
    };
    // The request carries the edited interface alone, together with the port and the device name
    // as they were read.
    const send = () => putNetworkSettings({ deviceId, webPagePort, deviceName, interfaces: [changed] }).unwrap();
    const isSaved = await run({ send, ...OUTCOMES });
    // The context gets the whole list, with the untouched interfaces behind the edited one. After
    // a failed save it is left as it was.
    if (isSaved) updateNetworkSettings({ interfaces: [changed, ...otherInterfaces] });
    // The form is told the outcome too, so a failure does not pass for a save.
    return isSaved;
  }

  return (
    <FormV2 formContext={form} values={values} onSuccess={apply}>
      <Stack spacing={4}>
        <FormField
          type="radio"
          row
          name="dhcpEnabled"
          aria-label="Address mode"
          options={DHCP_OPTIONS}
          onValueChange={dropFaultyAddresses}
        />
        {ADDRESS_FIELDS.map((field) => (
          <FormField
            key={field.name}
            name={field.name}
            label={field.label}
            validation={{ validate: addressRule(field) }}
            slotProps={{ htmlInput: { readOnly: isDhcp, "aria-disabled": isDhcp, "aria-required": !isDhcp } }}
            sx={isDhcp ? { opacity: 0.5, pointerEvents: "none" } : undefined}
          />
        ))}
        <ApplyButton />
      </Stack>
    </FormV2>
  );
}

export function WifiClientForm({ deviceId, settings }: { deviceId: string; settings: Partial<WifiClientSettings> }) {
  // A default is for a camera that knows no network yet.
  const { ssidName = "", securityMode = ssidName ? undefined : "wpa-psk", ssidPassword = "" } = settings;
  const [updateWifiClient] = useUpdateWifiClientSettingsMutation();
  // Only the type of the input depends on this; the typed passphrase stays the same when it is
  // shown or hidden.
  const [isShown, setIsShown] = useState(false);
  const { run } = useCommand();

  // The chosen mode is taken out under another name because the component already has the stored
  // one under its own.
  function apply({ securityMode: chosen, ...values }: WifiClientSettings) {
    // With no mode chosen, undefined is sent on rather than a blank mode.
    const network = { ...values, securityMode: chosen || undefined };
    // The operating mode and the pairwise ciphers are fixed here and not offered in the form.
    return run({ send: () => updateWifiClient({ deviceId, mode: "managed", ...network, pairwise: "CCMP+TKIP" }).unwrap(), ...OUTCOMES });
  }

  /** To save without the passphrase that the camera keeps to itself would take it off its network. */
  const passphraseFault = (passphrase: unknown, { securityMode }: Partial<WifiClientSettings>) =>
    Boolean(passphrase) || settings.ssidPassword !== undefined || securityMode === OPEN_NETWORK || "Passphrase is required";

  const eye = (
    <IconButton edge="end" aria-label={isShown ? "Hide passphrase" : "Show passphrase"} onClick={() => setIsShown(!isShown)}>
      {isShown ? <VisibilityIcon data-testid="visibility-on" /> : <VisibilityOffIcon data-testid="visibility-off" />}
    </IconButton>
  );

  // The passphrase is checked again whenever the security mode changes, so choosing the open
  // network lifts the demand for one at once. The minimum of eight characters applies only to a
  // passphrase that was typed; whether it may be left empty is for the other rule to say.
  return (
    <FormV2 values={{ ssidName, securityMode, ssidPassword }} onSuccess={apply}>
      <Stack spacing={4}>
        <FormField name="ssidName" label="SSID Name" validation={{ required: "SSID Name is required" }} />
        <FormField select name="securityMode" label="Security Mode" options={SECURITY_MODES} validation={{ deps: "ssidPassword" }} />
        <FormField
          name="ssidPassword"
          label="Passphrase"
          autoComplete="new-password"
          validation={{ minLength: { value: 8, message: "Eight characters minimum" }, validate: passphraseFault }}
          slotProps={{ input: { type: isShown ? "text" : "password", endAdornment: eye }, htmlInput: { spellCheck: false } }}
        />
        <ApplyButton />
      </Stack>
    </FormV2>
  );
}

function ApplyButton() {
  // The state comes from the surrounding form's context, so the button must be rendered inside a
  // form. It is enabled only while a value differs from the one the form started with.
  const { isDirty } = useFormState();
  return (
    <SubmitButton data-testid="loading-button" isButtonEnabled={isDirty} disabled sx={{ alignSelf: "flex-end" }}>
      Apply
    </SubmitButton>
  );
}
