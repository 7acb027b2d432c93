import type { SsidTemplate } from "../networks/SsidTemplate";
import { isAxFamily } from "../site/WirelessFamily";
import type { BandSurvey, HeardNetwork, SurveyBand } from "./siteSurvey.slice";

export type SiteSurveyEntry = HeardNetwork & { utilization: string };
export type SurveyBandOption = { id: SurveyBand; label: string };

type Network = Pick<SsidTemplate, "deviceFamily" | "enabled"> & { radios?: string | string[] };

const SURVEY_BANDS = [
  { id: "24g", gigahertz: "2.4" },
  { id: "5g_1", gigahertz: "5" },
  { id: "6g", gigahertz: "6" },
] as const;

function covers({ radios }: Network, gigahertz: string) {
  if (Array.isArray(radios)) return radios.includes(`${gigahertz}GHz`);
  return radios === gigahertz || (radios === "BOTH" && gigahertz !== "6");
}

/** The bands on which the site's Wi-Fi 6 and 7 models have a network switched on. */
export function surveyBandOptions(networks: Network[], hasBand6: boolean): SurveyBandOption[] {
  const running = networks.filter(({ deviceFamily, enabled }) => enabled && isAxFamily(deviceFamily));
  return SURVEY_BANDS.filter(({ id, gigahertz }) => (id !== "6g" || hasBand6) && running.some((network) => covers(network, gigahertz))).map(
    ({ id, gigahertz }) => ({ id, label: `${gigahertz} GHz` }),
  );
}

/** Nothing for a survey that is not whole. */
export function toSurveyEntries(survey: BandSurvey | undefined): SiteSurveyEntry[] | undefined {
  const { scanResult, summary } = survey ?? {};
  if (!scanResult || (scanResult.length > 0 && !summary)) return undefined;
  return scanResult.map((network) => {
    const percent = summary?.find(({ channel }) => String(channel) === String(network.channel))?.utilization;
    return { ...network, utilization: `${percent || 0}%` };
  });
}
