import ClickAwayListener from "@mui/material/ClickAwayListener";
import { styled } from "@mui/material/styles";
import { type CSSProperties, type ReactElement, type ReactNode, type SyntheticEvent, useEffect, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { TooltipCompat } from "../../text/TooltipCompat";
import { useIsBelow } from "../../theme/useIsBelow";
import { Fade } from "./Fade";
import { LegacyTooltipBubble } from "./LegacyTooltipBubble";
import type { Side } from "./placeBubble";

export type LegacyTooltipProps = {
  children: ReactElement;
  content?: ReactNode;
  anchor?: Side;
  background?: string;
  /** Stands in for `background`. */
  color?: string;
  style?: CSSProperties;
};

// Time for the pointer to cross from the anchor to the bubble.
const LEAVE_DELAY_MS = 150;
const SMALL_SCREEN_LIFETIME_MS = 1000;

export function LegacyTooltip({ color, background = color, ...props }: LegacyTooltipProps) {
  const [hasNewTooltips] = useSplitTreatment(FeatureFlag.newTooltips);
  const Tooltip = hasNewTooltips ? TooltipCompat : BubbleTooltip;
  return <Tooltip background={background} {...props} />;
}

// Hears the anchor's events as they bubble, so that any element can be one, and takes no room in the layout.
const AnchorListener = styled("span")({ display: "contents" });

function BubbleTooltip({ children, ...bubble }: Omit<LegacyTooltipProps, "color">) {
  const [anchorNode, setAnchorNode] = useState<Element | null>(null);
  const [phase, setPhase] = useState<"closed" | "open" | "leaving">("closed");
  const [isOverBubble, setIsOverBubble] = useState(false);
  const isSmallScreen = useIsBelow("md");
  const isOpen = phase !== "closed";
  const isShown = isOpen || isOverBubble;

  useEffect(() => {
    if (phase === "closed" || (phase === "open" && !isSmallScreen)) return;
    const timer = setTimeout(() => setPhase("closed"), phase === "leaving" ? LEAVE_DELAY_MS : SMALL_SCREEN_LIFETIME_MS);
    return () => clearTimeout(timer);
  }, [phase, isSmallScreen]);

  function open(event: SyntheticEvent) {
    setAnchorNode(event.currentTarget.firstElementChild);
    setPhase("open");
  }
  const close = () => setPhase("closed");
  const leave = () => isOpen && setPhase("leaving");
  const enterBubble = () => isOpen && setIsOverBubble(true);
  const leaveBubble = () => setIsOverBubble(false);

  return (
    <>
      <ClickAwayListener onClickAway={close}>
        <AnchorListener
          onMouseOver={open}
          onMouseOut={leave}
          onFocus={open}
          onBlur={leave}
          onKeyDown={(event) => event.key === "Escape" && close()}
          onTouchStart={isOpen ? close : open}
          // The mouse events that follow a touch would open it again.
          onTouchEnd={(event) => event.cancelable && event.preventDefault()}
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
