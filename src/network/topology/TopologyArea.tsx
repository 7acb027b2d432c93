import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import type { ReactNode, Ref } from "react";
import type { Direction } from "./topology";

const TAB_STRIP_HEIGHT = 48;

type Props = { canvasRef?: Ref<HTMLDivElement>; onLayout(direction: Direction): void; children?: ReactNode };

/** The room of one renderer on `TopologyTabsPage`, with the two layout buttons. It is white in both themes: the renderers write in black. */
export function TopologyArea({ canvasRef, onLayout, children }: Props) {
  return (
    <Box
      sx={{
        position: "relative",
        flex: "none",
        height: `calc(100vh - ${TAB_STRIP_HEIGHT}px)`,
        bgcolor: "common.white",
        typography: "body2",
      }}
    >
      {canvasRef && <div ref={canvasRef} style={{ height: "100%" }} />}
      {children}
      <Box sx={{ position: "absolute", top: 12, right: 12, zIndex: 5, display: "flex", gap: 1 }}>
        <Button variant="contained" onClick={() => onLayout("LR")}>
          horizontal layout
        </Button>
        <Button variant="contained" onClick={() => onLayout("TB")}>
          vertical layout
        </Button>
      </Box>
    </Box>
  );
}
