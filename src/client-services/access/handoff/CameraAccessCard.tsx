/*
 * Switches a location's card between two views: the time left on a running camera access with a
 * button to end it, or a form asking the customer for a new one. The location header decides which
 * view shows, and the state in `useGivingUp` overrides it from the press of the button until the
 * header's surveillance changes. Ending an access goes through the handoff mutation, whose
 * invalidated tags make the header load again. Sending a request leaves the header alone, so the
 * form stays in place after it.
 */
import VideocamOutlined from "@mui/icons-material/VideocamOutlined";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useState } from "react";
import { SettingsFrame } from "~/locations/details/SettingsFrame";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { serviceNow } from "~/services/serviceClock";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { accessText, DEFAULT_ACCESS_DURATION } from "./cameraAccess";
import { areCamerasHandedOver, usePutOculinHandoffV1Mutation, useRequestCameraAccessMutation } from "./cameraAccess.slice";
import { DurationSelect } from "./DurationSelect";

export function SurveillanceAccessPage() {
  return (
    <SettingsFrame page="surveillance-access">
      <CameraAccessCard />
    </SettingsFrame>
  );
}

function CameraAccessCard() {
  const { locationId } = useLocationIds();
  const header = useGetLocationsHeaderV1Query({ locationId }, ON_OPENING);
  // `currentData` is undefined while the header of a newly chosen location loads, so the previous
  // location's access is not shown in its place.
  const surveillance = header.currentData?.surveillance;
  const { isGivenUp, giveUp } = useGivingUp(locationId, surveillance);

  function view() {
    // This check has to come first: `accessText` turns an undefined surveillance into "PERMANENT
    // ACCESS", which would show while the header is still loading.
    if (!header.currentData) return <WaitOrFailure read={header} text="The camera access could not be read." />;
    if (surveillance?.isHandoffComplete || isGivenUp) return <AccessRequest locationId={locationId} />;
    // The remaining time is measured against the header's arrival, not against the moment of
    // rendering.
    return (
      <>
        <div>
          <Typography variant="subtitle2" component="h3">
            Camera Access Duration:
          </Typography>
          <Typography>{accessText(surveillance, serviceNow(header.fulfilledTimeStamp))}</Typography>
        </div>
        <AccessFooter status="ENABLED">
          <Button variant="text" onClick={giveUp}>
            Disable Access
          </Button>
        </AccessFooter>
      </>
    );
  }

  return (
    <Card variant="outlined" sx={{ width: { md: "33.3%" }, minWidth: { md: 340 }, p: 4 }}>
      <Stack spacing={4}>
        <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
          <VideocamOutlined color="disabled" />
          <Typography variant="h5" component="h2">
            Request Surveillance Access
          </Typography>
        </Stack>
        <Typography variant="body2">
          Send your customer an email to request to access their Oculin Surveillance System and select duration.
        </Typography>
        {view()}
      </Stack>
    </Card>
  );
}

/** The access counts as given up from the press until the service refuses or the header says something new. */
function useGivingUp(locationId: string, surveillance?: LocationHeader["surveillance"]) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [handOff] = usePutOculinHandoffV1Mutation();
  // The wrapping object keeps "pressed while surveillance was undefined" apart from "not pressed";
  // the bare value would be undefined in both cases.
  const [givenUp, setGivenUp] = useState<{ surveillance: typeof surveillance }>();

  async function giveUp() {
    // Set before the request goes out, so the view changes at once. The surveillance stored here
    // is the one that later headers are compared with.
    setGivenUp({ surveillance });
    // An access runs until `handoffStartDate`, so sending the present moment ends it. `serviceNow`
    // is used because a browser clock ten minutes fast would put the end ten minutes ahead.
    const { error } = await handOff({ locationId, handoffStartDate: new Date(serviceNow()).toISOString() });
    if (!error) return enqueueSuccessSnackbar("Successfully sent request for to revoke access.");

    // Rolled back before the next read, so the card doesn't claim an ended access while that read
    // is under way.
    setGivenUp(undefined);
    // The service may have refused because the handoff was already complete. If this read fails
    // too, it counts as false and the original error is the one reported.
    if (await areCamerasHandedOver(locationId).catch(() => false)) return enqueueErrorSnackbar("Access is already revoked.");
    enqueueErrorSnackbar(failureText(error, "Unable to revoke access, please try again."));
  }

  // Compares by reference. RTK Query keeps the old object when a reload brings equal data, so an
  // unchanged header leaves the override standing. Once `isHandoffComplete` turns true the object
  // is a new one and the override lapses, but `view` stays on the request form because of the
  // header itself.
  return { isGivenUp: Boolean(givenUp) && givenUp?.surveillance === surveillance, giveUp };
}

function AccessRequest({ locationId }: { locationId: string }) {
  // The choice lives only as long as this view is mounted: after an access has come and gone, the
  // form starts again at "24h".
  const [duration, setDuration] = useState(DEFAULT_ACCESS_DURATION);
  const [requestCameraAccess] = useRequestCameraAccessMutation();
  const { run, isBusy } = useCommand();
  const request = () =>
    run({
      // Without `unwrap` a refused mutation resolves with an `error` field instead of rejecting,
      // and `run` would get no rejection to act on.
      send: () => requestCameraAccess({ locationId, duration }).unwrap(),
      success: "Successfully sent request for access.",
      failure: "Could not send request for access!",
    });

  return (
    <>
      <DurationSelect label="Access Duration" value={duration} onChange={setDuration} />
      <AccessFooter status="DISABLED">
        <Button variant="text" loading={isBusy} onClick={request}>
          Send Request
        </Button>
      </AccessFooter>
    </>
  );
}

/** The button stands at opposite ends in the two views, so that a double press on "Disable Access" sends the customer no letter. */
function AccessFooter({ status, children }: { status: "ENABLED" | "DISABLED"; children: ReactNode }) {
  const isEnabled = status === "ENABLED";
  return (
    <Stack direction={isEnabled ? "row" : "row-reverse"} sx={{ alignItems: "center", justifyContent: "space-between", gap: 2 }}>
      {children}
      <Typography variant="body2" sx={{ color: isEnabled ? "ink.success" : "ink.error", fontWeight: 500 }}>
        {`Access:\u00a0${status}`}
      </Typography>
    </Stack>
  );
}
