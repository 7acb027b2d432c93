/*
 * Draws a profile's pause button, its name with status, and its counts. Button and name both
 * derive the paused state from `isPaused`, so they agree when given the same status.
 */
import PauseCircle from "@mui/icons-material/PauseCircleOutlined";
import PlayCircle from "@mui/icons-material/PlayCircleOutlined";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import { countText } from "~/services/format/pluralize";
import { isPaused } from "./wirelessProfiles";

type ToggleProps = { id: string; status?: string; isRunningAction: boolean; disabled: boolean; onClick(): void };

export function PauseToggleButton({ id, status, isRunningAction, disabled, onClick }: ToggleProps) {
  // Used only for a profile that is not paused: a paused one keeps the play icon even while an
  // action runs, although the button is disabled then too.
  const pauseGlyph = isRunningAction ? <CircularProgress size={35} aria-label="Pausing" /> : <PauseCircle color="error" fontSize="large" />;
  return (
    <IconButton
      id={id}
      aria-label={isRunningAction ? "toggle pause action" : "toggle pause"}
      disabled={disabled || isRunningAction}
      onClick={onClick}
    >
      {isPaused(status) ? <PlayCircle color="primary" fontSize="large" /> : pauseGlyph}
    </IconButton>
  );
}

export function Profile({ name, status }: { name: string; status?: string }) {
  const paused = isPaused(status);
  const fontStyle = paused ? "italic" : undefined;
  return (
    <>
      <Typography sx={{ fontStyle, fontWeight: paused ? 400 : 700 }}>{name}</Typography>
      <Typography variant="body2" sx={{ fontStyle, color: paused ? "ink.secondary" : "ink.primary" }}>
        {paused ? "Paused" : "Active"}
      </Typography>
    </>
  );
}

/** Says nothing of a list that is not known. */
export function Count({ list, word }: { list?: unknown[]; word: "Device" | "Schedule" }) {
  // An empty list is a known answer and reads "No Devices" or "No Schedules" in muted italics, so
  // callers must pass undefined, not an empty array, while the list is still unknown.
  if (!list) return null;
  return (
    <Typography variant="body2" noWrap sx={list.length ? undefined : { color: "text.secondary", fontStyle: "italic" }}>
      {list.length ? countText(list.length, word) : `No ${word}s`}
    </Typography>
  );
}
