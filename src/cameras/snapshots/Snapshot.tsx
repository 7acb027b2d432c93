/*
 * Draws one still picture with its caption, or the button, spinner or message that its state calls
 * for. `useSnapshot` owns the state: a press leads to "loading", an address then mounts the image
 * hidden, and the image's load or error event settles on "image" or "failed". A missing permission
 * or connection overrides all of these.
 */
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import RefreshIcon from "@mui/icons-material/Refresh";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { blueGrey } from "@mui/material/colors";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import { type SnapshotOptions, type SnapshotState, useSnapshot } from "./useSnapshot";

/**
 * States without an entry show no text: "initial" has its button, "loading" its spinner and
 * "image" the picture.
 */
export const snapshotMessages: Partial<Record<SnapshotState, string>> = {
  denied: "You do not have permission to view snapshots. Please contact your company Velmora administrator.",
  disconnected: "Device is disconnected from Velmora",
  failed: "Snapshot failed to load",
};

/**
 * `position` anchors the refetch button to this box, and `minHeight` keeps the box open while the
 * image is hidden.
 */
const ground = {
  position: "relative",
  display: "grid",
  placeItems: "center",
  alignContent: "center",
  minHeight: 134,
  color: "common.white",
  bgcolor: blueGrey[800],
};

const refetchButton = { position: "absolute", right: 6, bottom: 6, color: "inherit", "&, &:hover": { bgcolor: "rgba(0, 0, 0, 0.5)" } };

type Props = SnapshotOptions & { caption?: string; className?: string; fullWidth?: boolean };

/** One still picture of a device, for those who may see pictures of the open location. */
export function Snapshot(props: Props) {
  const { caption, className, fullWidth } = props;
  // The props go on whole, which keeps `base64` paired with the kind of `onFetchSnapshot` that
  // belongs to it.
  const { state, address, fetchSnapshot, onLoad, onError } = useSnapshot(props);

  // Fetching again clears the address, so the old picture leaves at once and the spinner replaces
  // it. "denied" and "disconnected" offer no button, because no request would start in them.
  return (
    <Box component="figure" className={className} sx={{ m: 0, width: { xs: "100%", md: fullWidth ? "100%" : "50%" } }}>
      <Box sx={ground}>
        {state === "initial" && <Button onClick={fetchSnapshot}>View Snapshot</Button>}
        {state === "loading" && <CircularProgress aria-label="Loading" color="inherit" />}
        {snapshotMessages[state] && (
          <Typography color="inherit" sx={{ p: 2, textAlign: "center" }}>
            {snapshotMessages[state]}
          </Typography>
        )}
        {(state === "denied" || state === "disconnected") && <ErrorOutlined sx={{ mb: 2 }} />}
        {address && (
          <img alt="Snapshot" src={address} hidden={state !== "image"} style={{ width: "100%" }} onLoad={onLoad} onError={onError} />
        )}
        {(state === "image" || state === "failed") && (
          <IconButton aria-label="Fetch a new snapshot" sx={refetchButton} onClick={fetchSnapshot}>
            <RefreshIcon />
          </IconButton>
        )}
      </Box>
      {state === "image" && caption && (
        <Typography component="figcaption" variant="body2" sx={{ mt: 1 }}>
          {caption}
        </Typography>
      )}
    </Box>
  );
}
