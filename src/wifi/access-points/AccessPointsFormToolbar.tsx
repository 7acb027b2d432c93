/*
 * Builds the row above the access point cards: a search box, a trigger for firmware updates in
 * bulk, a spinner for running jobs and the control that starts editing. One poller watches the
 * jobs for the whole row, and its state is handed down, so the spinner and the disabled actions
 * agree with each other. The edit control is a plain button or a split button with further
 * actions, depending on feature flags and on the family that is shown. The search box writes to
 * `filter` in the surrounding form, so the toolbar has to be rendered inside that form.
 */
import BridgeIcon from "@mui/icons-material/CompareArrows";
import EditIcon from "@mui/icons-material/Edit";
import ProximityIcon from "@mui/icons-material/Radar";
import OptimizeIcon from "@mui/icons-material/Tune";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { FormField } from "~/ui/form/FormField";
import { ignoreEnter } from "~/ui/form/ignoreEnter";
import { SplitButton } from "~/ui/menus/SplitButton";
import { useWirelessBridgeRedirect } from "../bridges/useWirelessBridgeRedirect";
import { FirmwareUpdateTrigger } from "../firmware/FirmwareUpdateTrigger";
import { hasFirmwareList } from "../firmware/useAccessPointFirmwareStatus";
import { useRunWifiOptimization } from "../jobs/useRunWifiOptimization";
import { ALL_JOBS, useWifiJobPoller } from "../jobs/useWifiJobPoller";
import { useApProximityCheck } from "../proximity/useApProximityCheck";
import type { WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { isAxFamily, type WirelessFamily } from "../site/WirelessFamily";
import type { AccessPointItem } from "./AccessPointItem";
import { countWifi67AccessPoints } from "./accessPointRules";

type EditProps = {
  /** All access points of the site. */
  devices: WirelessAccessPoint[];
  currentFamily: WirelessFamily;
  disabled: boolean;
  isEditing: boolean;
  /** The settings are being read for the editor. */
  isStarting: boolean;
  startEditing(): void;
};

type Props = EditProps & { availableFirmwareUpdates: AccessPointItem[]; isFirmwareUpgradeInProgress: boolean };

/**
 * The bulk trigger appears from two updates on, and only for a family that has a firmware list.
 * With a single update the row shows no trigger.
 */
export function AccessPointsFormToolbar({ availableFirmwareUpdates, isFirmwareUpgradeInProgress, ...edit }: Props) {
  const jobs = useWifiJobPoller(ALL_JOBS);
  return (
    <Stack
      id="AccessPointsFormToolbar"
      data-testid="AccessPointsFormToolbar"
      direction="row"
      sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}
    >
      <FormField
        type="search"
        name="filter"
        placeholder="Search"
        slotProps={{ htmlInput: { maxLength: 50, "aria-label": "Search access points", onKeyDown: ignoreEnter } }}
        sx={{ flex: "1 1 140px", maxWidth: 320 }}
      />
      <Stack direction="row" sx={{ alignItems: "center", gap: 2, ml: "auto" }}>
        {availableFirmwareUpdates.length > 1 && hasFirmwareList(edit.currentFamily) && (
          <FirmwareUpdateTrigger bulk devices={availableFirmwareUpdates} disabled={isFirmwareUpgradeInProgress} />
        )}
        {(jobs.isBusyApProximity || jobs.isBusyChannelOpt) && <CircularProgress aria-label="The access points are busy" size={20} />}
        <EditControl {...edit} jobs={jobs} />
      </Stack>
    </Stack>
  );
}

/**
 * Hidden from screen readers, because the toolbar shows a labelled spinner whenever one of these
 * jobs is busy.
 */
const spinner = <CircularProgress aria-hidden size={16} color="inherit" />;

/**
 * The hooks all run before the early return for the plain button, since React needs the same hooks
 * in the same order on every render. A new hook belongs above that return too.
 */
