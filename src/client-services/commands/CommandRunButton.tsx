/*
 * Draws the round button that runs a command and the line of text that tells its state. Both take
 * the status already worked out by the list, so that they agree, and neither keeps state of its
 * own. The button layers a spinner or a result mark over the command's glyph, and the text names
 * the state or, for an available command, its last run.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import CircularProgress from "@mui/material/CircularProgress";
import Typography from "@mui/material/Typography";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import { FontIcon } from "~/ui/icons/FontIcon";
import { tokenOf } from "~/ui/theme/namedTokens";
import { CommandStatus, hasRunBefore, isAvailable, isDone, isRunning } from "./ClientCommand";
import { commandGlyph } from "./commandIcons";

/**
 * A running, finished or unavailable command gets a pale glyph, which in the first two cases lies
 * beneath a spinner or mark. A status of no known kind, the empty one included, gets the palest.
 */
function glyphColor(status: string) {
  if (isRunning(status) || isDone(status) || status === CommandStatus.Unavailable) return "lighter";
  return isAvailable(status) ? "primary" : "lightest";
}

/**
 * All children share one grid cell, which puts the overlay on top of the glyph without absolute
 * positions.
 */
const buttonLook = {
  display: "inline-grid",
  placeItems: "center",
  width: 56,
  height: 56,
  border: 1,
  borderColor: "divider",
  borderRadius: "50%",
  "& > *": { gridArea: "1 / 1" },
  "&.status--AVAILABLE": { borderColor: "primary.main", "&:hover, &.Mui-focusVisible": { bgcolor: "action.selected" } },
};

type Props = { name: string; status: string; icon?: string; onClick(): void };

export function CommandRunButton({ name, status, icon, onClick }: Props) {
  // True for "AVAILABLE_WITH_ERRORS" too, so a command that failed can be run again. The class
  // carries the fixed name for both, as the look depends only on whether the button works.
  const canRun = isAvailable(status);
  return (
    <ButtonBase
      aria-label={`Run ${name}`}
      className={canRun ? "status--AVAILABLE" : undefined}
      disabled={!canRun}
      onClick={onClick}
      sx={buttonLook}
    >
      <FontIcon variant={commandGlyph(icon)} size="xx-large" color={glyphColor(status)} />
      <CommandStatusOverlay status={status} />
    </ButtonBase>
  );
}

function CommandStatusOverlay({ status }: { status: string }) {
  // These states have nothing to lay over the glyph. After this line only running, finished and
  // unknown states remain.
  if (!status || isAvailable(status) || status === CommandStatus.Unavailable) return null;
  if (isRunning(status)) return <CircularProgress size={32} aria-label="Running" />;
  if (status === CommandStatus.Done) return <FontIcon variant="check-icon" size="xx-large" color="success" />;
  // Reached by "DONE_WITH_ERRORS" and also by a text that none of the checks above recognise.
  return <FontIcon variant="delete-icon" size="xx-large" color="danger" />;
}

/**
 * The two available states have no entry because their text is the last run.
 */
const statusTexts = {
  [CommandStatus.Done]: "Success",
  [CommandStatus.DoneWithErrors]: "Command failed",
  [CommandStatus.Executing]: "Working...",
  [CommandStatus.Unavailable]: "Device unavailable",
  [CommandStatus.Waiting]: "Waiting...",
};

export function CommandStatusText({ status, lastRun }: { status: string; lastRun?: string }) {
  const hasFailed = status === CommandStatus.AvailableWithErrors;
  // A last run dated 2001 stands for none, so an available command with that date shows an empty
  // line. With a recent date, "AVAILABLE_WITH_ERRORS" puts "Failed" before the elapsed time.
  const tellsLastRun = (hasFailed || status === CommandStatus.Available) && hasRunBefore(lastRun);
  return (
    <Typography variant="body2" color="textSecondary">
      {tokenOf(statusTexts, status)}
      {tellsLastRun && (
        <>
          Last run:{" "}
          {hasFailed && (
            <Box component="span" sx={{ color: "ink.error" }}>
              Failed{" "}
            </Box>
          )}
          {formatTimeSince(lastRun)} ago
        </>
      )}
    </Typography>
  );
}
