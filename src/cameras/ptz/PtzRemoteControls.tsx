/*
 * Steers a camera with buttons that act while they are held: a direction pad with a speed slider,
 * and two rows for zoom and focus. A press sends a start command and the release sends "Stop",
 * with `HoldButton` deciding when each happens. The panels only build the start and stop pair; the
 * commands go up to `pan` and `adjustLens`, which choose the endpoint and report failures. Both
 * wait for the camera's answer, and `HoldButton` relies on that to notice a stop that has
 * overtaken its start.
 */
import AddIcon from "@mui/icons-material/Add";
import ArrowUpwardIcon from "@mui/icons-material/ArrowUpward";
import RemoveIcon from "@mui/icons-material/Remove";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { BaseSlider } from "~/ui/touch/BaseSlider";
import { useCameraDeviceType } from "../useCameraDeviceType";
import { HoldButton } from "./HoldButton";
import {
  type PtzPadAction,
  type PtzZoomFocusAction,
  usePostOculinPtzV1Mutation,
  usePostOculinZoomfocusV1Mutation,
} from "./ptzCommands.slice";

type Props = {
  /**
   * False leaves out the whole pan and tilt panel, the speed slider included; zoom and focus stay.
   */
  displayArrows?: boolean;
  /** The window of a fisheye camera to steer. */
  streamId?: number | string;
  disabled?: boolean;
  /** After each command of the direction pad has been answered, for better or worse. */
  onPan?: () => void;
};

/**
 * `degrees` turns an upward arrow clockwise, so 45 points up and right and -135 down and left.
 * `gridArea` is row / column in a 3 by 3 grid whose middle cell, 2 / 2, stays empty.
 */
const PAD: { action: PtzPadAction; label: string; degrees: number; gridArea: string }[] = [
  { action: "LeftUp", label: "Up and left", degrees: -45, gridArea: "1 / 1" },
  { action: "Up", label: "Up", degrees: 0, gridArea: "1 / 2" },
  { action: "RightUp", label: "Up and right", degrees: 45, gridArea: "1 / 3" },
  { action: "Left", label: "Left", degrees: -90, gridArea: "2 / 1" },
  { action: "Right", label: "Right", degrees: 90, gridArea: "2 / 3" },
  { action: "LeftDown", label: "Down and left", degrees: -135, gridArea: "3 / 1" },
  { action: "Down", label: "Down", degrees: 180, gridArea: "3 / 2" },
  { action: "RightDown", label: "Down and right", degrees: 135, gridArea: "3 / 3" },
];

/** Moves the route's camera for as long as a button is held. */
export function PtzRemoteControls({ displayArrows = true, streamId, disabled = false, onPan }: Props) {
  const { deviceId } = useDeviceMatch().params;
  const { isPtzCamera } = useCameraDeviceType(useDeviceFacts(deviceId).data);
  const [move] = usePostOculinPtzV1Mutation();
  const [zoomOrFocus] = usePostOculinZoomfocusV1Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  // A `streamId` of 0 is left out of the command just like a missing one, while 2 is sent as
  // `ptzId` 2.
  const ptzId = streamId || undefined;

  // A mutation trigger of RTK Query resolves with `error` instead of rejecting. This keeps the
  // promises given to `HoldButton` from rejecting, which `Movement` demands.
  function tellFailure({ error }: { error?: unknown }) {
    if (error) enqueueErrorSnackbar("There was an issue with this command. Please try again.");
  }

  // "Stop" comes through here too, so one tap calls `onPan` at least twice: once for the start and
  // once for the stop.
  async function pan(action: PtzPadAction, speed: number) {
    tellFailure(await move({ deviceId, action, speed, ptzId }));
    onPan?.();
  }

  // A PTZ camera takes zoom and focus through the same endpoint as its movements, with the window
  // in `ptzId`. Other cameras use the zoom and focus endpoint, which has no `ptzId`. "Stop" takes
  // the same branch, so it reaches the endpoint that started the motor.
  async function adjustLens(action: PtzZoomFocusAction) {
    tellFailure(await (isPtzCamera ? move({ deviceId, action, ptzId }) : zoomOrFocus({ deviceId, action })));
  }

  return (
    <Box sx={{ display: "flex", flexDirection: { xs: "column", sm: "row" }, flexWrap: "wrap", gap: 4 }}>
      {displayArrows && <PtzSpeedPanel disabled={disabled} send={pan} />}
      <Stack spacing={2} sx={{ flex: 1, minWidth: 190, justifyContent: "center" }}>
        <PtzStepperRow label="Zoom distance" reduce="ZoomOut" increase="ZoomIn" disabled={disabled} send={adjustLens} />
        <PtzStepperRow label="Focus depth" reduce="Far" increase="Near" disabled={disabled} send={adjustLens} />
      </Stack>
    </Box>
  );
}

function PtzSpeedPanel({ disabled, send }: { disabled: boolean; send: (action: PtzPadAction, speed: number) => Promise<void> }) {
  const [speed, setSpeed] = useState(4);

  // `send` runs at once, so calling `hold` already starts the camera, whereas `stop` is a function
  // that sends nothing until the release. Both keep the speed of the moment of the press; a later
  // change of the slider counts from the next press.
  const hold = (action: PtzPadAction) => ({ started: send(action, speed), stop: () => send("Stop", speed) });

  return (
    <Box sx={{ alignSelf: "center" }}>
      <Box sx={{ display: "grid", gridTemplate: "repeat(3, 75px) / repeat(3, 75px)", mb: 2 }}>
        {PAD.map(({ action, label, degrees, gridArea }) => (
          <HoldButton key={action} aria-label={label} disabled={disabled} onHold={() => hold(action)} sx={{ gridArea, height: 75 }}>
            <ArrowUpwardIcon sx={{ rotate: `${degrees}deg` }} />
          </HoldButton>
        ))}
      </Box>
      <Typography variant="body2">Pan and tilt speed</Typography>
      <BaseSlider
        aria-label="adjust-pan-and-tilt"
        min={1}
        max={10}
        valueLabelDisplay="auto"
        value={speed}
        disabled={disabled}
        onChange={(_event, value) => setSpeed(value)}
      />
      <Typography variant="caption" sx={{ display: "flex", justifyContent: "space-between" }}>
        <span>1</span>
        <span>10</span>
      </Typography>
    </Box>
  );
}

/**
 * `reduce` and `increase` are the actions behind the minus and the plus button, for example "Far"
 * and "Near" for the focus.
 */
type RowProps = {
  label: string;
  reduce: PtzZoomFocusAction;
  increase: PtzZoomFocusAction;
  disabled: boolean;
  send: (action: PtzZoomFocusAction) => Promise<void>;
};

function PtzStepperRow({ label, reduce, increase, disabled, send }: RowProps) {
  // Both buttons end with the same "Stop", which names neither zoom nor focus. No speed is sent
  // for the lens.
  const hold = (action: PtzZoomFocusAction) => ({ started: send(action), stop: () => send("Stop") });

  return (
    <Stack direction="row" role="group" aria-label={label} sx={{ alignItems: "center" }}>
      <Typography variant="body2" sx={{ flex: 1 }}>
        {label}
      </Typography>
      <HoldButton data-testid="reduce-button" aria-label="reduce" disabled={disabled} onHold={() => hold(reduce)} sx={{ minWidth: 44 }}>
        <RemoveIcon />
      </HoldButton>
      <HoldButton
        data-testid="increase-button"
        aria-label="increase"
        disabled={disabled}
        onHold={() => hold(increase)}
        sx={{ minWidth: 44 }}
      >
        <AddIcon />
      </HoldButton>
    </Stack>
  );
}
