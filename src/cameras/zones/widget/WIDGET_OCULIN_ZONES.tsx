/*
 * Shows the camera's picture with the chosen zones drawn on it, beside three cards that list the
 * zones and switch their detection. The exported widget first settles whether a banner, a notice
 * or nothing takes their place. Past that, `useZoneCards` supplies one state for both sides: an
 * entry's `enabled` sets its button in the card and also decides whether it is drawn. The activity
 * grid goes to the still picture itself, areas and lines to a canvas laid over whichever picture
 * is shown.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useDevice } from "~/device-page/DeviceContext";
import R70Banner from "~/device-page/firmware/WIDGET_R70_BANNER";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FloodlightLiveView } from "~/live-video/floodlight/FloodlightLiveView";
import { useFloodlightLiveFeedScripts } from "~/live-video/floodlight/useFloodlightLiveFeedScripts";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { type Draw, DrawingLayer } from "../../drawing/DrawingLayer";
import { ZonePicture } from "../../drawing/DrawingPictures";
import { SurveillanceAccessNotice } from "../../picture/SurveillanceAccessNotice";
import { useSnapshotRight, useSurveillanceAccess } from "../../picture/useSurveillanceAccess";
import { needsR70FirmwareUpdate } from "../../r70Firmware";
import { useCameraDeviceType } from "../../useCameraDeviceType";
import { drawActivityGrid, drawCrossingLine, drawZonePolygon } from "../zoneDrawing";
import { useZoneCards } from "./useZoneCards";
import { ZoneListCard } from "./ZoneListCard";

/**
 * 4 to 3, like the box's `aspectRatio`. The canvas is stretched to the box, so a different ratio
 * in one of them would distort the zones.
 */
const PICTURE = { width: 400, height: 300 };
/**
 * Without `pointerEvents: "none"` the canvas would catch the clicks meant for the picture or
 * player below it.
 */
const overlayStyle = { position: "absolute", inset: 0, width: "100%", height: "100%", pointerEvents: "none" } as const;

export default function CameraZonesWidget(props: WidgetProps) {
  const [isNewerParser] = useSplitTreatment(FeatureFlag.uiDetailsParsingV2);
  const { isHandoffComplete, isDealerAccessEnabled } = useSurveillanceAccess();
  // The firmware banner goes before the handoff notice when both apply. The zones are read inside
  // `CameraZones`, so a camera stopped by one of these checks sends no zone request from here.
  if (isNewerParser && needsR70FirmwareUpdate(props.deviceDetails)) return <R70Banner {...props} />;
  if (isHandoffComplete) return <SurveillanceAccessNotice />;
  return isDealerAccessEnabled && <CameraZones deviceId={props.deviceId} />;
}

/**
 * Generic so that the entries keep their own fields, such as the `zone` and `line` that the
 * drawing needs.
 */
const shownOf = <Item extends { enabled: boolean }>({ items }: { items: Item[] }) => items.filter(({ enabled }) => enabled);

function CameraZones({ deviceId }: { deviceId: string }) {
  const { grid, activity, intrusion, lines } = useZoneCards(deviceId);
  // An activity entry's id is its level number. With no entry shown this is an empty list, which
  // hides every cell; undefined would draw them all.
  const shownLevels = shownOf(activity).map(({ id }) => id);

  const drawActivity: Draw = (context, size) => drawActivityGrid(context, size, grid, shownLevels);
  const drawAreasAndLines: Draw = (context, size) => {
    // Areas go first, so that a line crossing one is painted over it.
    for (const { zone } of shownOf(intrusion)) drawZonePolygon(context, size, zone);
    for (const { line } of shownOf(lines)) drawCrossingLine(context, size, line);
  };

  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "flex-start", gap: 3, my: 3 }}>
      <Box sx={{ position: "relative", flex: `0 1 ${PICTURE.width}px`, minWidth: 0, aspectRatio: "4 / 3", bgcolor: "action.hover" }}>
        <WidgetPicture drawActivity={drawActivity} />
        <DrawingLayer draw={drawAreasAndLines}>{(canvasRef) => <canvas ref={canvasRef} {...PICTURE} style={overlayStyle} />}</DrawingLayer>
      </Box>
      <Box sx={{ flex: "1 1 260px" }}>
        <ZoneListCard title="Activity Zones" to="activity-zones" noItemsMsg="Activity zones have not been configured." {...activity} />
      </Box>
      <Stack spacing={3} sx={{ flex: "1 1 260px" }}>
        <ZoneListCard title="Intrusion Zones" to="intrusion-zones" noItemsMsg="Intrusion zones have not been configured." {...intrusion} />
        <ZoneListCard title="Line Crossings" to="line-crossing" noItemsMsg="Line crossings have not been configured." {...lines} />
      </Stack>
    </Box>
  );
}

// The player must be there before its scripts start, so it is fitted by style and not by measuring.
const playerFit = { position: "absolute", inset: 0, "& > div": { maxWidth: "100%", maxHeight: "100%" } };

/** The floodlight's own player has no canvas for the activity zones. */
function WidgetPicture({ drawActivity }: { drawActivity: Draw }) {
  const device = useDevice();
  const { isFloodlightCamera, isWirelessFloodlightCamera } = useCameraDeviceType(device);
  const [hasLiveFeed] = useSplitTreatment(FeatureFlag.floodlightLiveFeed);
  const right = useSnapshotRight();
  // A refusal is told by the still picture's view.
  const isLive = hasLiveFeed && !isWirelessFloodlightCamera && right !== "denied";
  // Called in every render, with a flag instead of a condition around it, because it is a hook. As
  // long as the right is neither granted nor denied, the player is already on the page but its
  // scripts are held back.
  useFloodlightLiveFeedScripts(isFloodlightCamera, isLive && right === "granted", device.macAddress);

  // Wireless floodlights get the still picture too, as `isLive` is false for them whatever the
  // flag says.
  if (!isFloodlightCamera || !isLive) return <ZonePicture page="Activity" draw={drawActivity} />;
  return (
    <Box sx={playerFit}>
      <FloodlightLiveView width={String(PICTURE.width)} height={String(PICTURE.height)} />
    </Box>
  );
}
