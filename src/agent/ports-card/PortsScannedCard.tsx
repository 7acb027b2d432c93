import AutorenewIcon from "@mui/icons-material/Autorenew";
import EditIcon from "@mui/icons-material/Edit";
import SaveIcon from "@mui/icons-material/Save";
import type { ButtonProps } from "@mui/material/Button";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useId } from "react";
import { TypedConfirmationDialogCompat } from "~/device-page/controls/TypedConfirmationDialogCompat";
import type { ScannedPort } from "~/services/slices/portScanSettings.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { type AgentCardProps, ProToolsCard } from "../tools/ProToolsCard";
import { PortSettingsForm, PROTOCOL_LABELS } from "./PortSettingsForm";
import { usePortsScannedCard } from "./usePortsScannedCard";

const GRID_ID = "proToolsPortsScanned";

type Column = GridColumn<ScannedPort & { id: number }>;

const shared = { flex: 1, minWidth: 200, isImportant: true };
const tableColumns: Column[] = [
  { ...shared, field: "desc", headerName: "Description", minWidth: 150 },
  { ...shared, field: "port", headerName: "Port", isTitle: true, isKey: true },
  { ...shared, field: "protocol", headerName: "Protocol", valueGetter: (_, { protocol }) => PROTOCOL_LABELS[protocol] ?? protocol },
];
const cardColumns = tableColumns.map(
  (column): Column => (column.isTitle ? { ...column, renderCell: ({ row }) => `Port: ${row.port}` } : column),
);

function ResetPortsButton(props: ButtonProps) {
  return (
    <Button id="reset-ports-button" variant="outlined" color="error" startIcon={<AutorenewIcon />} {...props}>
      RESET TO DEFAULT
    </Button>
  );
}

export function PortsScannedCard({ agent }: AgentCardProps) {
  const card = usePortsScannedCard(agent);
  const cardToggle = useCardToggle(GRID_ID);
  const isPhone = useIsBelow("sm");
  const formId = useId();

  const controls = (
    <>
      {card.showsReset && (
        <ResetPortsButton loading={card.isSaving || card.defaults.isLoading} disabled={!card.canReset} onClick={card.openReset} />
      )}
      {card.isEditing && (
        <>
          <Button variant="outlined" onClick={card.cancelEdit}>
            CANCEL
          </Button>
          <Button type="submit" form={formId} variant="contained" startIcon={<SaveIcon />} disabled={!card.canSave}>
            SAVE PORTS
          </Button>
        </>
      )}
      {!card.isEditing && (
        <Button variant="outlined" startIcon={<EditIcon />} disabled={!card.canEdit} loading={card.isOpeningEdit} onClick={card.edit}>
          EDIT PORTS
        </Button>
      )}
    </>
  );

  const list = card.current.currentData ? (
    <ResponsiveDataGrid
      name={GRID_ID}
      rows={card.rows}
      columns={cardToggle.isCardView ? cardColumns : tableColumns}
      cardToggle={cardToggle}
      hideFooterRowCount
      noMobileMenu
      noStickyHeaders
    />
  ) : (
    <WaitOrFailure read={card.current} text="The scanned ports could not be read." />
  );

  return (
    <ProToolsCard
      title="Ports Scanned"
      connectionState={agent.connectionState}
      actionRight={!isPhone && controls}
      customContent={isPhone && <Stack sx={{ gap: 2 }}>{controls}</Stack>}
    >
      {card.current.currentData && <WaitOrFailure read={card.defaults} text="The default ports could not be read." wait={false} />}
      {card.isEditing ? <PortSettingsForm id={formId} form={card.form} onSave={card.save} /> : list}
      <TypedConfirmationDialogCompat
        isOpen={card.isResetOpen}
        title="Reset to Default Port Settings"
        warningText="Performing this action could impact your internet connection and cause the device to disconnect from Velmora."
        reason="To reset to default port settings"
        confirmText="RESET PORTS"
        onCancel={card.cancelReset}
        onConfirm={card.confirmReset}
      />
    </ProToolsCard>
  );
}
