import Box from "@mui/material/Box";
import Popper, { type PopperPlacementType, type PopperProps } from "@mui/material/Popper";
import { type ReactNode, useState } from "react";
import { usePlatform } from "~/services/phone/platform";
import { borderRadius, elevation2 } from "../../theme/ThemeTokens";

type Props = {
  /** With "left" in its name the pop-up grows leftward from the children's right edge. */
  anchor?: "top" | "bottom" | "left" | "top-left" | "bottom-left";
  content?: ReactNode;
  isVisible?: boolean;
  isBlock?: boolean;
  /** The children's width when absent. */
  width?: number | string;
  className?: string;
  children?: ReactNode;
};

/** A pop-up that follows its children through scrolling and resizing, and flips to the other side where it doesn't fit. */
export function Popover({ anchor, content, isVisible = false, isBlock, width = "100%", className, children }: Props) {
  const [wrapper, setWrapper] = useState<HTMLElement | null>(null);
  const [isNative, { isIOS }] = usePlatform();
  // There the on-screen keyboard covers the page without making the window smaller.
  const side = anchor ?? (isNative && isIOS ? "top" : "bottom");
  const growsLeftward = side.includes("left");
  const placement: PopperPlacementType = `${side.includes("top") ? "top" : "bottom"}-${growsLeftward ? "end" : "start"}`;

  return (
    <>
      <Box ref={setWrapper} sx={{ display: isBlock ? "block" : "inline-block" }}>
        {children}
      </Box>
      {wrapper && isVisible && (
        <Popper open role="presentation" anchorEl={wrapper} placement={placement} modifiers={modifiers} sx={{ zIndex: "modal" }}>
          {(current) => (
            <Box
              className={`anchor-${current.placement.split("-")[0]}`}
              sx={{ display: "flex", justifyContent: growsLeftward ? "end" : "start" }}
            >
              <Box
                className={className}
                sx={{ ...elevation2, flexShrink: 0, width, my: "2px", borderRadius, bgcolor: "popover.background" }}
              >
                {content}
              </Box>
            </Box>
          )}
        </Popper>
      )}
    </>
  );
}

const modifiers: PopperProps["modifiers"] = [
  {
    name: "wrapperWidth",
    enabled: true,
    phase: "beforeWrite",
    requires: ["computeStyles"],
    fn: ({ state }) => {
      state.styles.popper.width = `${state.rects.reference.width}px`;
    },
    // The first placement already needs the right size.
    effect: ({ state }) => {
      state.elements.popper.style.width = `${state.elements.reference.getBoundingClientRect().width}px`;
    },
  },
];
