/*
 * Decides which bands a survey can be run on and turns the raw answer into rows for the dialog. An
 * incomplete answer gives undefined, which `useSiteSurvey` reports as a failure, whereas an empty
 * list is a valid result.
 */
import { type Band, listedBandsOf } from "../networks/networkBands";
import type { SsidTemplate } from "../networks/SsidTemplate";
import { isAxFamily } from "../site/WirelessFamily";
import type { BandSurvey, HeardNetwork, SurveyBand } from "./siteSurvey.slice";

export type SiteSurveyEntry = HeardNetwork & { utilization: string };
export type SurveyBandOption = { id: SurveyBand; label: string };

type Network = Pick<SsidTemplate, "deviceFamily" | "enabled" | "radios">;

/**
 * The options come out in this order, whatever the order of the networks.
 */
const SURVEY_BANDS: { id: SurveyBand; band: Band }[] = [
  { id: "24g", band: "2.4GHz" },
  { id: "5g_1", band: "5GHz" },
  { id: "6g", band: "6GHz" },
];

/** The bands on which the site's Wi-Fi 6 and 7 models have a network switched on. */
export function surveyBandOptions(networks: Network[], hasBand6: boolean): SurveyBandOption[] {
  const running = networks.filter(({ deviceFamily, enabled }) => enabled && isAxFamily(deviceFamily));
  const covered = running.flatMap(listedBandsOf);
  // 6 GHz needs both a running network and a radio for it; a network with "BOTH" yields 24g and
  // 5g_1 even where that radio exists.
  return SURVEY_BANDS.filter(({ id, band }) => (id !== "6g" || hasBand6) && covered.includes(band)).map(({ id, band }) => ({
    id,
    label: band.replace("GHz", " GHz"),
  }));
}

/** Nothing for a survey that is not whole. */
export function toSurveyEntries(survey: BandSurvey | undefined): SiteSurveyEntry[] | undefined {
  const { scanResult, summary } = survey ?? {};
  if (!scanResult || (scanResult.length > 0 && !summary)) return undefined;
  return scanResult.map((network) => {
    // Joins on the channel as text, so 36 finds "36". A channel that the summary lacks ends up as
    // "0%".
    const percent = summary?.find(({ channel }) => String(channel) === String(network.channel))?.utilization;
    return { ...network, utilization: `${percent || 0}%` };
  });
}
