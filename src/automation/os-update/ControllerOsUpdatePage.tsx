/*
 * Shows which devices of an automation system can be updated and starts the update after a
 * confirmation. `useUpdateRows` reads the rows and finds the primary controller, `planUpdate`
 * turns them into a plan, and the plan decides on banners, panel and grid. A page opened for a
 * system whose primary is elsewhere moves on to that controller's page. Continue opens a dialog,
 * and the dialog's `begin` sends the start. The hooks all stand before the early returns, as React
 * needs the same hooks in the same order on each render.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { useEffect, useState } from "react";
import { Navigate } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useSiteZone } from "~/locations/useSiteZone";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { deviceAddress } from "~/services/session/addresses";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { RegisterControllerAlert } from "../controller/RegisterControllerAlert";
import { LinkYourAccountAlert } from "../partner-link/LinkYourAccountAlert";
import { LinkAccountReason } from "../partner-link/useDealerVerification";
import { isUpdatingOs } from "../project/projectStatus";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { OsVersionPanel } from "./OsVersionPanel";
import { StartUpdateDialog } from "./StartUpdateDialog";
import { UpdateDevicesGrid } from "./UpdateDevicesGrid";
import { planUpdate, type UpdatePlan } from "./updateRules";
import { useStartUpdate } from "./useStartUpdate";
import { useUpdateRows } from "./useUpdateRows";

/** Updates a whole automation system, which only its primary controller can start. */
export function ControllerOsUpdatePage() {
  const { url, params } = useDeviceMatch();
  const { locationId = "", deviceId } = params;
  const device = useDevice();
  // Taken from the device's live state, it is used three times: for reading the rows, for
  // disabling Continue, and as a last check in `begin`.
  const isUpdating = isUpdatingOs(device);
  const { goBackOr } = useLeaveScreen();
  const { primaryId, belongsElsewhere, rows, error, isLoading, reload } = useUpdateRows(locationId, deviceId, isUpdating);
  const { dealerNotVerified } = useAutomationControllers({ locationId, projectType: device.type });
  const plan = planUpdate(rows, deviceId, primaryId, useSiteZone());
  const { startUpdate, isStarting } = useStartUpdate(plan);
  const [isConfirming, setIsConfirming] = useState(false);

  // Comes before the loading and error checks, so the user is sent on as soon as the primary is
  // known, without waiting for rows that this page won't show. The route's other parameters are
  // kept and only the device id is replaced.
  if (primaryId && belongsElsewhere) return <ToPrimary address={deviceAddress({ ...params, deviceId: primaryId }, "update-keystead")} />;
  if (isLoading) return <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto", my: 8 }} />;
  // Without rows there is nothing to plan for, so the page offers only a reload. An empty `error`
  // means that the read gave no reason of its own, and general advice takes its place. If there
  // are rows as well as an error, the page goes on, shows the error as a banner and leaves out the
  // grid.
  if (!rows.length) {
    const reason = error || "Check that your location is set up correctly, and your controller is connected and registered.";
    return (
      <Stack sx={{ py: 3 }}>
        <DeviceAlert variant="danger" titleContent="Update Page Error" content={`Error getting device data. ${reason}`} />
        <Button variant="outlined" onClick={reload} sx={{ alignSelf: "flex-end" }}>
          Reload
        </Button>
      </Stack>
    );
  }

  // Used by both the back arrow and Cancel; the device's details page is the fallback address.
  const goBack = () => goBackOr(`${url}/details`);

  async function begin(includeBackup: boolean) {
    // A colleague's update may have begun while the dialog stood open.
    if (!isUpdating) await startUpdate(includeBackup);
    // Runs only after the start has been awaited, so the dialog stays open and can show
    // `isStarting`. It also closes when nothing was sent because an update was already under way.
    setIsConfirming(false);
  }

  // `Banners` returns its `div` even when no banner applies. Hiding empty children keeps that
  // `div` from adding a gap above the title.
  return (
    <Stack sx={{ gap: 3, py: 3, "& > :empty": { display: "none" } }}>
      <Banners plan={plan} error={error} />
      <PageTitle
        backArrow
        backClickHandler={goBack}
        title={`${plan.capitalizedProjectName} Updates`}
        description="Update device(s) to the latest software"
      />
      {dealerNotVerified && <LinkYourAccountAlert show attemptedToAccess={LinkAccountReason.osUpdate} />}
      {plan.currentRow && <OsVersionPanel row={plan.currentRow} />}
      {plan.canUpdate && !error && (
        <>
          <UpdateDevicesGrid rows={rows} />
          <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 3 }}>
            <Button size="large" variant="text" onClick={goBack}>
              Cancel
            </Button>
            <Button size="large" variant="contained" disabled={dealerNotVerified || isUpdating} onClick={() => setIsConfirming(true)}>
              Continue
            </Button>
          </Stack>
          {isConfirming && <StartUpdateDialog plan={plan} isStarting={isStarting} onBegin={begin} onClose={() => setIsConfirming(false)} />}
        </>
      )}
    </Stack>
  );
}

/**
 * A component of its own because the message has to be sent from an effect, not while the page is
 * rendering. `replace` takes this address out of the history, so Back doesn't lead here and
 * redirect again.
 */
function ToPrimary({ address }: { address: string }) {
  const { enqueueInfoSnackbar } = useSnackbar();
  useEffect(() => {
    enqueueInfoSnackbar("Redirecting to primary controller firmware update page");
  }, [enqueueInfoSnackbar]);
  return <Navigate replace to={address} />;
}

/**
 * Draws the notices that apply, and several can appear together. The update's progress comes from
 * the device itself, while restrictions, the secondary controller and the registration notice
 * follow from the plan.
 */
function Banners({ plan, error }: { plan: UpdatePlan; error: string }) {
  const { firmwareUpdateStatus } = useDevice();
  const { currentRow, capitalizedProjectName: brand } = plan;
  // Only the first restriction is shown. An empty list gives `undefined` and no banner, whereas an
  // empty text would still draw one, because the check below is for `undefined` alone.
  const restriction = currentRow?.restrictions?.restrictions?.at(0);
  // In the registration notice, only a `directorDeviceId` of exactly 0 counts as having no
  // project. If the row or its director info is missing, the comparison is `undefined !== 0`,
  // which is true, and `hasProject` is set.
  return (
    <div>
      {firmwareUpdateStatus === FirmwareUpdateStatus.Waiting && (
        <DeviceAlert
          titleContent="Update Waiting"
          content={`${brand} OS update is waiting. Another update cannot start until the current one completes.`}
        />
      )}
      {firmwareUpdateStatus === FirmwareUpdateStatus.InProgress && (
        <DeviceAlert
          titleContent="Update In Progress"
          content={`${brand} OS update is in progress. Another update cannot start until the current one completes.`}
        />
      )}
      {error && <DeviceAlert variant="danger" titleContent="Connection Error" content={error} />}
      {restriction !== undefined && <DeviceAlert variant="danger" titleContent="RESTRICTIONS FOUND!" content={restriction} />}
      {!plan.isPrimary && (
        <DeviceAlert
          variant="danger"
          titleContent="Secondary Controller"
          content={`Secondary controller detected. ${brand} updates cannot be started from a secondary controller. Please update using the primary controller.`}
        />
      )}
      {plan.showRegisterControllerBanner && (
        <RegisterControllerAlert
          hasProject={currentRow?.directorInfo?.directorInfo?.directorDeviceId !== 0}
          deviceType={currentRow?.deviceDetails.type}
        />
      )}
    </div>
  );
}
