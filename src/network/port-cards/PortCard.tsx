/*
 * Draws one port with its PoE switch, reset button and information link. On a wide screen the full
 * face fills the grid cell; on a phone the compact face keeps the cell, and the full one is laid
 * over the grid while the parent sets isActive. Turning off and resetting first put a question
 * into local state, and the call to the power hook waits for Confirm. Turning on goes straight to
 * the hook.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { hasPoeInformation, isPoeOn, isPowered, type PortCardProps, portLabel } from "./PortCardProps";
import { PortGlyph } from "./PortGlyph";
import {
  AgentPortDetails,
  COMPACT_GLYPH_SIZE,
  CompactFace,
  FULL_GLYPH_SIZE,
  FullFace,
  PortDetails,
  PortInformationLink,
} from "./portFaces";
import { usePortPower } from "./usePortPower";

// Without a `top` it stays at the height of its own cell, while it takes the width of the whole grid.
const overGrid = { position: "absolute", left: 0, right: 0, zIndex: 2, boxShadow: 8, bgcolor: "background.paper" };

/** One port in a `PortControls` frame. */
export function PortCard(port: PortCardProps) {
  const { number, is3PP, isActive, isUp, connected, parentHubDeviceId } = port;
  const isPhone = useIsBelow("sm");
  const power = usePortPower(port);
  // Undefined while nothing is asked. The text of the question and the action behind Confirm both
  // follow from this one value.
  const [question, setQuestion] = useState<"togglePOE" | "resetPOE">();

  const label = portLabel(port);
  // An agent's port needs both action strings and the id of its hub before it can be switched;
  // another port needs some PoE figure and must not be SFP.
  const canSwitch = is3PP
    ? Boolean(port.isPOEToggle && port.actionDiscreteOff && port.actionDiscreteOn && parentHubDeviceId)
    : hasPoeInformation(port);
  // A given onPoeReset is enough by itself, with or without PoE figures.
  const canReset = Boolean(port.onPoeReset || (is3PP ? port.actionReset && parentHubDeviceId : hasPoeInformation(port)));

  // A function because an active card on a phone draws the same state twice, at both sizes.
  const glyph = (size: number) => (
    <PortGlyph
      {...{ size, isUp, connected }}
      type={port.type}
      isPowered={isPowered(port)}
      poeDirection={port.poeDirection}
      isBusy={power.isBusy}
    />
  );
  // On a phone the compact face writes an agent port's number itself, so the details leave it out.
  const details = is3PP ? <AgentPortDetails port={port} hidesNumber={isPhone} /> : <PortDetails port={port} />;

  // Clearing the state first does no harm to the test below: question still holds the value of the
  // render in which Confirm was drawn.
  function confirm() {
    setQuestion(undefined);
    if (question === "togglePOE") power.turnOff();
    else power.reset();
  }

  // The outer div must stay unpositioned. The overlay's left and right then refer to the grid,
  // whose style is position relative, and not to this one cell.
  return (
    <div>
      {(!isPhone || isActive) && (
        <FullFace port={port} glyph={glyph(FULL_GLYPH_SIZE)} details={details} sx={isPhone ? overGrid : { height: "100%" }}>
          <Box sx={{ display: "flex", alignItems: "center", justifyContent: canSwitch || canReset ? "space-between" : "flex-end" }}>
            {canSwitch && (
              <Switch
                checked={isPoeOn(port)}
                disabled={!connected}
                onChange={(_, isOn) => (isOn ? power.turnOn() : setQuestion("togglePOE"))}
                slotProps={{ input: { "aria-label": `${label} PoE` } }}
              />
            )}
            {canReset && (
              <IconButton
                aria-label={`Reset PoE of ${label}`}
                disabled={!isUp || !connected || power.isBusy}
                onClick={() => setQuestion("resetPOE")}
              >
                <FontIcon variant="reset" />
              </IconButton>
            )}
            <PortInformationLink port={port} />
          </Box>
          {question && (
            <PortCardConfirmation
              title={question === "togglePOE" ? `Turn Off “${label}”?` : `Reset PoE “${label}”?`}
              description={question === "togglePOE" ? "Turning off networking equipment may make remote access unavailable" : ""}
              onCancel={() => setQuestion(undefined)}
              onConfirm={confirm}
            />
          )}
        </FullFace>
      )}
      {isPhone && (
        <CompactFace glyph={glyph(COMPACT_GLYPH_SIZE)} isActive={isActive} onTap={port.onMobileClick}>
          {is3PP ? number : `${number} ${label}`}
          {is3PP && details}
        </CompactFace>
      )}
    </div>
  );
}

type ConfirmationProps = { title: string; description: string; onCancel(): void; onConfirm(): void };

/**
 * The alert role lets a screen reader announce the question when it appears. The description may
 * be empty, as it is for a reset.
 */
function PortCardConfirmation({ title, description, onCancel, onConfirm }: ConfirmationProps) {
  return (
    <Box sx={{ py: 1, borderTop: 1, borderColor: "divider" }}>
      <Typography role="alert" variant="body2" sx={{ overflowWrap: "anywhere" }}>
        <strong>{title}</strong>
        <br />
        {description}
      </Typography>
      <Box sx={{ display: "flex", gap: 1, mt: 1 }}>
        <Button fullWidth variant="outlined" onClick={onCancel}>
          Cancel
        </Button>
        <Button fullWidth variant="contained" onClick={onConfirm}>
          Confirm
        </Button>
      </Box>
    </Box>
  );
}
