/*
 * Shows the amplifier's zones as a grid with a menu for each row, and a button that leads to the
 * zone editor. One call of useAmpUnit serves the whole page, so the model in the header, the rows,
 * the free options and the delete action come from the same reading. An amplifier without zones
 * gets a prompt to create the first one.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { AudioPage } from "../../AudioPage";
import { zoneconfigOf } from "../ampRecords";
import { type AmpUnit, useAmpUnit } from "../useAmpUnit";
import { useZoneActions } from "./zoneActions";
import { toZoneSummaryRows, type ZoneSummaryRow } from "./zoneSummary";

const columnsConfigZone: GridColumn<ZoneSummaryRow & { actions: GridAction[] }>[] = [
  { field: "zone", headerName: "Zone", width: 70, isKey: true, isImportant: true },
  { field: "zoneConfiguration", headerName: "Zone Configuration", minWidth: 150, flex: 1, wraps: true, isTitle: true },
  { field: "subwooferType", headerName: "SubwooferType", width: 150, isImportant: true },
  { field: "bridgedSpeakers", headerName: "Bridged Speakers", width: 150 },
  { field: "bridgedSubwoofer", headerName: "Bridged Subwoofer", width: 150 },
  { field: "channelsUsed", headerName: "Channels Used", width: 150, isImportant: true },
  { field: "subOut", headerName: "Sub Out", width: 70, wraps: true },
  { field: "actions", type: "actions", width: 50, getActions: ({ row }) => row.actions },
];

export function ZoneConfigurationPage() {
  const unit = useAmpUnit();
  return (
    <AudioPage page="zone-configuration" title="Zone Configuration" description={unit.unitData?.status?.model}>
      <Zones unit={unit} />
    </AudioPage>
  );
}

/**
 * While the unit is unread, unitData is undefined and the grid appears in its loading state. The
 * prompt thus waits until the zone list is known to be empty.
 */
function Zones({ unit }: { unit: AmpUnit }) {
  const { read, unitData, stillAvailableZones } = unit;
  // Without an id this path opens the editor for a new zone. The row menus append an audioRxId to
  // the same path to edit an existing one.
  const editor = `${useDeviceMatch().url}/amp-zone`;
  const actionsAt = useZoneActions(unit);

  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The zones could not be read." />;
  if (unitData && zoneconfigOf(unitData).length === 0) {
    return (
      <EmptyZonesPrompt
        infoMsg="You currently have no zones configured. Add a Zone to get started."
        link={editor}
        linkMsg="add zone"
        icon={<AddIcon fontSize="large" />}
      />
    );
  }

  // One enabled option is enough to allow another zone.
  const hasRoom = stillAvailableZones.some(({ disabled }) => disabled === false);
  // Rows count zones from 1 and the actions count positions from 0, hence row.id - 1: the row of
  // zone 3 gets the menu of position 2. The row's own index would not do, since a type without a
  // known configuration yields no row but still uses up its number.
  return (
    <Stack data-testid="zone-data-grid" sx={{ gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="h4">Zones</Typography>
        <Button component={Link} to={editor} variant="contained" startIcon={<AddIcon />} disabled={!hasRoom}>
          Create Zone
        </Button>
      </Stack>
      <ResponsiveDataGrid
        id="amp-zone-configuration"
        name="amp-zone-configuration"
        label="Zones"
        noTitle
        toolbar
        autoHeight
        hideFooterRowCount
        hideMobileSearch
        pinActionsColumn
        loading={!unitData || unit.isDeleting}
        columns={columnsConfigZone}
        rows={toZoneSummaryRows(unit.zoneList).map((row) => ({ ...row, actions: actionsAt(row.id - 1) }))}
      />
    </Stack>
  );
}

/**
 * stopPropagation keeps the click from handlers further up, and the link still navigates because
 * the default is not prevented.
 */
function EmptyZonesPrompt({ infoMsg, link, linkMsg, icon }: { infoMsg: string; link: string; linkMsg: string; icon: ReactNode }) {
  return (
    <Stack sx={{ alignItems: "center", gap: 4, py: 6, textAlign: "center" }}>
      <Typography variant="h4">{infoMsg}</Typography>
      <Button
        component={Link}
        to={link}
        variant="outlined"
        size="large"
        onClick={(event) => event.stopPropagation()}
        sx={{ flexDirection: "column", gap: 1, width: 180, height: 120 }}
      >
        {icon}
        {linkMsg}
      </Button>
    </Stack>
  );
}
