/*
 * Shows a recorder's disks and lets a user format one after a confirmation. The list is read again
 * by polling, while the format command goes through `useCommand`, which tracks the disks under way
 * and reports the outcome. The same page serves two routes, and the last part of the path together
 * with a feature flag decides whether the RAID texts and card appear. Access rights disable the
 * format buttons but leave the list readable.
 */
import CleaningServicesIcon from "@mui/icons-material/CleaningServices";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useLocation } from "react-router";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { useCommand } from "~/ui/writes/useCommand";
import { SurveillanceAccessNotice } from "../picture/SurveillanceAccessNotice";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { DiskList } from "./DiskList";
import { DISK_PAGES } from "./diskPages";
import { type RecorderDisk, useGetOculinDisksV1Query, usePutOculinFormatdiskV1Mutation } from "./disks.slice";

export function DiskManagementPage() {
  const { deviceId, locationId } = useDeviceMatch().params;
  const [isRaidOffered] = useSplitTreatment(FeatureFlag.oculin64ChannelNVR);
  // Empty parts are dropped, so a trailing slash does no harm: "/a/b/" still gives "b".
  const lastSegment = useLocation().pathname.split("/").filter(Boolean).at(-1);
  const { isDealerAccessEnabled, isHandoffComplete } = useSurveillanceAccess();
  // Without a location nothing is requested, and the page renders nothing either.
  const read = useGetOculinDisksV1Query({ deviceId }, { ...devicePolling, skip: !locationId });
  const [formatDisk] = usePutOculinFormatdiskV1Mutation();
  const { run, underWay } = useCommand<string>();
  const { open } = useDialog();
  // Stands after the hooks, which must run in the same order on each render.
  if (!locationId) return null;

  // Both conditions are needed: with the flag off, the RAID address shows the plain page.
  const isRaid = isRaidOffered && lastSegment === DISK_PAGES.raid.segment;
  const { title, description } = isRaid ? DISK_PAGES.raid : DISK_PAGES.plain;

  // Nothing is sent until the dialog is confirmed. The disk's id identifies it in the request, its
  // name only in the texts.
  async function format({ id, name }: RecorderDisk) {
    const question = open({
      variant: "confirm",
      color: "warning",
      titleContent: `Format ${name}?`,
      content: "Are you sure you want to format disk?",
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });
    if (!(await isConfirmed(question))) return;
    // `asked` puts the disk's id among those under way, which is how the matching button finds out
    // that it is busy. Other disks stay available meanwhile.
    run({
      asked: id,
      // `unwrap` turns a refused request into a rejection; without it the mutation resolves even
      // on an error, and the failure text would not be shown.
      send: () => formatDisk({ deviceId, diskId: id }).unwrap(),
      success: `${name}'s disk formatted`,
      failure: `${name}'s disk format failed`,
    });
  }

  // Passed down to the list, which places it on a card or in a grid cell. It is disabled without
  // dealer access, and also while the record says that the disk has already been told to format;
  // `loading` covers the command sent from this page.
  const formatButton = (disk: RecorderDisk, tabIndex?: number) => (
    <Button
      variant="text"
      color="error"
      size="small"
      tabIndex={tabIndex}
      startIcon={<CleaningServicesIcon />}
      disabled={!isDealerAccessEnabled || disk.isToldToFormat}
      loading={underWay.includes(disk.id)}
      onClick={() => format(disk)}
    >
      FORMAT DISK
    </Button>
  );

  // The list and the wait or failure both depend on `currentData`, so exactly one of them shows.
  // The notice depends on the handoff alone and can stand above either.
  return (
    <PageBase page="disk-management" title={title} description={description}>
      <Stack spacing={3}>
        {isHandoffComplete && <SurveillanceAccessNotice infoText="Device features have been limited following customer handoff." />}
        {!read.currentData && <WaitOrFailure read={read} text="The disks could not be read." wait={<PageLoadingIndicator />} />}
        {isRaid && <RaidCard />}
        {read.currentData && <DiskList disks={read.currentData.disks} formatButton={formatButton} />}
      </Stack>
    </PageBase>
  );
}

/** The service has no RAID setting: the switch changes only its own position. */
function RaidCard() {
  // Takes no props and calls nothing, so its position has no effect on the list or the format
  // command.
  return (
    <Paper variant="outlined" sx={{ display: "flex", alignItems: "center", justifyContent: "space-between", gap: 3, p: 3 }}>
      <div>
        <Typography variant="h5" component="h2">
          Redundant Array of Independent Disks (RAID)
        </Typography>
        <Typography variant="body2">Manage the hard drive to increase data protection and/or performance.</Typography>
      </div>
      <Switch slotProps={{ input: { "aria-label": "RAID" } }} />
    </Paper>
  );
}
