/*
 * Reads the number of open tickets of one location. The generated hook is exported under a shorter
 * name, `useOpenTicketsQuery`, and that is the one to import.
 */
import { api } from "../api";
import { get } from "../requests";

export const locationsOpenticketsV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsOpenticketsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsOpenticketsV1: build.query<{ openTickets: number }, { locationId: string }>({
      query: get("v1/locations/opentickets"),
      providesTags: ["locationsOpenticketsV1"],
    }),
  }),
});

export const { useGetLocationsOpenticketsV1Query: useOpenTicketsQuery } = locationsOpenticketsV1Api;
