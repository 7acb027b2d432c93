import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const METHOD = "oculinInstallationmethodV1";

export const { useGetOculinInstallationmethodV1Query, usePutOculinInstallationmethodV1Mutation } = api
  .enhanceEndpoints({ addTagTypes: [METHOD] })
  .injectEndpoints({
    endpoints: (build) => ({
      getOculinInstallationmethodV1: build.query<{ installationMethod?: string }, { deviceId: string }>({
        query: get("v1/oculin/installationmethod"),
        providesTags: [METHOD],
      }),
      putOculinInstallationmethodV1: build.mutation<ServiceAnswer, { deviceId: string; installationMethod: string }>({
        query: put("v1/oculin/installationmethod"),
        invalidatesTags: [METHOD],
      }),
    }),
  });
