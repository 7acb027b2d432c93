/*
 * Draws the bubble into the document body and keeps it next to its anchor. A layout effect
 * measures both boxes, lets `placeBubble` choose a side and stores the result, which the fixed
 * position can use unchanged because both are in window coordinates. Scrolling and resizing repeat
 * the measurement.
 */
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { type ComponentProps, type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { classNames } from "../../theme/namedTokens";
import { borderRadius, colors, elevation2, sizes } from "../../theme/ThemeTokens";
import { placeBubble, type Side } from "./placeBubble";

type Props = Omit<ComponentProps<"div">, "content"> & {
  content?: ReactNode;
  /**
   * The element to sit next to; it is measured again on each placement.
   */
  domNode: Element;
  anchor?: Side;
  background?: string;
  /**
   * Switches the visible class and with it the bubble's pointer events, so a bubble that is fading
   * out doesn't catch the pointer. Mounting is up to the parent.
   */
  in?: boolean;
};

// The padding is the gap to the anchor, which the pointer can cross without leaving the bubble.
const Bubble = styled("div")(({ theme }) => ({
  position: "fixed",
  zIndex: theme.zIndex.tooltip,
  width: "max-content",
  maxWidth: "min(300px, 90vw)",
  padding: sizes.xxsmall,
  pointerEvents: "none",
  "&.tooltip--visible": { pointerEvents: "auto" },
  "& > *": {
    ...elevation2,
    padding: `${sizes.xsmall} ${sizes.small}`,
    borderRadius,
    background: colors.permanent.grayDarker,
    color: colors.permanent.white,
  },
  "&.tooltip--primary > *": { background: colors.brand.primary },
  "&.tooltip--danger > *": { background: colors.accent.danger },
  "&.tooltip--warning > *": { background: colors.accent.warning, color: colors.gray.darkest },
}));

export function LegacyTooltipBubble({
  content,
  domNode,
  anchor = "top",
  background = "primary",
  in: isVisible,
  style,
  ...handlers
}: Props) {
  const bubble = useRef<HTMLDivElement>(null);
  // The corner is a mere start value: the layout effect replaces it before the browser paints.
  const [position, setPosition] = useState({ top: 0, left: 0 });

  // biome-ignore lint/correctness/useExhaustiveDependencies: other content has another size
  useLayoutEffect(() => {
    function place() {
      // The ref is empty when the element isn't mounted, and then there is nothing to measure.
      if (!bubble.current) return;
      const view = { width: window.innerWidth, height: window.innerHeight };
      setPosition(placeBubble(anchor, domNode.getBoundingClientRect(), bubble.current.getBoundingClientRect(), view));
    }
    place();
    // Scroll events of inner containers don't bubble up to the window, so they are caught on the
    // way down. Removal needs the same `true`, or the listener would stay.
    window.addEventListener("scroll", place, true);
    window.addEventListener("resize", place);
    return () => {
      window.removeEventListener("scroll", place, true);
      window.removeEventListener("resize", place);
    };
  }, [domNode, anchor, content]);

  // In the body, no ancestor's `overflow` can clip the bubble. React still passes its events up
  // the component tree, but the anchor's listener is a sibling there and doesn't hear them.
  return createPortal(
    <Bubble
      ref={bubble}
      role="tooltip"
      className={classNames("tooltip", `tooltip--${background}`, isVisible && "tooltip--visible")}
      style={{ ...style, ...position }}
      {...handlers}
    >
      <Typography component="div" variant="body2">
        {content}
      </Typography>
    </Bubble>,
    document.body,
  );
}
