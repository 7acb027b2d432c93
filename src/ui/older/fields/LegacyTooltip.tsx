/*
 * Picks one of two tooltip implementations by a feature flag and contains the older one. That one
 * turns pointer, touch, focus and key events on the anchor into a phase, and an effect ends the
 * phases that have a time limit. The bubble is shown while the phase isn't "closed" or while the
 * pointer or focus has entered it, so it can outlast the phase.
 */
import ClickAwayListener from "@mui/material/ClickAwayListener";
import { styled } from "@mui/material/styles";
import { type CSSProperties, type ReactElement, type ReactNode, type SyntheticEvent, useEffect, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { TooltipCompat } from "../../text/TooltipCompat";
import { useIsBelowMd } from "../../theme/useIsBelowMd";
import { Fade } from "./Fade";
import { LegacyTooltipBubble } from "./LegacyTooltipBubble";
import type { Side } from "./placeBubble";

export type LegacyTooltipProps = {
  children: ReactElement;
  content?: ReactNode;
  /**
   * The side to try first, "top" when absent; the bubble moves to another side where it doesn't
   * fit.
   */
  anchor?: Side;
  /**
   * Becomes the end of a class name: "primary", "danger" and "warning" have colours of their own,
   * and another word leaves the bubble dark gray.
   */
  background?: string;
  /** Stands in for `background`. */
  color?: string;
  /**
   * Goes to the bubble, where the computed `top` and `left` override any given here.
   */
  style?: CSSProperties;
};

// Time for the pointer to cross from the anchor to the bubble.
const LEAVE_DELAY_MS = 150;
const SHOWN_ON_SMALL_SCREENS_MS = 1000;

/**
 * `color` is taken out here so that it doesn't travel on with the other props. It counts when
 * `background` is undefined: "danger" as `color` alone gives a danger bubble, but with both set
 * `background` wins.
 */
export function LegacyTooltip({ color, background = color, ...props }: LegacyTooltipProps) {
  const [hasNewTooltips] = useSplitTreatment(FeatureFlag.newTooltips);
  const Tooltip = hasNewTooltips ? TooltipCompat : BubbleTooltip;
  return <Tooltip background={background} {...props} />;
}

// Hears the anchor's events as they bubble, so that any element can be one, and takes no room in the layout.
const AnchorListener = styled("span")({ display: "contents" });

function BubbleTooltip({ children, ...bubble }: Omit<LegacyTooltipProps, "color">) {
  const [isSmallScreen] = useIsBelowMd();
  // Null until the first opening, so an unused tooltip mounts no bubble. It is kept after closing,
  // as the fading bubble still needs its place.
  const [anchorNode, setAnchorNode] = useState<Element | null>(null);
  // "leaving" still counts as open: the bubble stays up while the pointer crosses over.
  const [phase, setPhase] = useState<"closed" | "open" | "leaving">("closed");
  // Kept apart from the phase, because the leave timer closes the phase even while the pointer
  // rests on the bubble.
  const [isOverBubble, setIsOverBubble] = useState(false);
  const isOpen = phase !== "closed";
  const isShown = isOpen || isOverBubble;

  useEffect(() => {
    // An open tooltip on a larger screen has no time limit; it waits for an event.
    if (phase === "closed" || (phase === "open" && !isSmallScreen)) return;
    const timer = setTimeout(() => setPhase("closed"), phase === "open" ? SHOWN_ON_SMALL_SCREENS_MS : LEAVE_DELAY_MS);
    // Coming back to the anchor within 150 ms changes the phase to "open", and this cancels the
    // pending close.
    return () => clearTimeout(timer);
  }, [phase, isSmallScreen]);

  function open(event: SyntheticEvent) {
    // The listening span has `display: contents` and so no box to measure; its first child stands
    // for it.
    setAnchorNode(event.currentTarget.firstElementChild);
    setPhase("open");
  }
  const close = () => setPhase("closed");
  // Without the check, a blur after Escape would turn "closed" into "leaving" and show the bubble
  // again for 150 ms.
  const leave = () => isOpen && setPhase("leaving");
  // The bubble is still mounted while it fades out, and entering it then must not bring it back.
  const enterBubble = () => isOpen && setIsOverBubble(true);
  const leaveBubble = () => setIsOverBubble(false);

  return (
    <>
      <ClickAwayListener onClickAway={close}>
        <AnchorListener
          onTouchStart={isOpen ? close : open}
          // A touch also sends pointer and focus events, which would open the tooltip again.
          onPointerOver={(event) => event.pointerType !== "touch" && open(event)}
          onPointerOut={(event) => event.pointerType !== "touch" && leave()}
          onFocus={(event) => event.target.matches(":focus-visible") && open(event)}
          onBlur={leave}
          onKeyDown={(event) => event.key === "Escape" && close()}
        >
          {children}
        </AnchorListener>
      </ClickAwayListener>
      {anchorNode && (
        <Fade in={isShown} appear unmountOnExit>
          <LegacyTooltipBubble
            {...bubble}
            domNode={anchorNode}
            in={isShown}
            onMouseOver={enterBubble}
            onFocus={enterBubble}
            onMouseOut={leaveBubble}
            onBlur={leaveBubble}
          />
        </Fade>
      )}
    </>
  );
}
