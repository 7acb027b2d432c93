/*
 * Lays out the fisheye stream and its three windows as a two by two grid on wide screens, or as
 * one stream picked from a list on narrow ones. The focused stream is the shared state: it decides
 * the pressed frame, the highlighted badges and the window that the remote controls steer. The
 * fisheye tile hands its canvas and player up to this component, which uses the player to ask for
 * window positions. The answers do not come back here but reach the overlay through its own
 * subscription.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { type Ref, useEffect, useState } from "react";
import { PtzRemoteControls } from "~/cameras/ptz/PtzRemoteControls";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { CameraStreamPlayer } from "../player/CameraStreamPlayer";
import { RelayUrl } from "../player/RelayEnvelope";
import { LiveFeedCanvas } from "../view/LiveFeedCanvas";
import type { Dimensions } from "../view/useContainerDimensions";
import { FisheyePtzOverlay } from "./FisheyePtzOverlay";
import { FISHEYE_STREAM, FISHEYE_STREAMS, PTZ_WINDOWS, streamName, windowOfStream } from "./fisheyeStreams";
import { StreamIdentifier } from "./StreamIdentifier";

type Props = { deviceId: string; dimensions: Dimensions; parentRef: Ref<HTMLDivElement>; loading: boolean };

// An empty tile keeps its height, so that neither the controls nor the page's scroll bar jump during a resize.
const tileStyle = { position: "relative", width: { xs: "100%", md: "50%" }, aspectRatio: "4 / 3", overflow: "hidden" };

/**
 * The frame covers the whole tile and lies above the picture, so a click anywhere on the tile
 * reaches it. The thick border follows `aria-pressed`, which keeps the look and the announced
 * state the same.
 */
const focusFrameStyle = {
  position: "absolute",
  inset: 0,
  zIndex: 1,
  border: "1px solid",
  borderColor: "background.default",
  "&[aria-pressed=true]": { borderWidth: 3, borderColor: "primary.main" },
  "&.Mui-focusVisible": { outline: "2px dashed white", outlineOffset: -6 },
};

/**
 * Without a player nothing is sent.
 */
function askPosition(player: CameraStreamPlayer | null, ptzId: number | undefined) {
  player?.sendRequest({ url: RelayUrl.windowPosition, data: { ptzId } });
}

export function FisheyeStreamLayout({ deviceId, dimensions, parentRef, loading }: Props) {
  const isWide = !useIsBelow("md");
  const [wasWide, setWasWide] = useState(isWide);
  const [chosenStream, setChosenStream] = useState(FISHEYE_STREAM);
  const [focusedStream, setFocusedStream] = useState<number>();
  const [fisheyeCanvas, setFisheyeCanvas] = useState<HTMLCanvasElement | null>(null);
  const [player, setPlayer] = useState<CameraStreamPlayer | null>(null);

  // Adjusts state while rendering, so React renders again before it shows tiles for the wrong
  // width. Updating `wasWide` makes the condition false on that second pass; without it the
  // rendering would loop. Narrowing returns to the fisheye stream but keeps the focus: with stream
  // 9 focused, the controls still steer window 2.
  if (isWide !== wasWide) {
    setWasWide(isWide);
    setChosenStream(FISHEYE_STREAM);
    if (isWide) setFocusedStream(undefined);
  }

  // Asks for each window's position once both canvas and player are there, and again when either
  // is replaced. React runs a child's effects before its parent's, so the overlay has subscribed
  // to a new player before these requests go out.
  useEffect(() => {
    if (fisheyeCanvas) for (const ptzId of PTZ_WINDOWS) askPosition(player, ptzId);
  }, [fisheyeCanvas, player]);

  // A narrow screen has one tile, so choosing a stream also focuses it: stream 9 hands the
  // controls window 2, while the fisheye stream leaves them disabled.
  function showAlone(stream: number) {
    setChosenStream(stream);
    setFocusedStream(stream);
  }

  const streams = isWide ? FISHEYE_STREAMS : [chosenStream];
  // Four tiles at half width wrap into two rows, so a container of 1280 by 960 gives each 640 by
  // 480.
  const tileSize = isWide ? { width: dimensions.width / 2, height: dimensions.height / 2 } : dimensions;
  // Undefined for the fisheye stream as well as for no focus, because it is not among the window
  // streams; both cases disable the controls.
  const focusedWindow = windowOfStream(focusedStream);

  return (
    <Stack spacing={4} data-testid="four-live-stream-layout">
      {!isWide && (
        <TextField
          select
          label="Stream"
          data-testid="stream-dropdown"
          value={chosenStream}
          onChange={(event) => showAlone(Number(event.target.value))}
        >
          {FISHEYE_STREAMS.map((stream) => (
            <MenuItem key={stream} value={stream}>
              {streamName(stream)}
            </MenuItem>
          ))}
        </TextField>
      )}
      <Box ref={parentRef} sx={{ display: "flex", flexWrap: "wrap" }}>
        {streams.map((stream) => (
          <Box key={stream} data-testid={`stream-${stream}`} sx={tileStyle}>
            {!loading && (
              <>
                <ButtonBase
                  disableRipple
                  data-testid={`stream-focused-border-${stream}`}
                  aria-label={streamName(stream)}
                  aria-pressed={stream === focusedStream}
                  onClick={() => setFocusedStream(stream === focusedStream ? undefined : stream)}
                  sx={focusFrameStyle}
                />
                <StreamIdentifier streamIndex={stream} focusedStream={focusedStream} />
                <LiveFeedCanvas
                  data-testid={`stream-canvas-${stream}`}
                  deviceId={deviceId}
                  dimensions={tileSize}
                  isResponsive
                  showLivefeed
                  streamIndex={stream}
                  isSilent={isWide && stream !== FISHEYE_STREAM}
                  {...(stream === FISHEYE_STREAM && { canvasRef: setFisheyeCanvas, playerRef: setPlayer })}
                />
                <FisheyePtzOverlay streamIndex={stream} player={player} dimensions={tileSize} focusedStream={focusedStream} />
              </>
            )}
          </Box>
        ))}
      </Box>
      <Box data-testid="canvas-controls">
        <PtzRemoteControls streamId={focusedWindow} disabled={!focusedWindow} onPan={() => askPosition(player, focusedWindow)} />
      </Box>
    </Stack>
  );
}
