import { api } from "../api";
import { get } from "../requests";

/** The first three all mean "unset". */
export type ConnectTierState = "UNSET" | "NULL" | "" | "UPGRADABLE" | "UPGRADE_DECLINED" | "UPGRADING";

export type ConnectStatus = { connectTierState: ConnectTierState; zephraEligible?: boolean };

export const accountsCertificatesCommonNameConnectStatusV1Api = api
  .enhanceEndpoints({ addTagTypes: ["accountsCertificatesCommonNameConnectStatusV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAccountsCertificatesCommonNameConnectStatusV1: build.query<ConnectStatus, { commonName: string }>({
        query: get("v1/accounts/certificates/{commonName}/connect-status"),
        providesTags: ["accountsCertificatesCommonNameConnectStatusV1"],
      }),
    }),
  });

export const { useGetAccountsCertificatesCommonNameConnectStatusV1Query } = accountsCertificatesCommonNameConnectStatusV1Api;
