/*
 * Shows the networks one access point hears on a band, beside the selects for its channels. The
 * band lives in the form as radioToggle: the radio buttons write it, useWatch reads it back, and
 * it picks the rows out of the survey's data. The dialog decides nothing about the form's values;
 * it only tells its caller whether it was cancelled or saved.
 */
import WarningIcon from "@mui/icons-material/Warning";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { type AccessPointItem, nameOf } from "../access-points/AccessPointItem";
import type { AccessPointsFormValues } from "../access-points/AccessPointsFormValues";
import type { SiteSurveyEntry, SurveyBandOption } from "./surveyRules";
import { useSiteSurvey } from "./useSiteSurvey";

/**
 * Also serves as the grid's storageKey, so whatever is stored under it would not be found after a
 * change.
 */
const GRID_ID = "WFM-SiteSurvey";
/**
 * One shared array keeps the same reference between renders; a fresh literal would look like new
 * rows each time.
 */
const NO_ENTRIES: SiteSurveyEntry[] = [];
/**
 * Rows are told apart by their BSSID alone, the column marked isKey below, so it must be unique
 * within a band.
 */
const getRowId = ({ bssid }: SiteSurveyEntry) => bssid;
/**
 * Compares by the leading number, so 9 comes before 36, where text order would put "36" first.
 * Anything after the number, such as a unit, is ignored.
 */
const byNumber = (a: unknown, b: unknown) => Number.parseFloat(String(a)) - Number.parseFloat(String(b));

const radioColumns: GridColumn<SiteSurveyEntry>[] = [
  { field: "bssid", headerName: "BSSID", width: 200, isKey: true, isTitle: true },
  { field: "ssid", headerName: "SSID", width: 200, isImportant: true },
  { field: "channel", headerName: "Channel", width: 100, sortComparator: byNumber },
  { field: "utilization", headerName: "Utilization", width: 100, sortComparator: byNumber },
  { field: "signal", headerName: "Signal", width: 100, sortComparator: byNumber },
  { field: "auth_type", headerName: "Encryption", width: 100 },
  { field: "wireless_mode", headerName: "Type", width: 100 },
];

type Props = {
  open: boolean;
  /**
   * "isCancel" asks the caller to restore the settings from before; no reason keeps them as
   * edited.
   */
  close(reason?: "isCancel"): void;
  /**
   * Its selects write to the surrounding form, which is why cancelling has something to undo.
   */
  channelRow: ReactNode;
  hasPendingSettings: boolean;
  radioItem: AccessPointItem;
  radioDataGridOptions: SurveyBandOption[];
};

export function SiteSurveyDialog({ open, close, channelRow, hasPendingSettings, radioItem, radioDataGridOptions }: Props) {
  const isPhone = useIsBelow("sm");
  // With exact, only a change of this very name triggers the watch, not one of a name that merely
  // overlaps with it.
  const band = useWatch<AccessPointsFormValues, "radioToggle">({ name: "radioToggle", exact: true });
  // Called even while closed, as hooks must run in the same order on each render; open tells it
  // which case applies.
  const survey = useSiteSurvey(radioItem.deviceId, band, open);
  // Undefined for a band that has no results yet. The failure text needs that as well as a failed
  // survey, so results already there stay visible when a later refresh fails.
  const entries = survey.siteSurveyData[band];
  // Must stay below the hooks above, or their number would differ between an open and a closed
  // dialog.
  if (!open) return null;

  // Escape and a click on the backdrop count as a cancel, just like the Cancel button. Save sends
  // nothing itself, it closes without a reason. The band can't be switched while a survey is busy,
  // and the refresh button waits for the initial scan.
  return (
    <Dialog open fullWidth fullScreen={isPhone} onClose={() => close("isCancel")} slotProps={{ paper: { sx: { maxWidth: 1000 } } }}>
      <DialogTitle>Site Survey</DialogTitle>
      <DialogContent>
        <Stack spacing={2}>
          <Typography variant="h5" component="h3">
            Run Site Survey
          </Typography>
          {hasPendingSettings && (
            <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
              <WarningIcon color="warning" fontSize="small" />
              <Typography variant="body2">Changes Pending - Apply changes for the most accurate results</Typography>
            </Stack>
          )}
          <Paper variant="outlined" sx={{ p: 3 }}>
            <Typography sx={{ mb: 2, fontWeight: 500 }}>{nameOf(radioItem)}</Typography>
            {channelRow}
          </Paper>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", flexWrap: "wrap", gap: 1 }}>
            <FormField type="radio" row name="radioToggle" aria-label="Band" options={radioDataGridOptions} disabled={survey.isBusy} />
            {survey.initialScanPerformed && (
              <Button data-testid="refresh-btn" variant="outlined" size="small" loading={survey.isBusy} onClick={survey.refresh}>
                Refresh Survey
              </Button>
            )}
          </Stack>
          <Paper variant="outlined" sx={{ p: 1 }}>
            {!entries && survey.hasFailed ? (
              <Typography sx={{ p: 2, textAlign: "center" }}>This band has not been surveyed. Refresh the survey to try again.</Typography>
            ) : (
              <ResponsiveDataGrid
                v2
                noTitle
                noStickyHeaders
                id={GRID_ID}
                name={GRID_ID}
                storageKey={GRID_ID}
                label="Networks heard"
                columns={radioColumns}
                rows={entries ?? NO_ENTRIES}
                getRowId={getRowId}
                isLoading={survey.isLoading}
              />
            )}
          </Paper>
        </Stack>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => close("isCancel")}>
          Cancel
        </Button>
        <Button variant="contained" onClick={() => close()}>
          Save
        </Button>
      </DialogActions>
    </Dialog>
  );
}
