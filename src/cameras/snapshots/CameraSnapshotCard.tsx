/*
 * Draws one snapshot, with the button, spinner, message or picture that suits its state. The state
 * and the fetching live in `useSnapshot`, and the message texts are shared with `Snapshot`.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Refresh from "@mui/icons-material/Refresh";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import { snapshotMessages } from "./Snapshot";
import { useSnapshot } from "./useSnapshot";

/**
 * There is no `base64` here, so the source always gives an address, and the card starts at
 * "initial" and fetches nothing before the button is pressed.
 */
type Props = { caption?: string; isConnected: boolean; onFetchSnapshot(): Promise<string> };

const frame = {
  position: "relative",
  display: "grid",
  placeItems: "center",
  alignContent: "center",
  minHeight: 134,
  border: 1,
  borderColor: "divider",
};
/**
 * The hover rule repeats the background, as an icon button otherwise changes it under the pointer.
 * It applies over a picture only; after a failure the button sits below the message.
 */
const overPicture = { position: "absolute", right: 8, bottom: 8, "&, &:hover": { bgcolor: "background.paper" } };

export function CameraSnapshotCard({ caption, ...source }: Props) {
  const { state, address, fetchSnapshot, onLoad, onError } = useSnapshot(source);
  // The image is mounted, hidden, as soon as there is an address. Its load event is what turns
  // "loading" into "image", so mounting it only in the "image" state would leave the spinner
  // forever.
  return (
    <Box component="figure" sx={{ m: 0, width: { xs: "100%", md: "50%" } }}>
      <Box sx={frame}>
        {state === "initial" && <Button onClick={fetchSnapshot}>View Snapshot</Button>}
        {state === "loading" && <CircularProgress aria-label="Loading" />}
        {snapshotMessages[state] && <Typography sx={{ p: 2, textAlign: "center" }}>{snapshotMessages[state]}</Typography>}
        {(state === "denied" || state === "disconnected") && <InfoOutlined color="action" />}
        {address && (
          <img alt="Snapshot" src={address} hidden={state !== "image"} style={{ width: "100%" }} onLoad={onLoad} onError={onError} />
        )}
        {(state === "image" || state === "failed") && (
          <IconButton aria-label="Fetch a new snapshot" sx={[state === "image" && overPicture]} onClick={fetchSnapshot}>
            <Refresh />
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
