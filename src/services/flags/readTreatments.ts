import { OFREPWebProvider } from "@openfeature/ofrep-web-provider";
import { NOOP_PROVIDER, OpenFeature } from "@openfeature/web-sdk";
import { currentEnvironmentName, getEnvironmentValue } from "../environment";
import { FeatureFlag } from "./FeatureFlag";
import type { Treatments } from "./FlagContext";

let clientCount = 0;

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
    return Object.fromEntries(Object.values(FeatureFlag).map((flag) => [flag, client.getStringValue(flag, "off")]));
  } finally {
    OpenFeature.setProvider(domain, NOOP_PROVIDER);
  }
}
