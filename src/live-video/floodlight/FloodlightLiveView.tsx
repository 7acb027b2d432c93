import Box from "@mui/material/Box";
import Button from "@mui/material/Button";

const fill = { position: "absolute", inset: 0, width: "100%", height: "100%", margin: "auto" } as const;
// Below the one or two lines that say what is wrong.
const reloadStyle = { position: "absolute", top: "calc(50% + 28px)", left: "50%", translate: "-50%" };

/**
 * The surface of `useFloodlightLiveFeedScripts`; `width` and `height` are in pixels. The player shows, hides and fills
 * its three elements. The canvas keeps one size of its own, since the renderer is not told of another.
 */
export function FloodlightLiveView({ width, height }: { width: string; height: string }) {
  return (
    <Box
      style={{ width: `${width}px`, height: `${height}px` }}
      sx={{ position: "relative", overflow: "hidden", bgcolor: "action.selected" }}
    >
      <canvas id="videoPreview" role="img" aria-label="Live picture" width={640} height={480} style={fill} />
      <div id="statusCanvas" role="status" style={{ ...fill, display: "grid", placeContent: "center" }} />
      <Button id="reloadStream" size="small" aria-label="Reload live picture" sx={reloadStyle} style={{ display: "none" }}>
        Reload
      </Button>
    </Box>
  );
}
