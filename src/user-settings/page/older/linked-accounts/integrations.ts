import { apiClient } from "~/services/apiClient";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import type { LinkedAccount } from "~/services/slices/user.slice";

/** `sessionId` is the access token, so these go to the service alone, and in the body. */
type Credentials = { username: string; password: string; sessionId: string };

export type Integration = {
  type: string;
  displayName: string;
  flag: FeatureFlag;
  /** Rejects unless the application accepts the credentials. */
  verifyCredentials: (credentials: Credentials) => Promise<unknown>;
};

const verifySatchwellCredentials = (credentials: Credentials) => apiClient.post("/v1/users/linkedaccounts/satchwell", credentials);
const verifyVantyrCredentials = (credentials: Credentials) => apiClient.post("/v1/users/linkedaccounts/vantyr", credentials);

export const integrations: Integration[] = [
  { type: "Satchwell", displayName: "Satchwell", flag: FeatureFlag.satchwellCredentials, verifyCredentials: verifySatchwellCredentials },
  { type: "Vantyr", displayName: "Quellan Vantyr", flag: FeatureFlag.vantyrMigration, verifyCredentials: verifyVantyrCredentials },
];

/** Of equally new ones, the first. */
export function newestAccount(accounts: LinkedAccount[], type: string): LinkedAccount | undefined {
  return accounts
    .filter((account) => account.integrationType === type)
    .sort((a, b) => Number(a.timestamp < b.timestamp) - Number(a.timestamp > b.timestamp))[0];
}
