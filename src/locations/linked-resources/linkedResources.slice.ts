import { api } from "~/services/api";
import { del, getList, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type LinkedResource = {
  /** Empty until the service has given one. */
  linkedResourceId: string;
  locationId: string;
  name: string;
  type: string;
  url: string;
  isFavorite: boolean;
  dateModified?: string;
  /** First and last name. */
  lastUserModified?: string;
};

const PATH = "v1/locations/linkedresources";

const noTexts = { name: "", type: "", url: "" };

// A read that was out during a change, as the dashboard's is after Back, may bring the list of before.
const readAgain = { invalidatesTags: ["linkedResources" as const] };

export const linkedResourcesApi = api.enhanceEndpoints({ addTagTypes: ["linkedResources"] }).injectEndpoints({
  endpoints: (build) => ({
    readLinkedResources: build.query<LinkedResource[], { locationId: string }>({
      query: getList(PATH),
      providesTags: ["linkedResources"],
      transformResponse: (answer: { items: LinkedResource[] }) => answer.items.map((item) => ({ ...noTexts, ...item })),
    }),
    createLinkedResource: build.mutation<{ id: string }, LinkedResource>({ query: post(PATH), ...readAgain }),
    updateLinkedResource: build.mutation<ServiceAnswer, LinkedResource>({ query: put(PATH), ...readAgain }),
    deleteLinkedResource: build.mutation<ServiceAnswer, { id: string; locationId: string }>({ query: del(PATH), ...readAgain }),
  }),
});

/** Read anew by each screen that shows the list. */
export function useLinkedResources(locationId: string) {
  return linkedResourcesApi.useReadLinkedResourcesQuery({ locationId }, { refetchOnMountOrArgChange: true });
}
