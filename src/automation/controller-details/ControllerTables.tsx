/*
 * Lays out what was read about a controller as titled tables. The general facts come first for any
 * role, a primary controller adds its Zigbee and Z-Wave devices, and a secondary one gets a
 * pointer to the primary instead. Rows and columns are matched by name, so a column's name must
 * equal the field of the row it shows.
 */
import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { capitalize } from "~/services/format/capitalize";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Table } from "~/ui/older/table/Table";
import { Placeholder } from "~/ui/page/Placeholder";
import type { ControllerInfo } from "./controllerInfo";

/**
 * These columns have no headings, which is why the table's head is hidden where they are used.
 */
const generalColumns = [{ name: "label", width: "40%" }, { name: "value" }];

/**
 * The lower-cased label doubles as the field name, so "Room" reads room and "ID" reads id. A label
 * whose lower case is not a field of the device would need a name of its own.
 */
const zigbeeColumns = ["Status", "Signal", "ID", "Name", "Room", "Address"].map((label) => ({ name: label.toLowerCase(), label }));
/**
 * Z-Wave devices are read without a signal, so that column is left out and the other five stay in
 * the same order.
 */
const zWaveColumns = zigbeeColumns.filter(({ name }) => name !== "signal");

function generalRows(general: ControllerInfo["general"]) {
  const rows = [
    { label: "Role", value: capitalize(general.role ?? "") },
    { label: "Host Name", value: general.hostName },
    { label: "Keystead OS version", value: general.osVersion },
    { label: "Backup Status", value: general.backupStatus },
    { label: "Backup Schedule", value: general.backupSchedule },
    { label: "Last Backup Result", value: capitalize(general.lastBackupStatus ?? "") },
    { label: "Last Backup Time", value: general.lastBackupTime },
    { label: "Next Backup Scheduled", value: general.nextBackupTime },
  ];
  // A secondary controller shows just the first row, so Role has to stay at the top of the list. A
  // missing role counts as not secondary and gets all eight rows.
  return general.role === "secondary" ? rows.slice(0, 1) : rows;
}

export function ControllerTables({ info: { general, zigbeeDevices, zWaveDevices } }: { info: ControllerInfo }) {
  return (
    <>
      <TitledCard title="General">
        <Box sx={{ "& thead": { display: "none" } }}>
          <Table variant="scale" columnConfig={generalColumns} rowData={generalRows(general)} />
        </Box>
      </TitledCard>
      {general.role === "primary" && (
        <>
          <TitledCard title="Zigbee Devices">
            <Table
              id="zigbeeDevices"
              noResultsIconId="zigbeeDevices_icon"
              columnConfig={zigbeeColumns}
              rowData={zigbeeDevices.map((device) => ({ ...device, signal: <SignalGlyph signal={device.signal} /> }))}
            />
          </TitledCard>
          <TitledCard title="Z-Wave Devices">
            <Table id="zWaveDevices" noResultsIconId="zWaveDevices_icon" columnConfig={zWaveColumns} rowData={zWaveDevices} />
          </TitledCard>
        </>
      )}
      {general.role === "secondary" && <Placeholder title="Secondary Controller" description="See Primary controller for device list" />}
    </>
  );
}

function TitledCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card noPadding sx={{ mb: 3 }}>
      <CardHeader noMargin title={title} />
      {children}
    </Card>
  );
}

/**
 * Grades a signal from the top down: 3 is strong, 2 fair, 1 weak, and 0 falls through to no
 * signal. readControllerInfo turns a missing or unreadable signal into 0, so such a device ends up
 * in the last case too.
 */
function signalLook(signal: number) {
  if (signal > 2) return { glyph: "wifi", label: "Strong signal", color: "success.main" };
  if (signal === 2) return { glyph: "wifi-med", label: "Fair signal" };
  if (signal === 1) return { glyph: "wifi-low", label: "Weak signal" };
  return { glyph: "wifi-offline", label: "No signal", color: "text.disabled" };
}

/**
 * The wording goes into the label of an element with the image role, because the glyph alone tells
 * a screen reader nothing. The tests find the signals by this label as well.
 */
function SignalGlyph({ signal }: { signal: number }) {
  const { glyph, label, color } = signalLook(signal);
  return (
    <Box component="span" role="img" aria-label={label} sx={{ display: "inline-flex" }}>
      <FontIcon variant={glyph} size="x-large" sx={{ color }} />
    </Box>
  );
}
