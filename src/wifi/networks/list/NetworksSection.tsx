/*
 * Draws the heading, toolbar, grid and overwrite question, all from the one object that
 * `useNetworksList` returns. The dialog's state lives in that hook: a share action in a row opens
 * it there, and a confirmation here calls the hook's share command.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useLocationIds } from "~/locations/useLocationIds";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { DISABLED_ROW_CLASS } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import type { SsidTemplate } from "../SsidTemplate";
import { NetworksToolbar } from "./NetworksToolbar";
import { SsidOverwriteDialog } from "./SsidOverwriteDialog";
import { CLOSED_OVERWRITE_DIALOG, useNetworksList } from "./useNetworksList";

const GRID_ID = "WFM-Networks";

/**
 * Only null or undefined falls back to `id`; an empty template id would be kept.
 */
const rowId = (network: SsidTemplate) => network.cloudSsidTemplateId ?? network.id;
/**
 * Only an explicit false dims a row. A network without the field counts as on, as it does in the
 * status column.
 */
const rowClass = (network: SsidTemplate) => (network.enabled === false ? DISABLED_ROW_CLASS : undefined);

export function NetworksSection() {
  const ids = useLocationIds();
  const list = useNetworksList(ids.locationId, GRID_ID);
  const { open, cloudSsidTemplateId, deviceFamily } = list.ssidOverwriteDialog;
  const closeDialog = () => list.setSsidOverwriteDialog(CLOSED_OVERWRITE_DIALOG);
  // A failure without rows leaves the grid out, so that an unread list does not look like an empty
  // one. Rows that did arrive stay visible below the failure.
  const hasFailed = list.failedControllerReads.length > 0;

  return (
    <section>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2, mb: 3 }}>
        <Typography variant="h2">Networks</Typography>
        {!(list.hasORBOnly && list.hasFactoryORB) && (
          <NetworksToolbar {...ids} {...list} orbOnly={list.hasORBOnly} disableButtons={list.isApplying} />
        )}
      </Stack>
      {hasFailed && (
        <WaitOrFailure read={list.failedControllerReads} text="The networks of the Skylane Networks controller could not be read." />
      )}
      {(!hasFailed || list.mergedSsidItems.length > 0) && (
        <ResponsiveDataGrid
          id={GRID_ID}
          name={GRID_ID}
          storageKey={`${GRID_ID}-${ids.locationId}`}
          label="Networks"
          columns={list.columnConfig}
          rows={list.mergedSsidItems}
          getRowId={rowId}
          getRowClassName={rowClass}
          cardToggle={list.cardToggle}
          isLoading={list.isLoading}
          loading={list.isFetching}
          showMobileMenu={false}
          hideFooterRowCount
          toolbar
          v2
        />
      )}
      {open && (
        <SsidOverwriteDialog
          open
          cloudSsidTemplateId={cloudSsidTemplateId}
          onClose={closeDialog}
          onSubmit={() => {
            // The two values come from this render, so closing the dialog afterwards does not
            // clear them for the request. The dialog does not wait for the outcome.
            list.handleShareSSIDwithKT({ deviceFamily, templateId: cloudSsidTemplateId });
            closeDialog();
          }}
        />
      )}
    </section>
  );
}
