import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { type ReactNode, useDeferredValue } from "react";
import { Navigate, useParams } from "react-router";
import { useMoveToOwnPlace } from "~/locations/useMoveToOwnPlace";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import { PageTitle } from "~/ui/page/PageTitle";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { devicePolling } from "./record/deviceQueryOptions";
import { useDeviceFacts } from "./record/useDeviceFacts";

// As the device's page polls it, so that the two share one request.
const READ_ANEW = { refetchOnMountOrArgChange: devicePolling.refetchOnMountOrArgChange };

/** Stands around whatever acts for the route's device: it is drawn once the device's record is there, and only at the place that this names. */
export function AtDevicePlace({ children }: { children: ReactNode }) {
  const { deviceId = "" } = useParams();
  const { data: device, isLoading, isFetching, refetch } = useDeviceFacts(deviceId, READ_ANEW);
  const move = useMoveToOwnPlace(isSampleDevice(deviceId) ? undefined : device);
  // The cache may still hold the record from before a move. The read that replaces it starts with the first drawing.
  const isReadKnown = useDeferredValue(true, false);

  if (isLoading) return <LoadingScreen />;
  if (!device) {
    return (
      <Box sx={{ my: 2 }}>
        <PageTitle backArrow title="Device unavailable" description="This device could not be loaded. It may have been deleted." />
        <Button loading={isFetching} onClick={() => refetch()} sx={{ mt: 2, ml: "44px" }}>
          Reload
        </Button>
      </Box>
    );
  }
  if (!move) return children;
  return isReadKnown && !isFetching ? <Navigate {...move} /> : <LoadingScreen />;
}
