import { get } from "~/services/requests";

export type OfRouter = { deviceId: string };

/** A router may take longer than other devices to apply a change, and to report it. */
export const ROUTER_REPORT_SECONDS = 90;

/** The read of something that is written back whole: an answer that lacks it is a failure, never an empty setting. */
export const getWhole = (path: string, field: string) => (router: OfRouter) => ({
  ...get(path)(router),
  isUsable: (body: unknown) => Boolean((body as Record<string, unknown> | null)?.[field]),
});
