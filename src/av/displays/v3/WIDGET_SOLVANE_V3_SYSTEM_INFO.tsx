/*
 * Shows a display's health figures and its sound and picture state in two cards, both filled from
 * a single read of the status. Nothing is requested or drawn while the feature is not offered, and
 * a wait or failure notice stands in until the status arrives.
 */
import Stack from "@mui/material/Stack";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { CardBox } from "~/ui/cards/CardBox";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyDetailCard } from "~/ui/older/LegacyDetailCard";
import { DisplayCard } from "./DisplayCard";
import { useGetSolvaneStatusV1Query } from "./displayV3.slice";

export default function SolvaneSystemHealthWidget({ deviceId }: WidgetProps) {
  const [isOffered] = useSplitTreatment(FeatureFlag.solvaneDeviceInfo);
  const read = useGetSolvaneStatusV1Query({ deviceId }, { skip: !isOffered });
  // `currentData` is empty while a new `deviceId` is being read, so one display's figures never
  // stand under another.
  const status = read.currentData;
  if (!isOffered) return null;
  if (!status) return <WaitOrFailure read={read} text="The display's status could not be read." />;

  // Usage falls back with `??`, so a real 0 is shown as `0%`. Uptime uses `||`, so an empty text
  // also becomes `N/A`.
  return (
    <Stack direction={{ sm: "row" }} sx={{ columnGap: 2 }}>
      <DisplayCard title="System Health">
        <CardBox>
          <LegacyDetailCard title="CPU Usage" value={`${status.cpu ?? ""}%`} />
          <LegacyDetailCard title="Mem Usage" value={`${status.memory ?? ""}%`} />
          <LegacyDetailCard title="Uptime" value={status.uptime || "N/A"} />
        </CardBox>
      </DisplayCard>
      <DisplayCard title="A/V Details">
        <CardBox>
          <LegacyDetailCard title="Vid Res" value={status.resolution} />
          <LegacyDetailCard title="Audio" value={status.audioFormat} />
          <LegacyDetailCard title="Volume" value={status.volumeLevel || "0"} />
          <LegacyDetailCard title="Mute" value={status.muteStatus ? "ON" : "OFF"} />
        </CardBox>
      </DisplayCard>
    </Stack>
  );
}
