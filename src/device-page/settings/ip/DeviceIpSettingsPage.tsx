/*
 * Shows a device's network interfaces as one form and saves them together as a whole list. The
 * page reads through useIpSettings, and each interface then draws fields whose names end in its
 * index, such as "subnetMask_0". On submit that index is what ties a typed value to its interface,
 * as editedInterface looks the values up by the same names and lays them over the stored entry.
 * The interfaces must therefore keep one order from drawing to saving. The service ports below
 * them come from a query of their own, are read-only and take no part in the save.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import type { NetworkInterface } from "~/device-page/record/networkReads";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useGetOculinPortconfigV1Query } from "~/services/slices/cameraPorts.slice";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormRadioGroup } from "~/ui/form/FormRadioGroup";
import { FormTextField } from "~/ui/form/FormTextField";
import { TextField } from "~/ui/form/TextField";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { ipv4Regex } from "~/ui/validators/patterns";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { editedInterface, type IpFormValues, isDown, isUnsupportedDns } from "./ipSettings";
import { useIpSettings } from "./useIpSettings";

/**
 * The stored choice and editedInterface both compare with the text "dhcp", so a changed value here
 * must be changed there too.
 */
const ASSIGNMENTS = [
  { value: "dhcp", label: "DHCP" },
  { value: "static", label: "Static" },
];

/**
 * The zero minimum lets the single column of a narrow screen shrink below the width of its content
 * instead of overflowing.
 */
const twoColumns = {
  display: "grid",
  gridTemplateColumns: { xs: "minmax(0, 1fr)", sm: "1fr 1fr" },
  columnGap: 4,
  rowGap: 5,
};
/**
 * The raised label keeps its place even when the value is empty, as for an interface without a MAC
 * address.
 */
const readOnly = { htmlInput: { readOnly: true }, inputLabel: { shrink: true } };

export function DeviceIpSettingsPage() {
  const { read, save } = useIpSettings();
  const { url } = useDeviceMatch();

  return (
    <SettingsPage
      title="IP Settings"
      description="Manage IP settings"
      backTo={`${url}/configure`}
      read={read}
      failureText="The IP settings could not be read."
      useMaxWidth={720}
    >
      {(stored, leave) => {
        const { interfaces, isNvrConnected = false } = stored;
        async function submit(values: IpFormValues) {
          // Goes through the stored interfaces and not the form's values, so an interface with
          // locked or absent fields is still sent, with its stored values.
          const edited = interfaces.map((entry, index) => editedInterface(entry, index, values));
          // A camera that takes its address from a recorder never gets as far as save, whatever
          // the button allows. When save answers false, because the user declined or the request
          // failed, the page stays open with what was typed.
          if (!isNvrConnected && (await save(stored, edited))) leave();
        }
        return (
          <FormPage noPadding onSubmit={submit} footer={<Footer shadowless confirmButtonDisabled={isNvrConnected} onCancel={leave} />}>
            {isNvrConnected && (
              <DeviceAlert
                data-testid="nvr-connected-alert"
                titleContent="NVR Connected Camera"
                content="You are not able to change IP settings."
              />
            )}
            <Stack sx={{ gap: 4, pb: 4 }}>
              <Typography variant="h2">Network Interfaces</Typography>
              {interfaces.map((entry, index) => (
                <InterfaceFields
                  key={entry.macAddress ?? entry.name}
                  stored={entry}
                  index={index}
                  isLocked={isNvrConnected || isDown(entry)}
                />
              ))}
              <ServicePortsPanel />
            </Stack>
          </FormPage>
        );
      }}
    </SettingsPage>
  );
}

/**
 * Draws a field for the mask, the gateway and the DNS servers only where the device has stored
 * one. What has no field gives no value, and editedInterface then keeps the stored one.
 */
