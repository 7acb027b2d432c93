import Button, { type ButtonProps } from "@mui/material/Button";
import { useEffect, useRef } from "react";

type Props = ButtonProps & {
  /** Starts the movement and answers how to stop it. */
  onHold: () => () => void;
};

const HOLDING_KEYS = [" ", "Enter"];

/** Held by mouse, finger or key. However the hold ends, even by leaving the page, it is stopped once. */
export function HoldButton({ onHold, disabled, ...button }: Props) {
  const stop = useRef<() => void>(undefined);

  function press() {
    stop.current ??= onHold();
  }

  function release() {
    stop.current?.();
    stop.current = undefined;
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: a button that is disabled while held never hears of its release
  useEffect(() => release, [disabled]);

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
