import { useState } from "react";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import type { PortControlRow } from "../ports/portRows";
import { IdentifyPortDialog } from "./IdentifyPortDialog";
import { LastSavedCaption } from "./LastSavedCaption";
import type { PortControlsGridProps, PortTable } from "./PortControlsGridProps";
import { portBulkActions } from "./portActions";
import { portColumns } from "./portColumns";
import { carriesPoe } from "./portFacts";
import { RenamePortDialog } from "./RenamePortDialog";

const TABLE_ID = "PortControlsTable";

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
  const [portToIdentify, openIdentify] = useState<PortControlRow>();
  const [portToRename, openRename] = useState<PortControlRow>();

  const table: PortTable = {
    ...props,
    supportsPoe: Boolean(props.isPoe) && ports.some(carriesPoe),
    disableActions: isLoading || portsPerformingAction.length > 0,
    openIdentify,
    openRename,
  };
  const selectedPorts = ports.filter(({ id }) => selectedIds.includes(id));
  const bulkActionsProps = portBulkActions(table, selectedPorts);
  const id = `${TABLE_ID}-${name}`;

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
        actionsRight={supportsAVProfiles && name === "downlink" && <LastSavedCaption deviceId={deviceId} />}
        slotProps={{ toolbar: { bulkActionsProps } }}
      />
      {portToIdentify && <IdentifyPortDialog deviceId={deviceId} port={portToIdentify} onClose={() => openIdentify(undefined)} />}
      {portToRename && (
        <RenamePortDialog
          deviceId={deviceId}
          port={portToRename}
          portIdEnabled={props.portIdEnabled}
          onClose={() => openRename(undefined)}
        />
      )}
    </WidgetSurface>
  );
}
