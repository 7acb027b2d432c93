import { get } from "~/services/requests";

export type OfRouter = { deviceId: string };

/** The read of something that is written back whole: an answer that lacks it is a failure, never an empty setting. */
export const getWhole = (path: string, field: string) => (router: OfRouter) => ({
  ...get(path)(router),
  isUsable: (body: unknown) => Boolean((body as Record<string, unknown> | null)?.[field]),
});

/** These reads are not polled, so what an earlier visit left in the cache won't do. */
export const readOnOpening = { refetchOnMountOrArgChange: true } as const;
