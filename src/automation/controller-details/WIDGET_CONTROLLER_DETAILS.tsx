/*
 * Shows one controller's details and, when it can take orders, the buttons for maintaining it. Two
 * queries fetch the controller's information and its registration, and the page waits for both
 * before it decides what to show. The information also decides whether the project counts as
 * locked, which brings up a notice and keeps the query polling. The actions themselves run in
 * useControllerActions, which gets the refetch so that a finished backup shows up in the tables.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { useQuery } from "@tanstack/react-query";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { useLocationAutomationAccount } from "../account/useLocationAutomationAccount";
import { type RegistrationInfo, useGetKeysteadDirectorinfoV1Query } from "../controller/controllerFacts.slice";
import { RegisterControllerAlert } from "../controller/RegisterControllerAlert";
import { isDirectorBusy, isUpdatingOs, LOCK_POLL_MS } from "../project/projectStatus";
import { ManagedElsewhereAlert } from "../project-cards/cardParts";
import { ControllerTables } from "./ControllerTables";
import { type ControllerInfo, readControllerInfo } from "./controllerInfo";
import { type ControllerAction, useControllerActions } from "./useControllerActions";

/**
 * Wraps the director state in the shape that isDirectorBusy expects, so that this page uses the
 * same rule for a lock as the project status. It accepts missing information because the polling
 * below asks before the first answer.
 */
const isBusy = (info?: ControllerInfo) => isDirectorBusy({ statusInfo: { director: info?.general.directorState } });

const buttons: { action: ControllerAction; label: string; needsCertificate?: boolean }[] = [
  { action: "refresh", label: "refresh navigators" },
  { action: "checkin", label: "force check-in with keystead", needsCertificate: true },
  { action: "backup", label: "backup", needsCertificate: true },
];

export default function ControllerDetailsWidget({ deviceId, deviceDetails, widgetData }: WidgetProps) {
  const info = useQuery({
    queryKey: ["keysteadinfo", deviceId],
    queryFn: () => readControllerInfo(widgetData.sources?.at(0) ?? "", deviceId),
    retry: false,
    // Evaluated again as data arrives, so polling starts and stops with the state. When neither
    // condition holds the value is false, which turns the interval off.
    refetchInterval: ({ state }) => (isBusy(state.data) || isUpdatingOs(deviceDetails)) && LOCK_POLL_MS,
  });
  const registration = useQuery({
    queryKey: ["keysteadregistrationinfo", deviceId],
    queryFn: async () => (await DevicesActions.getKeysteadRegistrationInfo<RegistrationInfo>(deviceId)).data,
    retry: false,
  });
  const director = useGetKeysteadDirectorinfoV1Query({ deviceId }, ON_OPENING).currentData;
  const { isDealerMappingError } = useLocationAutomationAccount(deviceDetails.locationId ?? undefined);
  const { running, run } = useControllerActions(deviceId, widgetData, info.refetch);

  // isLoading covers the first fetch alone, so polling and the refetch after a backup leave the
  // page standing instead of replacing it with the spinner.
  if (info.isLoading || registration.isLoading)
    return <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto", my: 3 }} />;
  // Comes before the check for missing data, so a system managed elsewhere gets this explanation
  // even when its information could not be read.
  if (isDealerMappingError) return <ManagedElsewhereAlert />;
  // Tests the data and not the error, so a failed poll keeps showing the last good answer.
  if (!info.data) return <ReadFailure text="The controller's information could not be read." onReload={info.refetch} />;

  const { role, directorState } = info.data.general;
  // All three must hold: a secondary controller, one whose director is in another state such as
  // "parsing", or a disconnected device gets no buttons and no registration notice.
  const takesOrders = role === "primary" && directorState === "connected" && deviceDetails.connectionState !== ConnectionState.Disconnected;
  // Compares with false on purpose: if the registration request failed or left the field out, the
  // value is undefined, and the certificate is not treated as missing. Check-in and backup then
  // stay enabled.
  const lacksCertificate = registration.data?.registrationInfo?.ClientSideCertExists === false;

  return (
    <Box sx={{ mt: 3 }}>
      {takesOrders && lacksCertificate && director && (
        <RegisterControllerAlert hasProject={director.directorInfo?.directorDeviceId !== 0} deviceType={deviceDetails.type} />
      )}
      {isBusy(info.data) && (
        <DeviceAlert
          titleContent="The project is locked."
          content="Please wait while the system completes the update and initialization process."
        />
      )}
      {takesOrders && (
        <Stack direction={{ xs: "column", sm: "row" }} sx={{ flexWrap: "wrap", gap: 2, mb: 3 }}>
          {buttons.map(({ action, label, needsCertificate }) => (
            <LegacyButton
              key={action}
              variant="outlined"
              aria-label={label}
              isLoading={running === action}
              disabled={Boolean(running || (needsCertificate && lacksCertificate))}
              onClick={() => run(action)}
            >
              {label}
            </LegacyButton>
          ))}
        </Stack>
      )}
      <ControllerTables info={info.data} />
    </Box>
  );
}
