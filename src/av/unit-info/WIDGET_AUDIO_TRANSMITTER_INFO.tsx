/*
 * Lists what an audio transmitter takes in: its index, state, signal format and input settings.
 * The card is drawn from one set of endpoints and only when none of them is unanswered; nothing on
 * it can be edited.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { shownIndex } from "../controller/castlineRecords";
import { formatSampleRate } from "../endpoints/fieldOptions";
import { useCastlineUnitEndpoints } from "../endpoints/useCastlineUnitEndpoints";
import { Details, DetailsItem } from "./Details";
import { wholeVolts, withUnit } from "./infoTexts";

export default function AudioTransmitterInfo({ deviceId }: WidgetProps) {
  const [, { group_tx, audio_tx }, unanswered] = useCastlineUnitEndpoints(deviceId, "audioTxInfo");
  // Returning here keeps the 0 that the formatters give for a missing value from passing as a
  // reading.
  if (unanswered.length > 0) return <WaitOrFailure read={unanswered} text="The transmitter could not be read." wait={null} />;

  // Resolution and sample frequency are taken from the settings, while the receiver's card takes
  // its own from the status.
  return (
    <Details title={`Transmitter Inputs - ${group_tx?.settings.name || "No name"}`}>
      <DetailsItem type="subheader" title="General" />
      <DetailsItem title="Input Index" value={shownIndex(group_tx?.settings.index)} />
      <DetailsItem title="Status" value={group_tx?.status?.state} />
      <DetailsItem type="subheader" title={`Audio (${audio_tx?.label || "HDMI in"})`} />
      <DetailsItem title="Resolution" value={withUnit(audio_tx?.settings.analog_depth, "-bit")} />
      <DetailsItem title="Sample Frequency" value={formatSampleRate(audio_tx?.settings.analog_rate)} initial />
      <DetailsItem title="Max Input Level (VRMs)" value={wholeVolts(audio_tx?.settings.level)} />
      <DetailsItem title="Latency" value={withUnit(audio_tx?.settings.delay, "ms")} />
    </Details>
  );
}
