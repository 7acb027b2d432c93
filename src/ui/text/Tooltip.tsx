// biome-ignore lint/style/noRestrictedImports: this is what stands in front of it
import MuiTooltip, { type TooltipProps } from "@mui/material/Tooltip";
import { type MouseEvent, useEffect, useRef, useState } from "react";

export type { TooltipProps };

/** How long a touched button tells its name. */
const NAME_SHOWN_MS = 1500;

type Tap = { anchor: Element; isOnButton: boolean };

/**
 * A finger opens it by a tap, since a touch may be the beginning of a scroll. An explanation then stays until one touches
 * elsewhere; the name of a button, which has done its work by then, goes by itself.
 */
export function Tooltip({ open, onOpen, onClose, ...props }: TooltipProps) {
  const [isHovered, setIsHovered] = useState(false);
  const [tap, setTap] = useState<Tap>();
  const lastPointer = useRef("");

  useEffect(() => {
    if (!tap) return;
    const close = () => setTap(undefined);
    const closeFromElsewhere = ({ target }: Event) => tap.anchor.contains(target as Element) || close();
    document.addEventListener("pointerdown", closeFromElsewhere, true);
    const timer = tap.isOnButton ? setTimeout(close, NAME_SHOWN_MS) : undefined;
    return () => {
      document.removeEventListener("pointerdown", closeFromElsewhere, true);
      clearTimeout(timer);
    };
  }, [tap]);

  function touch({ currentTarget: anchor, target }: MouseEvent) {
    if (lastPointer.current !== "touch") return;
    const button = (target as Element).closest("a, button");
    setTap(tap ? undefined : { anchor, isOnButton: anchor.contains(button) });
  }

  return (
    <MuiTooltip
      onPointerDownCapture={({ pointerType }) => {
        lastPointer.current = pointerType;
      }}
      onClickCapture={touch}
      {...props}
      disableTouchListener
      open={open ?? (isHovered || Boolean(tap))}
      onOpen={(event) => {
        setIsHovered(true);
        onOpen?.(event);
      }}
      onClose={(event) => {
        setIsHovered(false);
        setTap(undefined);
        onClose?.(event);
      }}
    />
  );
}
