import { useEffect, useRef, useState } from "react";
import { getEnvironmentValue } from "../environment";
import { loadScript, removeScript } from "../loadScript";
import type { Company } from "../session/CompanyContext";
import type { UserDetails } from "../session/UserContext";

/** What the script of `ANALYTICS_SCRIPT_URL` must define as `window.productAnalytics`. */
export type ProductAnalytics = {
  load: (projectId: string, options: { fetchServerConfig: boolean }) => void;
  identify: (userId: string) => void;
  addUserProperties: (properties: Record<string, string | undefined>) => void;
  track?: (event: string, properties: Record<string, string | boolean>) => void;
  stopTracking: () => void;
  resetIdentity: () => void;
};

declare global {
  interface Window {
    productAnalytics?: ProductAnalytics;
  }
}

const SCRIPT_ID = "product-analytics";

/** A fault in the outside client must never reach the screen. */
function quietly(action: () => void) {
  try {
    action();
  } catch {}
}

/** Tracks usage for as long as the caller is mounted. A user is described once, with what is known when the client is ready. */
export function useProductAnalytics({ userId, username, firstName, lastName }: UserDetails, company: Partial<Company>) {
  const { contactName, licenseType, email, accountNum, erpCode } = company;
  const [client, setClient] = useState<ProductAnalytics>();
  const attempt = useRef<Promise<void>>(undefined);
  const identifiedId = useRef<string>(undefined);

  useEffect(() => {
    const projectId = getEnvironmentValue("ANALYTICS_PROJECT_ID");
    const address = getEnvironmentValue("ANALYTICS_SCRIPT_URL");

    if (projectId && address && !attempt.current) {
      const loading = loadScript(address, SCRIPT_ID);
      attempt.current = loading;
      loading
        .then(() => {
          if (attempt.current !== loading) return;
          window.productAnalytics?.load(projectId, { fetchServerConfig: false });
          setClient(window.productAnalytics);
        })
        .catch(() => {
          // The next change of the user or the company tries again.
          if (attempt.current === loading) attempt.current = undefined;
        });
    }

    if (!client || !userId || identifiedId.current === userId) return;
    identifiedId.current = userId;
    quietly(() => {
      client.identify(userId);
      client.addUserProperties({
        identity: username,
        contactName,
        firstName,
        lastName,
        userType: licenseType,
        email,
        dCode: accountNum,
        sCode: erpCode,
      });
    });
  }, [client, userId, username, firstName, lastName, contactName, licenseType, email, accountNum, erpCode]);

  useEffect(
    () => () => {
      quietly(() => {
        window.productAnalytics?.stopTracking();
        window.productAnalytics?.resetIdentity();
      });
      removeScript(SCRIPT_ID);
      attempt.current = undefined;
      identifiedId.current = undefined;
    },
    [],
  );
}
