/*
 * Reads a sample bulb's connection status and power draw through a query and shows up to two
 * tiles. The query waits for `details` and caches its result by `deviceId`.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { useQuery } from "@tanstack/react-query";
import { mockBulbStatus } from "~/lighting/mockBulbs";
import { getDeviceStatusCell } from "~/ui/grid/status/statusCells";
import { DetailCard } from "./DetailCard";
import type { ConnectionPowerStatus } from "./detailCardItems";

/** The status tiles of the sample bulbs. The service knows none of them, so a fixed status is read in its place. */
export function ConnectionPowerDetailCards({ deviceId, details }: { deviceId?: string; details?: object }) {
  const { data, isLoading } = useQuery<ConnectionPowerStatus>({
    queryKey: ["connectionPowerStatus", deviceId],
    queryFn: mockBulbStatus,
    enabled: Boolean(details),
  });
  if (isLoading) return <LinearProgress aria-label="Loading" sx={{ width: "100%" }} />;
  // Another card with the same id may have filled the cache already, so `details` is tested here
  // too.
  if (!details || !data) return null;

  // Each tile stands alone: 0 watts still reads "0 W", while an empty status drops just the
  // connection tile.
  const { connectionStatus, powerConsumptionWatts } = data;
  const [, label, , icon] = getDeviceStatusCell({ status: connectionStatus ?? "" });
  return (
    <>
      {connectionStatus && <DetailCard title="Connection" value={label} iconComponent={icon} />}
      {typeof powerConsumptionWatts === "number" && <DetailCard title="Power Consumption" value={`${powerConsumptionWatts} W`} />}
    </>
  );
}
