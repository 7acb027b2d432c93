/*
 * Lists what an audio receiver puts out: its pairing, state, signal and output settings. One hook
 * gathers the unit's endpoints, and until each of them has answered, the wait or failure notice
 * stands in for the whole card. After that the rows only format values, except for the pairing
 * row, which can also change the source.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { shownIndex } from "../controller/castlineRecords";
import { formatSampleRate } from "../endpoints/fieldOptions";
import { useCastlineUnitEndpoints } from "../endpoints/useCastlineUnitEndpoints";
import { Details, DetailsItem } from "./Details";
import { wholeVolts, withUnit } from "./infoTexts";
import { PairedTransmitter } from "./PairedTransmitter";

const QUERY_NAME = "audioRxInfoEndpoints";

export default function AudioReceiverInfo({ deviceId }: WidgetProps) {
  const [, unit, unanswered] = useCastlineUnitEndpoints(deviceId, QUERY_NAME);
  // Must come before the rows: `withUnit` and `wholeVolts` write a missing value as 0, so an
  // endpoint that has not been read would look like a real reading of "0%" or "0v".
  if (unanswered.length > 0) return <WaitOrFailure read={unanswered} text="The receiver could not be read." wait={null} />;

  // Either endpoint may be absent even when everything has answered, hence the optional access in
  // the rows. An empty name or label falls back just as a missing one does.
  const { group_rx, audio_rx } = unit;
  return (
    <Details title={`Receiver Outputs - ${group_rx?.settings.name || "No name"}`}>
      <DetailsItem type="subheader" title="General" />
      <PairedTransmitter unit={unit} />
      <DetailsItem title="Output Index" value={shownIndex(group_rx?.settings.index)} />
      <DetailsItem title="Status" value={group_rx?.status?.state} />
      <DetailsItem type="subheader" title={`Audio (${audio_rx?.label || "No name"})`} />
      <DetailsItem title="Resolution" value={withUnit(audio_rx?.status?.depth, "-bit")} />
      <DetailsItem title="Sample Frequency" value={formatSampleRate(audio_rx?.status?.rate)} initial />
      <DetailsItem title="Max Output Level (VRMs)" value={wholeVolts(audio_rx?.settings.level)} />
      <DetailsItem title="Output Volume" value={withUnit(audio_rx?.settings.volume, "%")} />
      <DetailsItem title="Latency" value={withUnit(audio_rx?.settings.delay, "ms")} />
    </Details>
  );
}
