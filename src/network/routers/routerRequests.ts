import { get } from "~/services/requests";

export type OfRouter = { deviceId: string };

/** The read of something that is written back whole: an answer that lacks it is a failure, never an empty setting. */
export const getWhole = (path: string, field: string) => (router: OfRouter) => ({
  ...get(path)(router),
  isUsable: (body: unknown) => Boolean((body as Record<string, unknown> | null)?.[field]),
});
