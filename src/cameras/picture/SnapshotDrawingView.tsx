/*
 * Stacks a still picture, a status notice and a drawing canvas in one box whose size the parent
 * decides. The picture, the loading flag and the reload come in as props, while the snapshot right
 * is read here and settles both the notice and whether a reload button is offered.
 */
import RefreshIcon from "@mui/icons-material/Refresh";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import type { ReactNode, Ref } from "react";
import type { CameraViewSize } from "./LiveDrawingViews";
import { useSnapshotRight } from "./useSurveillanceAccess";

export type SnapshotDrawingViewProps = {
  canvasRef?: Ref<HTMLCanvasElement>;
  dimensions: CameraViewSize;
  /** A JPEG picture in base64. */
  image?: string;
  imageRef?: Ref<HTMLImageElement>;
  snapshotIsLoading: boolean;
  snapshotReload(): void;
  /** Stands over the picture while it loads. */
  wait?: ReactNode;
};

const fill = { position: "absolute", inset: 0, width: "100%", height: "100%" } as const;
const noticeStyle = { position: "absolute", inset: 0, display: "grid", placeItems: "center", p: 4, textAlign: "center" };
const reloadStyle = { position: "absolute", right: 8, bottom: 8, boxShadow: 1, "&, &:hover": { bgcolor: "background.paper" } };

/** A still picture under a canvas to draw on. */
export function SnapshotDrawingView({
  canvasRef,
  dimensions,
  image,
  imageRef,
  snapshotIsLoading,
  snapshotReload,
  wait = <CircularProgress aria-label="Loading snapshot" />,
}: SnapshotDrawingViewProps) {
  // "unknown" does not count as denied, so the reload button is already there while the right is
  // being found out.
  const isDenied = useSnapshotRight() === "denied";

  // The order matters: a denied right wins over a running load, and the load over a missing
  // picture, so a failure is not reported while an answer may still come.
  function notice() {
    if (isDenied) return "You do not have permission to view snapshots. Please contact your company Velmora administrator.";
    if (snapshotIsLoading) return wait;
    return image ? null : "Snapshot failed to load";
  }

  // The layers are positioned absolutely and paint in document order, so the button has to follow
  // the canvas to stay clickable.
  return (
    <Box style={dimensions} sx={{ position: "relative", overflow: "hidden", bgcolor: "action.selected" }}>
      {image && <img ref={imageRef} src={`data:image/jpeg;base64,${image}`} alt="Snapshot" style={fill} />}
      <Typography component="div" role="status" sx={noticeStyle}>
        {notice()}
      </Typography>
      <canvas data-testid="canvas" ref={canvasRef} {...dimensions} style={fill} />
      {!isDenied && (
        <IconButton aria-label="Reload snapshot" color="primary" onClick={() => snapshotReload()} sx={reloadStyle}>
          <RefreshIcon />
        </IconButton>
      )}
    </Box>
  );
}
