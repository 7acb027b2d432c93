/*
 * Turns the list of zone types into display rows, giving each zone the channels that follow those
 * of the zone before it.
 */
import { configurationOf } from "../channels/zoneConfigurations";

export type ZoneSummaryRow = {
  /** Like `zone`, counted from 1. */
  id: number;
  zone: number;
  zoneConfiguration: string;
  subwooferType: "Powered" | "Passive" | "None";
  bridgedSpeakers: string;
  bridgedSubwoofer: string;
  channelsUsed: number | string;
  /**
   * The zone's own number when it uses a sub out, otherwise 0.
   */
  subOut: number;
  isLastZone: boolean;
};

const subwooferTypes = { active: "Powered", passive: "Passive", none: "None" } as const;

const yesOrNo = (isSo: boolean) => (isSo ? "Yes" : "No");

export function toZoneSummaryRows(types: string[]): ZoneSummaryRow[] {
  const rows: ZoneSummaryRow[] = [];
  let first = 1;
  for (const [position, type] of types.entries()) {
    const configuration = configurationOf(type);
    // An unknown type takes no channels here, but later zones keep their numbers.
    if (!configuration) continue;
    const { name, conf, bridged, bridgedSub, subOut } = configuration;
    const zone = position + 1;
    // For ["2p1", "5p1sub"], with 2 and 6 channels, the first zone spans 1 to 2; first becomes 3
    // and the second spans 3 to 8.
    const last = first + conf.speakersSize - 1;
    rows.push({
      id: zone,
      zone,
      zoneConfiguration: name,
      subwooferType: subwooferTypes[conf.sub],
      bridgedSpeakers: yesOrNo(bridged),
      bridgedSubwoofer: yesOrNo(bridgedSub),
      channelsUsed: first === last ? first : `${first} - ${last}`,
      subOut: subOut ? zone : 0,
      isLastZone: zone === types.length,
    });
    first = last + 1;
  }
  return rows;
}
