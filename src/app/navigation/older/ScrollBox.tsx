/*
 * Wraps content in a scrolling column and fades in a shadow at the top or bottom edge while more
 * content lies beyond it. An effect measures the scroll position into two flags, the flags become
 * class names on an overlay, and the styles turn those classes into opacity.
 */
import { styled } from "@mui/material/styles";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { classNames } from "~/ui/theme/namedTokens";
import { mediaQueries } from "~/ui/theme/ThemeTokens";

/**
 * The direction is the side towards which the shadow fades out, so the one at the top edge is made
 * with "bottom". It starts transparent and a class on the overlay raises its opacity.
 */
const shadow = (direction: string) => ({
  content: '""',
  position: "absolute" as const,
  insetInline: 0,
  height: 12,
  background: `linear-gradient(to ${direction}, rgba(0, 0, 0, 0.45), transparent)`,
  opacity: 0,
  transition: "opacity 0.3s",
});

/**
 * The overlay lies above the content, so it must let pointer events through, or nothing beneath it
 * could be clicked or scrolled.
 */
const Wrapper = styled("div")({
  position: "relative",
  display: "flex",
  flexDirection: "column",
  height: "100%",
  overflow: "hidden",
  "& > .curtain": {
    position: "absolute",
    inset: 0,
    zIndex: 1,
    pointerEvents: "none",
    "&::before": { ...shadow("bottom"), top: 0 },
    "&::after": { ...shadow("top"), bottom: 0 },
    "&.moreAbove::before, &.moreBelow::after": { opacity: 1 },
  },
  "& > .content": { height: "100%", overflowY: "auto", WebkitOverflowScrolling: "touch" },
  [mediaQueries.forPhoneOnly]: { "&:not(.mobile), &:not(.mobile) > .content": { height: "auto" } },
});

type Props = {
  children: ReactNode;
  /** Fills its place on a phone too, where it would otherwise be as tall as its content. */
  mobile?: boolean;
  /**
   * Moves the overlay's top edge down, and the upper shadow with it; the content itself stays
   * where it is.
   */
  topOffset?: string;
};

/** Shows a shadow along each edge behind which there is more. */
export function ScrollBox({ children, mobile = false, topOffset = "0" }: Props) {
  const contentRef = useRef<HTMLDivElement>(null);
  const [isAtTop, setIsAtTop] = useState(false);
  const [isAtBottom, setIsAtBottom] = useState(false);

  useEffect(() => {
    const content = contentRef.current;
    if (!content) return;
    // With 300 px of content in a 100 px box scrolled to 199.5, 0.5 px remain, which is less than
    // 1 and counts as the bottom.
    const measure = () => {
      // Also true for negative offsets, which some browsers report while the content bounces past
      // its top.
      setIsAtTop(content.scrollTop <= 0);
      // On a zoomed page the offset has a fraction, while both heights are rounded.
      setIsAtBottom(content.scrollHeight - content.clientHeight - content.scrollTop < 1);
    };
    measure();
    const sizes = new ResizeObserver(measure);
    sizes.observe(content);
    content.addEventListener("scroll", measure);
    // Both the observer and the listener hold on to the element, so they are released when the
    // component goes.
    return () => {
      sizes.disconnect();
      content.removeEventListener("scroll", measure);
    };
  }, []);

  return (
    <Wrapper className={classNames(mobile && "mobile")}>
      <div className={classNames("curtain", !isAtTop && "moreAbove", !isAtBottom && "moreBelow")} style={{ top: topOffset }} />
      <div ref={contentRef} className="content">
        {children}
      </div>
    </Wrapper>
  );
}
