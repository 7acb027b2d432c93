/*
 * Finds one LKLX network in the site's private and guest lists, then reads its details for the
 * profiles.
 */
import { storedRecord } from "~/services/storedRecord";
import { siteWifiApi } from "../../site/siteWifi.slice";
import { WirelessFamily } from "../../site/WirelessFamily";
import { networkTemplatesApi } from "../networkTemplates.slice";
import { latestSettingsOf, type SsidDetails } from "../SsidDetails";

/** What a new `LKLX` network must know of the others: their security profiles, which each of them has in full. */
export async function readSiteProfiles(locationId: string): Promise<SsidDetails> {
  const { getSsidTemplates, getGuestSsidTemplates } = siteWifiApi.endpoints;
  const lists = await Promise.all([getSsidTemplates, getGuestSsidTemplates].map((list) => storedRecord(list, { locationId }).read()));
  const other = lists.flatMap(({ items = [] }) => items).find(({ deviceFamily }) => deviceFamily === WirelessFamily.LKLX);
  // With no such network the answer is empty, and the new profile gets the id "1".
  if (!other) return {};
  const { cloudSsidTemplateId } = other;
  const details = await storedRecord(networkTemplatesApi.endpoints.getSsidTemplateDetails, { cloudSsidTemplateId }).read();
  // Nothing but the profiles is passed on. With its network section included, the other network's
  // profile would be taken for the new one's own.
  return { currentSettingsLkLx: { security_profiles: latestSettingsOf(details).security_profiles } };
}
