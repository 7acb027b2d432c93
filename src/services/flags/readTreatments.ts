import { OFREPWebProvider } from "@openfeature/ofrep-web-provider";
import { NOOP_PROVIDER, OpenFeature } from "@openfeature/web-sdk";
import { currentEnvironmentName, getEnvironmentValue } from "../environment";
import { localJson } from "../storage/useStorage";
import { FeatureFlag } from "./FeatureFlag";
import type { Treatments } from "./FlagContext";

let clientCount = 0;

const memoryKey = (userName: string) => `lastFlags-${userName}`;

/** What the service last said for this user, in force while it is silent. */
export const lastTreatments = (userName: string) => localJson.read<Treatments>(memoryKey(userName));

/** Asks the flag service once, for all flags: a screen never changes its generation under the user's hands. */
export async function readTreatments(userName: string): Promise<Treatments> {
  const provider = new OFREPWebProvider({
    baseUrl: new URL(getEnvironmentValue("FLAG_SERVICE_URL"), document.baseURI).href.replace(/\/$/, ""),
    headers: [["Authorization", `Bearer ${getEnvironmentValue("FLAG_CLIENT_KEY")}`]],
    cacheMode: "disabled",
  });
  // The library has one provider for each domain, and two readings may overlap.
  const domain = `flags-${++clientCount}`;
  try {
    await OpenFeature.setProviderAndWait(domain, provider, { targetingKey: userName, env: currentEnvironmentName() });
    const client = OpenFeature.getClient(domain);
    const treatments = Object.fromEntries(Object.values(FeatureFlag).map((flag) => [flag, client.getStringValue(flag, "off")]));
    localJson.write(memoryKey(userName), treatments);
    return treatments;
  } finally {
    OpenFeature.setProvider(domain, NOOP_PROVIDER);
  }
}
