/*
 * Gives the settings tabs a common layout, with the live picture and remote controls in one column
 * and the tab's heading, buttons and content in the other. The caller passes in its reads, and the
 * frame derives from them whether to show progress, a failure or the content. The picture is sized
 * from the measured width of its own column, and whether it appears depends on the surveillance
 * access of the account.
 */
import Box from "@mui/material/Box";
import Grid from "@mui/material/Grid";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ComponentProps, type ReactNode, useRef } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { LiveFeedCanvas } from "~/live-video/view/LiveFeedCanvas";
import { useContainerDimensions } from "~/live-video/view/useContainerDimensions";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { SurveillanceAccessNotice } from "../../picture/SurveillanceAccessNotice";
import { useSurveillanceAccess } from "../../picture/useSurveillanceAccess";
import { PtzRemoteControls } from "../PtzRemoteControls";

/**
 * Borrowed from `WaitOrFailure`, so the frame takes whatever that component takes, be it one read
 * or a list.
 */
type Reads = ComponentProps<typeof WaitOrFailure>["read"];

type Props = {
  heading: string;
  sentence: string;
  /** What the tab shows. When it has failed, the failure stands in place of the buttons and the content. */
  read: Reads;
  /** The records that its forms offer by name. */
  nameReads?: Reads;
  buttons?: ReactNode;
  /** The patrol that is being recorded, whose time the picture counts down. */
  recordingSlot?: number;
  children: ReactNode;
};

/**
 * Out of twelve grid units, each column takes the full width on small screens, half from `lg` and
 * five from `xl`, so the two stand side by side only from `lg` upwards.
 */
const COLUMN = { xs: 12, lg: 6, xl: 5 };

/** The live picture and the remote controls, beside what a tab has to say. */
export function PtzTabFrame({ heading, sentence, read, nameReads = [], buttons, recordingSlot, children }: Props) {
  const { deviceId } = useDeviceMatch().params;
  const { isHandoffComplete, isDealerAccessEnabled, notOpsAccount } = useSurveillanceAccess();
  const parentRef = useRef<HTMLDivElement>(null);
  const { dimensions, loading } = useContainerDimensions({ parentRef });
  // `flat` makes one list of both props, whether each is a single read or an array.
  const reads = [read, nameReads].flat();
  // Only a first read counts as loading. A refetch that still has `currentData` shows no progress,
  // so the bar does not flash after every write.
  const isReading = reads.some(({ currentData, isFetching }) => isFetching && !currentData);
  // Failed name reads are left out on purpose of this flag: they are reported, but the content
  // stays usable. A failure of `read` unmounts the children, and with them any dialog state they
  // hold.
  const hasFailed = [read].flat().some(isFailedRead);

  // The idle progress bar is hidden by visibility and not removed, so it keeps its height and the
  // content below does not jump.
  return (
    <Grid container spacing={6} sx={{ py: 4 }}>
      <Grid size={COLUMN} ref={parentRef}>
        <Box sx={{ position: "relative", overflow: "hidden", mb: 4 }}>
          {loading && <LinearProgress aria-label="Measuring the picture" sx={{ position: "absolute", inset: 0, zIndex: 1 }} />}
          {isHandoffComplete && <SurveillanceAccessNotice />}
          {isDealerAccessEnabled && notOpsAccount && (
            <LiveFeedCanvas
              deviceId={deviceId}
              showLivefeed
              isResponsive
              dimensions={dimensions}
              displayCountdown={recordingSlot !== undefined}
              countdownKey={recordingSlot}
            />
          )}
        </Box>
        <PtzRemoteControls />
      </Grid>
      <Grid size={COLUMN}>
        <Stack spacing={3}>
          <Typography variant="h4" component="h2">
            {heading}
          </Typography>
          <Typography>{sentence}</Typography>
          {buttons && !hasFailed && (
            <Stack direction="row" sx={{ alignItems: "center", justifyContent: "flex-end", gap: 2 }}>
              {buttons}
            </Stack>
          )}
          <WaitOrFailure
            read={reads}
            text="The camera's PTZ settings could not be read."
            wait={<LinearProgress aria-label="Loading" sx={{ visibility: isReading ? "visible" : "hidden" }} />}
          />
          {!hasFailed && <div>{children}</div>}
        </Stack>
      </Grid>
    </Grid>
  );
}
