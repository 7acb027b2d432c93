import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Typography from "@mui/material/Typography";
import { type DOMAttributes, type MouseEventHandler, type Ref, useState } from "react";
import { CountdownTimer } from "./CountdownTimer";
import type { Dimensions } from "./useContainerDimensions";
import { type LiveFeedOptions, useLiveFeed } from "./useLiveFeed";

type PointerHandler = "onMouseDown" | "onMouseMove" | "onMouseUp" | "onTouchStart" | "onTouchMove" | "onTouchEnd";

export type LiveFeedCanvasProps = LiveFeedOptions &
  Pick<DOMAttributes<HTMLCanvasElement>, PointerHandler> & {
    /** The view takes `dimensions`; else it is 400 by 300 pixels. */
    isResponsive?: boolean;
    /** Always the size of the drawing canvas. */
    dimensions?: Dimensions;
    /** In place of the 300 pixels of a view that is not responsive; it stays 4:3. */
    height?: number;
    /** Gets the transparent canvas on which a page draws its zones. */
    canvasRef?: Ref<HTMLCanvasElement>;
    isPointerEventEnabled?: boolean;
    /** A JPEG picture in base64. */
    image?: string;
    imageRef?: Ref<HTMLImageElement>;
    createDots?: MouseEventHandler<HTMLCanvasElement>;
    snapshotIsLoading?: boolean;
    displayCountdown?: boolean;
    /** The countdown starts over when this changes. */
    countdownKey?: number;
    caption?: string;
    "data-testid"?: string;
  };

const COUNTDOWN_SECONDS = 180;

const fill = { position: "absolute", top: 0, left: 0, width: "100%", height: "100%" } as const;

const noticeStyle = {
  ...fill,
  display: "grid",
  placeContent: "center",
  boxSizing: "border-box",
  p: 3,
  textAlign: "center",
  textTransform: "uppercase",
  letterSpacing: "0.2em",
  color: "common.white",
  bgcolor: "rgb(0 0 0 / 60%)",
};

/** In the upper half, however many lines it takes. The button stands in the lower. */
const aboveReload = {
  display: "flex",
  flexDirection: "column",
  justifyContent: "flex-end",
  "&::after": { content: '""', flex: "0 0 50%" },
};

// Above the drawing canvas, and above what a page lays over the whole view.
const reloadStyle = { position: "absolute", zIndex: 2, top: "calc(50% + 12px)", left: "50%", translate: "-50%" };

/**
 * A camera's live picture or a snapshot of it, under a canvas to draw on (`cameras/drawing/`).
 *
 * Its `CameraStreamPlayer` has two workers: one for the socket, and one for `decoder/MediaDecoder`, which skips to a key unit when
 * it falls behind. `decoder/`, `picture/` and `sound/` know no camera protocol. Floodlight cameras speak RTSP over a socket and have a
 * player of their own, `floodlight/`, on the same decoder and painter. Component tests call `runVideoWorkers()`; real decoding and
 * drawing are tested in Chromium.
 */
export function LiveFeedCanvas(props: LiveFeedCanvasProps) {
  const { showLivefeed, isResponsive, dimensions, height = 300, canvasRef, isPointerEventEnabled = true, image, caption } = props;
  const [liveCanvas, setLiveCanvas] = useState<HTMLCanvasElement | null>(null);
  const { loading, message, retry } = useLiveFeed(liveCanvas, props);
  if (!props.deviceId) return null;

  const size = isResponsive && dimensions ? dimensions : { width: Math.round((height * 4) / 3), height };
  const isLoading = loading || props.snapshotIsLoading;
  const { onMouseDown, onMouseMove, onMouseUp, onTouchStart, onTouchMove, onTouchEnd } = props;

  return (
    <Box
      component="figure"
      id="main-box-canvas-feed"
      data-testid={props["data-testid"]}
      // A page that gives dimensions draws in those pixels, so the picture must not shrink under its drawing.
      style={{ width: size.width, maxWidth: dimensions ? undefined : "100%" }}
      sx={{ m: 0 }}
    >
      <Box style={{ aspectRatio: `${size.width} / ${size.height}` }} sx={{ position: "relative", bgcolor: "grey.300" }}>
        {showLivefeed ? (
          <canvas
            // The last camera's picture must not stand under the next one's name.
            key={props.deviceId}
            id="liveFeedCanvas"
            ref={setLiveCanvas}
            role="img"
            aria-label="Live picture"
            width={Math.round(size.width * devicePixelRatio)}
            height={Math.round(size.height * devicePixelRatio)}
            style={fill}
          />
        ) : (
          <>
            <img
              id="snapshotContainer"
              ref={props.imageRef}
              src={image ? `data:image/jpeg;base64,${image}` : undefined}
              alt={image ? "Snapshot" : ""}
              style={fill}
            />
            <canvas id="snapshotCanvas" ref={canvasRef} {...size} onClick={props.createDots} style={fill} />
          </>
        )}
        {(isLoading || message) && (
          <Typography component="div" variant="body2" role="status" sx={[noticeStyle, Boolean(retry) && aboveReload]}>
            {isLoading && <span>Loading...</span>}
            {message && <span>{message}</span>}
          </Typography>
        )}
        <canvas
          id="snapshot-canvas"
          ref={canvasRef}
          {...(dimensions ?? size)}
          {...{ onMouseDown, onMouseMove, onMouseUp, onTouchStart, onTouchMove, onTouchEnd }}
          style={{ ...fill, ...dimensions, pointerEvents: isPointerEventEnabled ? "auto" : "none" }}
        />
        {retry && (
          <Button size="small" aria-label="Reload live picture" onClick={retry} sx={reloadStyle}>
            Reload
          </Button>
        )}
        {props.displayCountdown && <CountdownTimer key={props.countdownKey} seconds={COUNTDOWN_SECONDS} />}
      </Box>
      {caption && (
        <Typography component="figcaption" variant="caption" sx={{ display: "block", mt: 1 }}>
          {caption}
        </Typography>
      )}
    </Box>
  );
}
