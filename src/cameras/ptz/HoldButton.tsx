import Button, { type ButtonProps } from "@mui/material/Button";
import { useEffect, useRef } from "react";

/** `started` and `stop` settle when the camera has answered, and never reject. */
export type Movement = { started: Promise<unknown>; stop(): Promise<unknown> };

type Props = ButtonProps & {
  onHold: () => Movement;
};

const HOLDING_KEYS = [" ", "Enter"];

/** Held by mouse, finger or key. However the hold ends, even by leaving the page, it is stopped once. */
export function HoldButton({ onHold, disabled, ...button }: Props) {
  const held = useRef<Movement>(undefined);

  function press() {
    held.current ??= onHold();
  }

  async function release() {
    const movement = held.current;
    if (!movement) return;
    held.current = undefined;
    const stopped = movement.stop();
    // On a slow line the stop of a short tap can overtake its start, after which the camera would run to its end.
    const hasOvertaken = await Promise.race([movement.started.then(() => false), stopped.then(() => true)]);
    if (!hasOvertaken) return;
    await movement.started;
    if (!held.current) movement.stop();
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: a button that is disabled while held never hears of its release
  useEffect(() => () => void release(), [disabled]);

  return (
    <Button
      variant="text"
      {...button}
      disabled={disabled}
      style={{ touchAction: "none" }}
      onPointerDown={(event) => {
        if (event.button !== 0) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        press();
      }}
      onPointerUp={release}
      onPointerCancel={release}
      onKeyDown={(event) => HOLDING_KEYS.includes(event.key) && press()}
      onKeyUp={(event) => HOLDING_KEYS.includes(event.key) && release()}
      onBlur={release}
      // A long touch would open the menu, and end the hold.
      onContextMenu={(event) => event.preventDefault()}
    />
  );
}
