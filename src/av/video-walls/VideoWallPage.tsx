/*
 * Loads what the wall form starts from and shows the form once that is there. With an id in the
 * address the stored wall is read first; without one the form opens as soon as the system is
 * known. The heading and its back arrow are shown throughout, and a wait or failure notice fills
 * the form's place.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import { use } from "react";
import { useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { isV1V2System } from "../controller/castlineRecords";
import { useCastlineAddresses, useCastlineSystem } from "../controller/useCastlineSystem";
import { VideoWallForm } from "./VideoWallForm";
import { storedWall } from "./vidwall";
import { onceForEachVisit } from "./wallBezel";

/** Creates a wall, or edits the one that the address names. */
export function VideoWallPage() {
  // Without an id in the address this is "", which keeps the read disabled and lets the form open
  // with no wall.
  const { vidwall: wallId = "" } = useParams();
  const { customerData, locationData } = use(LocationContext);
  const system = useCastlineSystem();
  const controllerId = system?.castlineDeviceId ?? "";
  // Waits for the controller's id, which is "" until the system is known.
  const read = useQuery({
    ...onceForEachVisit,
    queryKey: ["vidwallSettings", controllerId, wallId],
    queryFn: storedWall(controllerId, wallId).read,
    enabled: Boolean(controllerId && wallId),
  });
  const wall = read.data;

  const { goBackOr } = useLeaveScreen();
  const addresses = useCastlineAddresses();
  const leave = () => goBackOr(addresses.system);

  // The form's key holds both ids, so moving to another wall mounts a new form instead of carrying
  // edits over. After a failed read there is an id but no wall, which leads to the notice.
  return (
    <>
      <Stack sx={{ gap: 1, pt: 2, pb: 3 }}>
        <PageTitle
          backArrow
          backClickHandler={leave}
          title="Video Wall Settings"
          description="Display a single source as a window across multiple displays. Configure the display layouts and select which receivers map to which display"
        />
        <Typography variant="body2" color="textSecondary" sx={{ pl: "44px" }}>
          {[customerData?.name, locationData?.name].filter(Boolean).join(" · ")}
        </Typography>
      </Stack>
      {system && (wall || !wallId) ? (
        <VideoWallForm
          key={`${controllerId}/${wallId}`}
          controllerId={controllerId}
          wall={wall}
          hasPresets={isV1V2System(system.version)}
          onLeave={leave}
        />
      ) : (
        <WaitOrFailure read={read} text="The video wall could not be read." wait={<LegacyProgress variant="horizontal" />} />
      )}
    </>
  );
}
