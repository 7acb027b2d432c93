/*
 * Draws the cards of a video receiver: its outputs, its inputs if it has an audio return, and its
 * control ports. The unit is read once and handed to all three, so they show the same state. Until
 * every endpoint has answered, a progress bar or failure notice takes their place. Only the
 * pairing row among the outputs can change anything.
 */
import Box from "@mui/material/Box";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { shownIndex } from "../controller/castlineRecords";
import { formatSupportedValue } from "../endpoints/fieldOptions";
import { type UnitWithEndpoints, useCastlineUnitEndpoints } from "../endpoints/useCastlineUnitEndpoints";
import { isLinkOn, isTransceiverLinkOn, type LinkEndpoint } from "../unit-settings/links";
import { Details, DetailsItem } from "./Details";
import { enabledText, withUnit } from "./infoTexts";
import { PairedTransmitter } from "./PairedTransmitter";

const QUERY_NAME = "videoRxInfo";

/**
 * A minimum of 0 lets a column become narrower than its content, so a long name cannot push the
 * grid wider than the page.
 */
const columns = { xs: "minmax(0, 1fr)", sm: "repeat(2, minmax(0, 1fr))" };

export default function VideoReceiverInfo({ deviceId }: WidgetProps) {
  const [, unit, unanswered] = useCastlineUnitEndpoints(deviceId, QUERY_NAME);
  // No card is drawn from a partial read: `enabledText` would call a switch "disabled" although
  // its endpoint was never read.
  if (unanswered.length > 0) {
    return <WaitOrFailure read={unanswered} text="The receiver could not be read." wait={<LegacyProgress variant="horizontal" />} />;
  }

  // The outputs are long: what follows the inputs stands below them, not below the outputs.
  const besideOutputs = unit.audio_tx && { "& > :first-of-type": { gridRow: { sm: "span 2" } } };
  // `Outputs` has to stay the first child, since the row span is given to the first one. With an
  // audio return, wide screens show the outputs on the left over two rows, with inputs and control
  // stacked on the right. Without it there is no span, and outputs and control share one row.
  return (
    <Box sx={{ display: "grid", gap: 3, alignItems: "start", gridTemplateColumns: columns, ...besideOutputs }}>
      <Outputs unit={unit} />
      {unit.audio_tx && <Inputs unit={unit} />}
      <Control unit={unit} />
    </Box>
  );
}

/**
 * Resolution and HDCP are the configured settings here, whereas the transmitter's card shows those
 * of its status.
 */
function Outputs({ unit }: { unit: UnitWithEndpoints }) {
  const { group_rx, video_rx, audio_rx } = unit;
  return (
    <Details title={`Receiver Outputs - ${group_rx?.settings.name || "Name not found"}`}>
      <DetailsItem type="subheader" title="General" />
      <PairedTransmitter unit={unit} />
      <DetailsItem title="Output Index" value={shownIndex(group_rx?.settings.index)} />
      <DetailsItem title="Status" value={group_rx?.status?.state} />
      <DetailsItem type="subheader" title={`Video (${video_rx?.label || "HDMI in"})`} />
      <DetailsItem title="Resolution" value={formatSupportedValue(video_rx?.settings.resolution, "resolution")} />
      <DetailsItem title="HDCP" value={formatSupportedValue(video_rx?.settings.hdcp, "hdcp")} />
      <DetailsItem title="Rotation" value={video_rx?.settings.rotation} />
      <DetailsItem type="subheader" title={`Audio (${audio_rx?.label || "Audio in"})`} />
      <DetailsItem title="Downmixing" value={audio_rx?.settings.downmix} />
      <DetailsItem title="Audio Latency" value={withUnit(audio_rx?.settings.delay, "ms")} />
    </Details>
  );
}

/**
 * Rendered only for a unit with `audio_tx`; `group_tx` may still be missing, which the title and
 * the rows allow for.
 */
function Inputs({ unit: { group_tx, audio_tx } }: { unit: UnitWithEndpoints }) {
  return (
    <Details title={`Receiver Inputs - ${group_tx?.settings.name || "No name found"}`}>
      <DetailsItem type="subheader" title="General" />
      <DetailsItem title="Input Index" value={shownIndex(group_tx?.settings.index)} />
      <DetailsItem title="Status" value={group_tx?.status?.state} />
      <DetailsItem type="subheader" title={`Audio (${audio_tx?.label || "Audio in"})`} />
      <DetailsItem title="Audio Return" value={enabledText(audio_tx?.settings.enabled)} />
      <DetailsItem title="Audio Return Type" value={formatSupportedValue(audio_tx?.status?.source, "source")} />
    </Details>
  );
}

function Control({ unit: { ir_rx, serial_rx, video_tx } }: { unit: UnitWithEndpoints }) {
  // A unit that also has `video_tx` is a transceiver, whose links follow another rule. Without a
  // link endpoint, `isLinkOn` decides, as it takes undefined as well. An unpaired link therefore
  // reads differently by unit: a transceiver's IR link without a transmitter is "disabled", while
  // a plain receiver's serial link without one can still be "enabled".
  const linkText = (link?: LinkEndpoint) => enabledText(video_tx && link ? isTransceiverLinkOn(link) : isLinkOn(link));
  // The receivers that can power an IR port are also the ones with a choice of serial modes.
  const hasIrPower = Boolean(ir_rx?.settings.supported_ir_power);
  // `hasIrPower` hides two rows, the 12v one and the serial mode; the others are shown for every
  // receiver.
  return (
    <Details title="Control">
      <DetailsItem type="subheader" title={`Infrared (${ir_rx?.label || "IR"})`} />
      <DetailsItem title="IR Link" value={linkText(ir_rx)} />
      <DetailsItem title="IR Transmitter" value={ir_rx?.associations?.paired_tx || "No paired transmitter"} />
      {hasIrPower && <DetailsItem title="IR Receiver 12v" value={enabledText(ir_rx?.settings.ir_power)} />}
      <DetailsItem type="subheader" title={`Serial (${serial_rx?.label || "RS-232"})`} />
      <DetailsItem title="Serial Link" value={linkText(serial_rx)} />
      <DetailsItem title="Serial Transmitter" value={serial_rx?.associations?.paired_tx || "No paired transmitter"} />
      {hasIrPower && <DetailsItem title="Serial Mode" value={serial_rx?.settings.mode} uppercase />}
      <DetailsItem title="Serial Baud Rate" value={serial_rx?.settings.baud_rate} />
      <DetailsItem title="Serial Data" value={serial_rx?.settings.data_bits} />
      <DetailsItem title="Serial Parity" value={serial_rx?.settings.parity} />
      <DetailsItem title="Serial Stop Bit" value={serial_rx?.settings.stop_bits} />
    </Details>
  );
}
