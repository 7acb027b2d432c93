import Box from "@mui/material/Box";
import { type ReactNode, useRef } from "react";
import { useContainerDimensions } from "~/live-video/view/useContainerDimensions";
import type { CameraViewSize } from "./LiveDrawingViews";

/** On a phone held sideways the picture would fill the screen, and a finger that draws would find no place to scroll. */
const roomToScroll = { "@media (pointer: coarse)": { maxWidth: "calc(80svh * 4 / 3)" } };

/** Gives a picture view the 4:3 size that fills its place. `loading` is true while a resize is settling. */
export function PictureFrame({ children }: { children(dimensions: CameraViewSize, loading: boolean): ReactNode }) {
  const parentRef = useRef<HTMLDivElement>(null);
  const { dimensions, loading } = useContainerDimensions({ parentRef });
  return (
    <Box ref={parentRef} sx={{ aspectRatio: "4 / 3", overflow: "hidden", contain: "inline-size", ...roomToScroll }}>
      {dimensions.width > 0 && children(dimensions, loading)}
    </Box>
  );
}