function EditControl(props: EditProps & { jobs: ReturnType<typeof useWifiJobPoller> }) {
  const { devices, isStarting, startEditing } = props;
  const { isBusyApProximity, isBusyChannelOpt, startChannelOptJob } = props.jobs;
  const { handlePushToProximityPage } = useApProximityCheck({ skip: true });
  const openBridgePage = useWirelessBridgeRedirect();
  const { runWiFiOptimization, isOptimizing, canStart } = useRunWifiOptimization();
  const [isInWifi6And7Split] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWifi6And7);
  const [isInOptimizeProximitySplit] = useSplitTreatment(FeatureFlag.wifiManagementTarnelOptimizeProximity);
  const [isInWirelessBridgeSplit] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWirelessBridge);

  const count = countWifi67AccessPoints(devices);
  // One of the two flags must be on, and then either the shown family is an AX one or the whole
  // site is. With 4 devices and a count of 4 the split button appears under whatever family is
  // chosen; with a count of 3 it depends on the chosen family. An empty list passes the second
  // test, as 0 equals 0.
  const isAxWiFi6and7 = (isInWifi6And7Split || isInOptimizeProximitySplit) && (isAxFamily(props.currentFamily) || count === devices.length);
  const hasJob = isBusyApProximity || isBusyChannelOpt;
  const isEditDisabled = props.disabled || hasJob;

  if (!isAxWiFi6and7) {
    return (
      <Button
        variant="text"
        aria-label="Edit Access Points"
        startIcon={<EditIcon />}
        loading={isStarting}
        disabled={isEditDisabled}
        onClick={() => startEditing()}
      >
        <Box component="span" sx={{ display: { xs: "none", sm: "inline" } }}>
          Edit Access Points
        </Box>
      </Button>
    );
  }

  // Each entry decides by itself whether it is offered and whether it is disabled. The proximity
  // entry is not disabled by its own running job, only by a channel optimization, so
  // `isBusyApProximity` alone leaves its page within reach. Starting a channel optimization is
  // blocked by either job.
  const actions = [
    { label: "Edit Access Points", isOffered: true, handleClick: startEditing, startIcon: <EditIcon />, disabled: isEditDisabled },
    {
      label: "Check AP Proximity",
      isOffered: isInOptimizeProximitySplit && count >= 2,
      isRunning: isBusyApProximity,
      handleClick: handlePushToProximityPage,
      startIcon: isBusyApProximity ? spinner : <ProximityIcon />,
      disabled: props.isEditing || !canStart || isBusyChannelOpt,
    },
    {
      label: "Channel Optimization",
      isOffered: isInOptimizeProximitySplit && count >= 1,
      isRunning: isBusyChannelOpt,
      // The poller is started only after the run reports success. A falsy result leaves the job
      // state as it was, so the toolbar does not turn busy for a job that never began.
      async handleClick() {
        if (await runWiFiOptimization()) startChannelOptJob();
      },
      startIcon: isBusyChannelOpt ? spinner : <OptimizeIcon />,
      disabled: props.isEditing || !canStart || hasJob,
    },
    {
      label: "Configure Bridge Mode",
      isOffered: isInWirelessBridgeSplit && count >= 2,
      handleClick: openBridgePage,
      startIcon: isBusyChannelOpt ? spinner : <BridgeIcon />,
      disabled: props.isEditing || hasJob,
    },
  ];
  // A running job moves to the front. While a channel optimization runs, the order Edit,
  // Proximity, Channel, Bridge becomes Channel, Edit, Proximity, Bridge. The sort is stable, so
  // the rest keep their order, and a missing `isRunning` counts as 0. `filter` has already made a
  // new array, so sorting in place leaves `actions` alone.
  const offered = actions.filter(({ isOffered }) => isOffered).sort((a, b) => Number(Boolean(b.isRunning)) - Number(Boolean(a.isRunning)));
  return (
    <SplitButton
      iconsOnlyForMobile
      menuButtonLabel="More access point actions"
      optionsV2={offered}
      isLoading={isStarting || isOptimizing}
    />
  );
}
