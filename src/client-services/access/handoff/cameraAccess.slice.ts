import { api } from "~/services/api";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const cameraAccessApi = api.injectEndpoints({
  endpoints: (build) => ({
    /** Only sends the customer a letter: nothing changes until they grant the access. */
    requestCameraAccess: build.mutation<ServiceAnswer, { locationId: string; duration: string }>({
      query: put("v1/oculin/reversehandoff"),
    }),
  }),
});

export const { useRequestCameraAccessMutation } = cameraAccessApi;
