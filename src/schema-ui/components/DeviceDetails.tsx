/*
 * Shows a device's record as a grid of labelled values in a panel that starts open, with an
 * optional row of highlighted figures below. The outer component reads both parts from the data at
 * its scope and passes the record to an inner one, which derives the texts and links. The schema
 * at the end describes the data that the element expects.
 */
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Accordion from "@mui/material/Accordion";
import AccordionDetails from "@mui/material/AccordionDetails";
import AccordionSummary from "@mui/material/AccordionSummary";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useNavigate } from "react-router";
import { canStartFirmwareUpdate, type DetailsRecord } from "~/device-page/details/detailsRecord";
import { ageText, ipTypeText, pingResult, seenTimeText } from "~/device-page/details/identityTexts";
import { useSiteZone } from "~/locations/useSiteZone";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind, type ZintraElementProps } from "../engine/ZintraComponentRecord";
import { useZintraContext } from "../engine/ZintraContext";

/**
 * The names in `highlight` serve only as React keys; what is shown is each entry's label and
 * value.
 */
type Details = { deviceDetails?: DetailsRecord; highlight?: Record<string, { label: string; value: string }> };

function DeviceDetails({ scope, index }: ZintraElementProps) {
  const { logger } = useZintraContext();
  const { deviceDetails, highlight } = useData<Details>(scope, index).state ?? {};
  // This is logged during rendering, so it repeats on each render without a record. The panel is
  // still drawn, with nothing in it.
  if (!deviceDetails) logger.error("Device details not found in the state");

  // The cards follow the key order of `highlight`, in which names that look like whole numbers
  // come first, in ascending order. Without `highlight` the whole row is left out.
  return (
    <>
      <Accordion variant="outlined" defaultExpanded slotProps={{ heading: { component: "h2" } }}>
        <AccordionSummary expandIcon={<ExpandMoreIcon />}>Device details</AccordionSummary>
        <AccordionDetails sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(150px, 1fr))", gap: 4 }}>
          {deviceDetails && <DetailValues record={deviceDetails} />}
        </AccordionDetails>
      </Accordion>
      {highlight && (
        <Stack direction="row" data-testid="device-details-highlight" sx={{ flexWrap: "wrap", gap: 3, mt: 3 }}>
          {Object.entries(highlight).map(([name, { label, value }]) => (
            <Card key={name} variant="outlined" sx={{ flex: "1 1 120px", p: 3, textAlign: "center" }}>
              <Typography variant="h2" component="div">
                {value}
              </Typography>
              <Typography variant="caption">{label}</Typography>
            </Card>
          ))}
        </Stack>
      )}
    </>
  );
}

/**
 * Mounted only when there is a record, so the hooks and helpers here can rely on one. That is also
 * why it is a component of its own: hooks could not be called conditionally in the parent.
 */
function DetailValues({ record }: { record: DetailsRecord }) {
  const navigate = useNavigate();
  // The update page is a sibling of the details page: a base of "/a/b/details" gives
  // "/a/b/update-firmware". Only the first "/details" is removed, and a base without one is simply
  // extended.
  const firmwarePage = `${useRouteBase().replace("/details", "")}/update-firmware`;
  // Decides on two rows below, the driver version and the second "App Version", which reads
  // `appVersion` and not the `appVersions` of the first.
  const [showsBridgeDetails] = useSplitTreatment(FeatureFlag.oculinBridgeDetails);
  const siteZone = useSiteZone();
  // With two or more addresses the whole map goes to the row. With one or none it gets the single
  // `macAddress`, so the flag and the kind of value must change together.
  const hasMultipleMacs = Object.keys(record.macAddresses ?? {}).length > 1;
  // There may be no result, so the text and the failure mark are both read with `?.`.
  const ping = pingResult(record);

  // Firmware can be clicked only if an update can start. Both seen times are put in the site's
  // zone, not the viewer's. The AI model is cut to what follows its last underscore, up to the
  // next dot: "maker_detect_v2.bin" becomes "v2", and a name with neither sign stays whole.
  return (
    <>
      <LabeledValue
        title="MAC Address"
        value={hasMultipleMacs ? record.macAddresses : record.macAddress}
        hasMultipleMacs={hasMultipleMacs}
      />
      <LabeledValue title="Manufacturer" value={record.brand} />
      <LabeledValue title="Model" value={record.model} />
      <LabeledValue title="Serial Number" value={record.serialNumber} />
      <LabeledValue title="Service Tag" value={record.serviceTag} variant="nowrap" />
      <LabeledValue
        title="Firmware"
        value={record.firmware}
        onClick={canStartFirmwareUpdate(record) ? () => navigate(firmwarePage) : undefined}
      />
      <LabeledValue title="App Version" value={record.appVersions?.VelmoraPro} />
      <LabeledValue title="DHCP Enabled" value={ipTypeText(record.dhcpEnabled)} />
      <LabeledValue title="LAN IP" value={record.lanAddress} />
      <LabeledValue title="WAN IP" value={record.ipAddress} />
      <LabeledValue title="Subnet Mask" value={record.subnetMask} />
      <LabeledValue title="Connection State" value={record.connectionState} />
      <LabeledValue title="Device Gateway" value={record.defaultGateway} />
      <LabeledValue title="Device Type" value={record.type} />
      <LabeledValue title="DNS Server 1" value={record.dnsServers?.[0]} />
      <LabeledValue title="DNS Server 2" value={record.dnsServers?.[1]} />
      <LabeledValue title="First Seen" value={seenTimeText(record.firstSeenTime, siteZone)} />
      <LabeledValue title="Last Seen" value={seenTimeText(record.lastSeenTime as string | undefined, siteZone)} />
      <LabeledValue title="Local Input" value={record.dorvikLocalInputs} />
      <LabeledValue title="Channels" value={record.dorvikChannels} />
      <LabeledValue title="Sub Channels" value={record.dorvikSubChannels} />
      <LabeledValue title="Ping Response Time" value={ping?.text} error={ping?.hasFailed} />
      <LabeledValue title="Ping Last Occurrence" value={ageText(record.pingLastOccurrence)} />
      <LabeledValue title="Power State" value={record.power?.powerState} />
      {showsBridgeDetails && <LabeledValue title="Driver Version" value={record.driverVersion} />}
      {showsBridgeDetails && <LabeledValue title="App Version" value={record.appVersion} />}
      <LabeledValue title="AI Model" value={record.aiModel?.split("_").at(-1)?.split(".")[0]} />
    </>
  );
}

/**
 * The schema requires both parts, although the component copes when either is absent. Keep the
 * property names in step with the `Details` type, since the component reads the data by those
 * names.
 */
export default createZintraComponent({
  name: "DeviceDetails",
  component: DeviceDetails,
  type: ZintraComponentKind.VELMORA,
  schema: {
    type: "object",
    required: ["deviceDetails", "highlight"],
    properties: {
      deviceDetails: {
        type: "object",
        title: "deviceDetails",
        description: "The details of the device",
        additionalProperties: {
          type: ["string", "number", "boolean"],
          title: "[key/value]",
          description: "The key/value pair of the device details",
        },
      },
      highlight: {
        type: "object",
        title: "highlight",
        description: "The details to highlight",
        additionalProperties: {
          type: "object",
          required: ["label", "value"],
          properties: {
            label: { type: "string", description: "The label to highlight" },
            value: { type: "string", description: "The value to highlight" },
          },
        },
      },
    },
  },
});
