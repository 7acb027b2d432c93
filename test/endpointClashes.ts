import { api } from "~/services/api";

/** The names that were given to a second endpoint. The request cache keeps the first and says nothing. */
export const clashingEndpoints: string[] = [];

const { injectEndpoints } = api;

api.injectEndpoints = (slice) =>
  injectEndpoints({
    ...slice,
    endpoints(build) {
      const endpoints = slice.endpoints(build);
      clashingEndpoints.push(...Object.keys(endpoints).filter((name) => name in api.endpoints));
      return endpoints;
    },
  });
