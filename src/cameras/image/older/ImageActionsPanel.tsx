/*
 * Draws the buttons that act on the camera itself or on how its picture is turned. Held buttons
 * start a movement through act and carry a way to send "Stop", while the rotate and mirror buttons
 * hand update a change of one field. The support flags in settings decide what is shown and what
 * can be pressed. The panel keeps no state of its own, so a new rotation or mirror state appears
 * only when settings comes back changed.
 */
import AddIcon from "@mui/icons-material/Add";
import KeyboardArrowUpIcon from "@mui/icons-material/KeyboardArrowUp";
import RemoveIcon from "@mui/icons-material/Remove";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { HoldButton, type Movement } from "../../ptz/HoldButton";
import type { PtzZoomFocusAction } from "../../ptz/ptzCommands.slice";
import type { ImageSettings } from "../ImageSettings";
import { imageOptions } from "../imageOptions";

export type CameraImageAction = "Left" | "Right" | "Up" | "Down" | "OneKeyFocus" | PtzZoomFocusAction;

type Props = {
  settings: ImageSettings;
  update(change: ImageSettings): void;
  /** Settles when the camera has answered. */
  act(action: CameraImageAction): Promise<unknown>;
  isRestoring: boolean;
  onRestore(): void;
};

/**
 * Each gridArea is row / column in a three by three grid, so the four arrows form a cross with
 * empty corners and an empty middle. One upward icon serves them all: degrees turns it clockwise,
 * so 90 points right and -90 points left.
 */
const PAD = [
  { action: "Left", degrees: -90, gridArea: "2 / 1" },
  { action: "Up", degrees: 0, gridArea: "1 / 2" },
  { action: "Down", degrees: 180, gridArea: "3 / 2" },
  { action: "Right", degrees: 90, gridArea: "2 / 3" },
] as const;

const square = { minWidth: 48, height: 48 };

/**
 * Steps to the option after the current one and wraps at the end: in a list of four, index 3 gives
 * 4 % 4 = 0. A missing or unknown rotation has index -1, which becomes 0, so the first press then
 * picks the first option.
 */
function nextRotation(rotation?: string) {
  const cycle = imageOptions.rotation.map(({ value }) => value);
  return cycle[(cycle.indexOf(String(rotation)) + 1) % cycle.length];
}

export function ImageActionsPanel({ settings, update, act, isRestoring, onRestore }: Props) {
  const { panTiltSupported, zoomSupported, focusSupported, rotationSupported } = settings;

  // Calling this sends the command at once, so callers wrap it in an arrow function and call it
  // only when a hold begins. "Stop" goes through the same act and therefore to the same endpoint
  // as the movement it ends.
  const hold = (action: CameraImageAction) => ({ started: act(action), stop: () => act("Stop") });

  // One supported movement is enough to show the pad and both steppers; those the camera lacks are
  // disabled, not hidden. A camera with zoom alone shows a dead pad, a live zoom stepper and a
  // dead focus stepper. One-key focus is offered only where focus exists without pan and tilt.
  return (
    <>
      {(panTiltSupported || zoomSupported || focusSupported) && (
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "space-evenly", gap: 2 }}>
          <Box sx={{ display: "grid", gridTemplate: "repeat(3, 48px) / repeat(3, 48px)" }}>
            {PAD.map(({ action, degrees, gridArea }) => (
              <HoldButton
                key={action}
                aria-label={action}
                disabled={!panTiltSupported}
                onHold={() => hold(action)}
                sx={{ ...square, gridArea }}
              >
                <KeyboardArrowUpIcon sx={{ rotate: `${degrees}deg` }} />
              </HoldButton>
            ))}
          </Box>
          <Stack spacing={1}>
            <ImageActionStepper name="zoom" minus="ZoomOut" plus="ZoomIn" disabled={!zoomSupported} hold={hold} />
            <ImageActionStepper name="focus" minus="Far" plus="Near" disabled={!focusSupported} hold={hold} />
          </Stack>
        </Stack>
      )}
      <Box sx={{ display: "grid", gridTemplateColumns: "1fr 1fr", gap: 2 }}>
        {rotationSupported && <Button onClick={() => update({ rotation: nextRotation(settings.rotation) })}>Rotate Image</Button>}
        <Button onClick={() => update({ mirror: !settings.mirror })}>Mirror Image</Button>
        {focusSupported && !panTiltSupported && <Button onClick={() => act("OneKeyFocus")}>One-Key Focus</Button>}
        <Button color="error" loading={isRestoring} onClick={onRestore}>
          Restore Default
        </Button>
      </Box>
    </>
  );
}

type StepperProps = {
  name: string;
  minus: CameraImageAction;
  plus: CameraImageAction;
  disabled: boolean;
  hold(action: CameraImageAction): Movement;
};

/**
 * Both steppers label their buttons "reduce" and "increase", so the group's label is what tells
 * zoom from focus for a screen reader.
 */
function ImageActionStepper({ name, minus, plus, disabled, hold }: StepperProps) {
  return (
    <Stack direction="row" role="group" aria-label={name} sx={{ alignItems: "center" }}>
      <HoldButton aria-label="reduce" disabled={disabled} onHold={() => hold(minus)} sx={square}>
        <RemoveIcon />
      </HoldButton>
      <Typography variant="body2" align="center" sx={{ width: 64 }}>
        {name.toUpperCase()}
      </Typography>
      <HoldButton aria-label="increase" disabled={disabled} onHold={() => hold(plus)} sx={square}>
        <AddIcon />
      </HoldButton>
    </Stack>
  );
}