function InterfaceFields({ stored, index, isLocked }: { stored: NetworkInterface; index: number; isLocked: boolean }) {
  const device = useDevice();
  const { name = "", macAddress = "", ipAddress, subnetMask, defaultGateway, dnsServers } = stored;
  // Unknown stays apart from false: with undefined neither choice is ticked, and unless the user
  // picks one the interface is sent back without a claim about DHCP.
  const storedAssignment = stored.dhcpEnabled === undefined ? undefined : stored.dhcpEnabled ? "dhcp" : "static";
  // Watching the radio group redraws the address fields as soon as the choice changes. The default
  // covers the first drawing, before the form holds a value.
  const assignment = useWatch({ name: `dhcpEnabled_${index}`, defaultValue: storedAssignment });

  // The device's address is that of one interface; on another it would stand in the network twice.
  const ownAddress = macAddress === device.macAddress ? device.ipAddress : undefined;

  // Under DHCP, or when locked, the field is disabled and gives no value, so a switch from static
  // to DHCP sends the old addresses along unchanged. The pattern and the required rule count only
  // for an unlocked static interface.
  function address(field: string, label: string, example: string, defaultValue = "") {
    // A second DNS server may be left blank, and an interface that is down demands nothing.
    const isRequired = field !== "dnsServer2" && !isDown(stored);
    return (
      <FormTextField
        name={`${field}_${index}`}
        label={label}
        placeholder={`ex: ${example}`}
        defaultValue={defaultValue}
        required={isRequired}
        validation={{
          disabled: isLocked || assignment !== "static",
          required: isRequired && "Required",
          pattern: { value: ipv4Regex, message: "Must be a valid IPv4 address" },
        }}
        slotProps={{ htmlInput: { maxLength: 15 } }}
      />
    );
  }

  // The address field follows the position: the second interface has it even without a stored
  // address, the first only with one, and later ones not at all.
  return (
    <Box role="group" aria-label={name} sx={twoColumns}>
      <Box sx={{ gridColumn: "1 / -1" }}>
        <FormRadioGroup
          row
          name={`dhcpEnabled_${index}`}
          label="IP Address Assignment"
          options={ASSIGNMENTS}
          defaultValue={storedAssignment}
          disabled={isLocked}
        />
      </Box>
      <TextField name={`name_${index}`} label="Interface Name" value={name} slotProps={readOnly} />
      <TextField name={`macAddress_${index}`} label="MAC Address" value={macAddress} slotProps={readOnly} />
      {(index === 1 || (index === 0 && ipAddress)) && address("ipAddress", "Device IP Address", "192.168.1.1", ipAddress || ownAddress)}
      {subnetMask && address("subnetMask", "Subnet Mask", "255.255.255.0", subnetMask)}
      {defaultGateway && address("gateway", "Device Gateway", "192.168.0.1", defaultGateway)}
      {dnsServers && address("dnsServer1", "DNS Server 1", "1.1.1.1", dnsServers[0])}
      {dnsServers && !isUnsupportedDns(dnsServers[1]) && address("dnsServer2", "DNS Server 2", "1.1.1.1", dnsServers[1])}
    </Box>
  );
}

function ServicePortsPanel() {
  const { deviceId, platform, type = "" } = useDevice();
  const [showsPorts] = useSplitTreatment(FeatureFlag.portsR70);
  // A device without a type falls back to "", which is not in the list, so it is skipped as well.
  const skip = !showsPorts || platform !== "R70" || !["NVR", "CAMERA"].includes(type);
  const read = useGetOculinPortconfigV1Query({ deviceId }, { skip, refetchOnMountOrArgChange: true });
  // Unlike `data`, `currentData` is empty while another device's ports load, so the ports of the
  // device shown before never appear here.
  const ports = read.currentData;
  // Must come before the check for ports: a skipped query has no data and would otherwise end up
  // in the waiting or failure display.
  if (skip) return null;
  if (!ports) return <WaitOrFailure read={read} wait={null} text="The service ports could not be read." />;

  const isCamera = type === "CAMERA";
  // The labels are the keys, so two ports with the same label would become one field. The fields
  // appear in the order written here: six for a camera, four for a recorder.
  const byLabel = {
    "HTTP Port": ports.httpPort,
    "HTTPS Port": ports.httpsPort,
    [isCamera ? "Data Port" : "Server Port"]: ports.netPort,
    "RTSP Port": ports.rtspPort,
    ...(isCamera && { "PC Port": ports.longPollingPort, "WS Port": ports.wsPort }),
  };
  return (
    <Box sx={twoColumns}>
      {Object.entries(byLabel).map(([label, port]) => (
        <TextField key={label} label={label} placeholder="ex: 3000" value={port ?? ""} slotProps={readOnly} />
      ))}
    </Box>
  );
}
