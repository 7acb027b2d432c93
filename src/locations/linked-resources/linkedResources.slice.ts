import { api } from "~/services/api";
import { del, get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type LinkedResource = {
  /** Empty until the service has given one. */
  linkedResourceId: string;
  locationId: string;
  name: string;
  type: string;
  url: string;
  isFavorite: boolean;
  dateModified: string;
  /** First and last name. */
  lastUserModified: string;
};

const PATH = "v1/locations/linkedresources";

export const linkedResourcesApi = api.injectEndpoints({
  endpoints: (build) => ({
    readLinkedResources: build.query<LinkedResource[], { locationId: string }>({
      query: get(PATH),
      transformResponse: (answer: { items?: LinkedResource[] | null }) => answer.items ?? [],
    }),
    createLinkedResource: build.mutation<{ id: string }, LinkedResource>({ query: post(PATH) }),
    updateLinkedResource: build.mutation<ServiceAnswer, LinkedResource>({ query: put(PATH) }),
    deleteLinkedResource: build.mutation<ServiceAnswer, { id: string; locationId: string }>({ query: del(PATH) }),
  }),
});

/** Read anew by each screen that shows the list. */
export function useLinkedResources(locationId: string) {
  return linkedResourcesApi.useReadLinkedResourcesQuery({ locationId }, { refetchOnMountOrArgChange: true });
}
