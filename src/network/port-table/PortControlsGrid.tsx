/*
 * Draws one table of ports and ties it to a selection, bulk actions and two dialogs. The props are
 * extended into a PortTable for the column and action builders; its openIdentify and openRename
 * set the dialog state kept here, and that state mounts the matching dialog. The selection is held
 * as row ids and turned back into ports on each render.
 */
import Box from "@mui/material/Box";
import { useState } from "react";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { AvProfileConfigButton } from "../av-profiles/AvProfileConfigButton";
import type { PortControlRow } from "../ports/portRows";
import { IdentifyPortDialog } from "./IdentifyPortDialog";
import { LastSavedCaption } from "./LastSavedCaption";
import type { PortControlsGridProps, PortTable } from "./PortControlsGridProps";
import { portBulkActions } from "./portActions";
import { portColumns } from "./portColumns";
import { carriesPoe } from "./portFacts";
import { RenamePortDialog } from "./RenamePortDialog";

const TABLE_ID = "PortControlsTable";

/** The port that a dialog is open for. `close` is bound to this opening, so that a late answer closes no later one. */
function usePortDialog() {
  // The wrapper object gives each opening its own identity, even when the same port is opened
  // twice.
  const [opening, setOpening] = useState<{ port: PortControlRow }>();
  return {
    port: opening?.port,
    open: (port: PortControlRow) => setOpening({ port }),
    // If port 2 is opened while port 1's request is still running, the close of port 1 finds
    // another opening in the state and leaves it there.
    close: () => setOpening((current) => (current === opening ? undefined : current)),
  };
}

/** One group of a switch's ports: its downlinks, uplinks or WAN ports. */
export function PortControlsGrid(props: PortControlsGridProps) {
  const {
    ports,
    name,
    deviceId,
    locationId = "",
    connected = true,
    isLoading = false,
    supportsAVProfiles,
    portsPerformingAction = [],
  } = props;
  const cardToggle = useCardToggle(TABLE_ID);
  const [selectedIds, setSelectedIds] = useState<GridRowId[]>([]);
  const identify = usePortDialog();
  const rename = usePortDialog();

  // The spread comes first, so that the fields below it win. One busy port disables the actions of
  // the whole table, and PoE needs both isPoe and at least one port that carries it.
  const table: PortTable = {
    ...props,
    supportsPoe: Boolean(props.isPoe) && ports.some(carriesPoe),
    disableActions: isLoading || portsPerformingAction.length > 0,
    openIdentify: identify.open,
    openRename: rename.open,
  };
  // Ids of rows that are no longer in ports match nothing, so the bulk actions get current ports
  // only.
  const selectedPorts = ports.filter(({ id }) => selectedIds.includes(id));
  const bulkActionsProps = portBulkActions(table, selectedPorts);
  const id = `${TABLE_ID}-${name}`;

  // Checkboxes appear only if there are bulk actions to use them. The storage key joins location,
  // device and group, as in PortControlsTable-L1-D1-downlink, which keeps the groups of one device
  // apart. With AV profiles but no supportsCastline, the configuration button is limited to the
  // downlink group.
  return (
    <WidgetSurface v2 sx={dividerBorder} data-testid="port-controls-table">
      <ResponsiveDataGridV2
        autoHeight
        hideFooter
        showActionsOnCardView
        id={id}
        name={supportsAVProfiles ? `${id}-av-profiles` : id}
        storageKey={[TABLE_ID, locationId, deviceId, name].join("-")}
        title={props.title}
        rows={ports}
        columns={portColumns(table, cardToggle)}
        cardToggle={cardToggle}
        loading={isLoading || props.isFetching}
        error={!connected}
        checkboxSelection={bulkActionsProps.options.length > 0}
        rowSelectionModel={selectedIds}
        onRowSelectionModelChange={setSelectedIds}
        rowsPerformingAction={portsPerformingAction}
        actionsRight={
          (props.supportsCastline || (supportsAVProfiles && name === "downlink")) && (
            <Box sx={{ display: "flex", alignItems: "center", gap: 2 }}>
              {supportsAVProfiles && <LastSavedCaption deviceId={deviceId} />}
              <AvProfileConfigButton deviceId={deviceId} supportsAVProfiles={supportsAVProfiles} disabled={isLoading} />
            </Box>
          )
        }
        slotProps={{ toolbar: { bulkActionsProps } }}
      />
      {identify.port && <IdentifyPortDialog deviceId={deviceId} port={identify.port} onClose={identify.close} />}
      {rename.port && (
        <RenamePortDialog deviceId={deviceId} port={rename.port} portIdEnabled={props.portIdEnabled} onClose={rename.close} />
      )}
    </WidgetSurface>
  );
}
