/*
 * Shows one port as a card that unfolds on a press and then, if the port allows toggling, offers a
 * PoE switch and a reset. Turning PoE on is sent at once, while turning it off or resetting first
 * sets `question`, which mounts a dialog whose confirm button calls `send`. The card keeps no PoE
 * state of its own: the switch shows what `port` says and moves when new fields arrive.
 */
import RestartAlt from "@mui/icons-material/RestartAlt";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import ButtonBase from "@mui/material/ButtonBase";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { type Fields, textOf } from "~/device-page/protocols/protocolData";
import { type ActionTarget, attemptFailed, useHubPerformAction } from "~/device-page/protocols/useHubPerformAction";
import { PortGlyph } from "../port-cards/PortGlyph";
import { PoeOffDialog, PoeResetDialog } from "./poeDialogs";

/**
 * The leading number decides: "4.5 W" counts, while "0 W" and text that starts with no number,
 * which parses to NaN, do not.
 */
const isNonZero = (figure: unknown) => Boolean(Number.parseFloat(textOf(figure)));
/**
 * One sign is enough, so a port with a PoE mode but no power figures counts as powered.
 */
const isPowered = (port: Fields) => Boolean(port.poeMode || isNonZero(port.poePower) || isNonZero(port.powerConsumption) || port.isPOEOn);

/**
 * The speed is shown for a port that is up. For one that is down it is checked just for the two
 * spellings of disabled, so a leftover "1000" reads "Not Connected".
 */
function shownSpeed({ isUp, speed }: Fields) {
  if (isUp) return textOf(speed);
  return speed === "Disable" || speed === "Disabled" ? "Disabled" : "Not Connected";
}

const iconSquare = { display: "grid", placeItems: "center", flex: "none", width: 60, height: 60, borderRadius: 2 };
const fullFace = { justifyContent: "flex-start", textAlign: "left", gap: 2 };

export function AgentPoePortCard({ port, target }: { port: Fields; target: ActionTarget }) {
  const { perform, tellFailure, isBusy, isConnected } = useHubPerformAction(target);
  const [isFull, setIsFull] = useState(false);
  // Unset means that no dialog is open. One value holds both questions, so the two dialogs cannot
  // be open together.
  const [question, setQuestion] = useState<"turn off" | "reset">();
  const label = textOf(port.name) || `Port ${textOf(port.number)}`;
  const isUp = Boolean(port.isUp);
  // Narrower than `isPowered`: a port that draws power without `isPOEOn` gets the powered glyph
  // but a switch that is off.
  const isOn = Boolean(port.isPOEOn);

  async function send(action: unknown, what: string) {
    const failure = attemptFailed(`${what} for "${label}"`);
    // Without a protocol nothing is sent, and the user is told of the failure straight away.
    if (target.protocol) await perform(action, { failure });
    else tellFailure(failure);
    // Comes after the wait, so that the dialog stays up while the action runs. After turning PoE
    // on there is no question to clear, and this changes nothing.
    setQuestion(undefined);
  }

  const dialog = { label, isBusy, onClose: () => setQuestion(undefined) };
  return (
    <Paper variant="outlined" role="group" aria-label={label} sx={{ display: "flex", flexDirection: "column", height: "100%" }}>
      <ButtonBase
        aria-expanded={isFull}
        sx={[{ flex: 1, px: 2 }, isFull ? fullFace : { flexDirection: "column", gap: 1 }]}
        onClick={() => setIsFull(!isFull)}
      >
        <Box sx={[iconSquare, isUp && isConnected && { bgcolor: "rgba(25, 118, 210, 0.16)" }]}>
          <PortGlyph
            size={48}
            type={textOf(port.type)}
            isUp={isUp}
            connected={isConnected}
            isPowered={isPowered(port)}
            poeDirection={textOf(port.poeDirection)}
            isBusy={isBusy}
          />
        </Box>
        <Box sx={{ minWidth: 0, maxWidth: "100%" }}>
          <Typography noWrap sx={{ fontWeight: "bold" }}>
            {textOf(port.number)} {label}
          </Typography>
          <Typography variant="body2">
            {isFull && "Speed: "}
            {shownSpeed(port)}
          </Typography>
          {isFull && textOf(port.rx) && <Typography variant="body2">RX: {textOf(port.rx)}</Typography>}
          {isFull && textOf(port.tx) && <Typography variant="body2">TX: {textOf(port.tx)}</Typography>}
        </Box>
      </ButtonBase>
      {isFull && Boolean(port.isPOEToggle) && (
        <PoeControlsRow
          isOn={isOn}
          canToggle={isConnected && !isBusy}
          onFlip={() => (isOn ? setQuestion("turn off") : send(port.actionDiscreteOn, "turn PoE on"))}
          onReset={() => setQuestion("reset")}
        />
      )}
      {question === "turn off" && <PoeOffDialog {...dialog} onConfirm={() => send(port.actionDiscreteOff, "turn PoE off")} />}
      {question === "reset" && <PoeResetDialog {...dialog} onConfirm={() => send(port.actionReset, "reset PoE")} />}
    </Paper>
  );
}

/**
 * The switch works in both states, but a reset needs PoE to be on. Flipping calls `onFlip` and
 * leaves `isOn` to the parent, so a cancelled question leaves the switch where it was.
 */
function PoeControlsRow({ isOn, canToggle, onFlip, onReset }: { isOn: boolean; canToggle: boolean; onFlip(): void; onReset(): void }) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", px: 2, borderTop: 1, borderColor: "divider" }}>
      <Switch checked={isOn} disabled={!canToggle} onChange={onFlip} slotProps={{ input: { role: "switch", "aria-label": "PoE" } }} />
      <Button variant="text" startIcon={<RestartAlt />} disabled={!canToggle || !isOn} onClick={onReset}>
        Reset
      </Button>
    </Stack>
  );
}
