/*
 * Draws the tiles of the newer card for sample bulbs and Solvane displays. A bulb's tiles are
 * built from the record, whereas a display's status is read by its own component.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import { isSolvaneDisplay, useSolvaneDisplayStatus } from "~/av/displays/displayAuthorization";
import { isOnline } from "~/services/devices/ConnectionState";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { isSampleBulb } from "~/services/devices/sampleBulbs";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ConnectionPowerDetailCards } from "../../cards/ConnectionPowerDetailCards";
import { DetailCard } from "../../cards/DetailCard";
import { buildDisplayDetailItems } from "../../cards/detailCardItems";

export function DeviceStatusTilesV2({ record }: { record: DeviceFacts }) {
  const { deviceId } = record;
  // A device that is offline, merely discovered or without an id gets no tiles and no status
  // request from here.
  if (!deviceId || !isOnline(record.connectionState) || record.class === DeviceSource.Discovered) return null;
  // DisplayTiles may turn out to draw nothing, which this component cannot know, so the style
  // hides the empty box and its margin.
  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", gap: 2, mt: 3, "&:empty": { display: "none" } }}>
      {isSampleBulb(deviceId) && <ConnectionPowerDetailCards deviceId={deviceId} details={record} />}
      {isSolvaneDisplay(record) && <DisplayTiles deviceId={deviceId} />}
    </Box>
  );
}

/**
 * A component of its own, so that the status is read for displays alone.
 */
function DisplayTiles({ deviceId }: { deviceId: string }) {
  const { data: status, isLoading } = useSolvaneDisplayStatus(deviceId);
  const [showsUnauthenticated] = useSplitTreatment(FeatureFlag.solvaneV4);
  if (isLoading) return <LinearProgress aria-label="Loading" sx={{ width: "100%" }} />;
  // A missing status counts as unauthenticated. With the flag on, the items are built even then.
  if (!status?.isAuthenticated && !showsUnauthenticated) return null;
  return buildDisplayDetailItems(status).map((item) => <DetailCard key={item.title} {...item} />);
}
