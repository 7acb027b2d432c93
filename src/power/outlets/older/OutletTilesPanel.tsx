/*
 * Shows a unit's outlets as tiles below a heading with the Reset All button, and sends the
 * commands of those tiles. The merged record supplies the outlets and their status, useOpenOutlet
 * holds the one open card, and useResetAll supplies the outlets that are marked busy. Each tile is
 * handed sendOutletCommand, whose promise resolves only after the status has been read again.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import ClickAwayListener from "@mui/material/ClickAwayListener";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { actionPath } from "~/services/devices/WidgetDescriptor";
import { failureKind } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { outletView, resetAllState } from "../outlet";
import { type OutletActionName, storedPowerStatus, useSendOutletCommandMutation } from "../outlets.slice";
import { useOutletControlsRecord } from "../useOutletControls";
import { OutletControlsOutlet } from "./OutletControlsOutlet";
import { useResetAll } from "./tileCommands";
import { useOpenOutlet } from "./useOpenOutlet";

const grid = { position: "relative", display: "flex", flexWrap: "wrap", gap: 2 };

export function OutletTilesPanel({ deviceId, deviceDetails, widgetData }: WidgetProps) {
  const { unit, reads } = useOutletControlsRecord(deviceId, deviceDetails);
  const { openOutlet, toggleOutlet, closeOutlet } = useOpenOutlet();
  const { resetAll, isResettingAll, busyOutlets } = useResetAll(deviceId);
  const [send] = useSendOutletCommandMutation();
  const { enqueueSuccessSnackbar } = useSnackbar();
  // Falsy until both the status list and the outlets are there; until then the wait or failure
  // notice takes the place of the tiles.
  const outlets = unit?.outletStatus && unit.outlets;

  // Rejects when the command failed, so that the tile's own command runner can word the error.
  async function sendOutletCommand(action: OutletActionName, outlet: number) {
    const address = actionPath(widgetData, action);
    // Thrown before the card closes and before any request goes out.
    if (!address) throw new Error(`The widget has no address for ${action}`);
    closeOutlet();
    try {
      // Without unwrap a failed request would resolve, and the catch below would never see it.
      await send({ action, address, body: { deviceId, outlet } }).unwrap();
    } catch (failure) {
      // The outlet may feed the very router through which the answer would have come.
      if (failureKind(failure) !== "unanswered") throw failure;
      // From here an unanswered command counts as done: the function goes on and resolves, and the
      // tile shows the state that was asked for.
      enqueueSuccessSnackbar("The command was sent.");
    }
    // Awaited so that the tile stays busy until the new status is in. A failed read is ignored,
    // since it says nothing about the command.
    await storedPowerStatus(deviceId)
      .read()
      .catch(() => {});
  }

  // A click that bubbles up to the paper closes the card too, so a tap that should open one must
  // not bubble this far.
  return (
    <ClickAwayListener onClickAway={closeOutlet}>
      <Paper sx={{ p: 3 }} onClick={closeOutlet}>
        <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2, mb: 3 }}>
          <Typography variant="h2">Outlet Controls</Typography>
          {isUnreachable((unit ?? deviceDetails).connectionState) && (
            <FontIcon variant="popup-alert" color="danger" size="x-large" aria-label="Disconnected" />
          )}
          {outlets && (
            <Button
              variant="contained"
              sx={{ ml: "auto" }}
              loading={isResettingAll}
              disabled={resetAllState(unit) !== "enabled"}
              onClick={() => resetAll(unit)}
            >
              Reset All Outlets
            </Button>
          )}
        </Stack>
        {outlets ? (
          <Box sx={grid}>
            {outlets.map((outlet, position) => (
              <OutletControlsOutlet
                key={outlet.number}
                outlet={outletView(unit, outlet, position)}
                isMarkedBusy={isResettingAll || busyOutlets.includes(outlet.number)}
                isOpen={outlet.number === openOutlet}
                onTap={() => toggleOutlet(outlet.number)}
                sendOutletCommand={sendOutletCommand}
              />
            ))}
          </Box>
        ) : (
          <WaitOrFailure read={reads} text="The outlets could not be read." />
        )}
      </Paper>
    </ClickAwayListener>
  );
}
