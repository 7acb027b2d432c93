/*
 * Draws a video transmitter's page: the input card, a control card for units that can power an IR
 * port, and a preview of the picture. All cards use one set of endpoints, and none is drawn before
 * every endpoint has answered. The preview is fetched separately, through the controller, with the
 * id of the video endpoint.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { Snapshot } from "~/cameras/snapshots/Snapshot";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { shownIndex } from "../controller/castlineRecords";
import { getTxPreview } from "../controller/system";
import { formatSupportedValue } from "../endpoints/fieldOptions";
import { useCastlineUnitEndpoints } from "../endpoints/useCastlineUnitEndpoints";
import { Details, DetailsItem } from "./Details";
import { enabledText, withUnit } from "./infoTexts";

/**
 * The cards form the first column and the preview the second; below `md` the preview moves under
 * the cards.
 */
const columns = { xs: "minmax(0, 1fr)", md: "repeat(2, minmax(0, 1fr))" };

export default function VideoTransmitterInfo({ deviceId, deviceDetails }: WidgetProps) {
  const [, unit, unanswered] = useCastlineUnitEndpoints(deviceId, "videoTxInfo");
  // Past this point a missing value means that the unit does not report it, not that its read is
  // still open or has failed.
  if (unanswered.length > 0) {
    return <WaitOrFailure read={unanswered} text="The transmitter could not be read." wait={<LegacyProgress variant="horizontal" />} />;
  }

  const { controllerDeviceId = "", group_tx, video_tx, audio_tx, ir_tx, serial_tx } = unit;
  // Models with "TR" in their name are titled after the video endpoint, others after the group.
  // The match is case-sensitive, and a device without a model counts as one of the others.
  const name = deviceDetails.model?.includes("TR") ? video_tx?.settings.name : group_tx?.settings.name;
  // The control card depends on IR power alone, so a unit without it shows no serial mode either,
  // even if it has a serial endpoint. The preview needs `video_tx` for its id and is left out
  // without it. Video rows read the status, that is the incoming signal, while the audio rows read
  // settings.
  return (
    <Box sx={{ display: "grid", gap: 3, alignItems: "start", gridTemplateColumns: columns }}>
      <Stack sx={{ gap: 3 }}>
        <Details title={`Transmitter Inputs - ${name || "No name"}`}>
          <DetailsItem type="subheader" title="General" />
          <DetailsItem title="Input Index" value={shownIndex(group_tx?.settings.index)} />
          <DetailsItem title="Status" value={group_tx?.status?.state} />
          <DetailsItem type="subheader" title={`Video (${video_tx?.label || "HDMI in"})`} />
          <DetailsItem title="Resolution" value={formatSupportedValue(video_tx?.status?.resolution, "resolution")} initial />
          <DetailsItem title="HDCP Version" value={formatSupportedValue(video_tx?.status?.hdcp, "hdcp")} />
          <DetailsItem title="Color Depth" value={withUnit(video_tx?.status?.color_depth, " bit")} />
          <DetailsItem title="Aspect Ratio" value={video_tx?.status?.signal_type} />
          <DetailsItem type="subheader" title={`Audio (${audio_tx?.label || "audio"})`} />
          <DetailsItem title="Audio Edid" value={audio_tx?.settings.edid?.audio_format} />
          <DetailsItem title="Local Audio Input" value={audio_tx?.settings.source?.[0]} uppercase />
          <DetailsItem title="Audio Latency" value={withUnit(audio_tx?.settings.delay, "ms")} />
        </Details>
        {Boolean(ir_tx?.settings.supported_ir_power) && (
          <Details title="Control">
            <DetailsItem type="subheader" title={`Infrared (${ir_tx?.label || "IR"})`} />
            <DetailsItem title="IR Receiver 12v" value={enabledText(ir_tx?.settings.ir_power)} />
            <DetailsItem type="subheader" title={`Serial (${serial_tx?.label || "RS-232"})`} />
            <DetailsItem title="Serial Mode" value={serial_tx?.settings.mode} uppercase />
          </Details>
        )}
      </Stack>
      {video_tx && <Snapshot base64 fullWidth onFetchSnapshot={() => getTxPreview(controllerDeviceId, video_tx.id)} />}
    </Box>
  );
}
