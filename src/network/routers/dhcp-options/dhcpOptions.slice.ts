/*
 * Reads and writes the DHCP options of a router, with the LAN and WAN sides as separate records
 * under separate paths. No tags link the two endpoints; instead, a write brings its own patch for
 * the cached record of the same device and side.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { type OfRouter, ROUTER_REPORT_SECONDS } from "../routerRequests";

/**
 * The code is text in what the WAN side is sent, and a number in what the cache is patched with.
 */
export type DhcpOption = { code: number | string; name: string; optionType: string; optionValue: string };
export type DhcpOptionMeta = { code: number; codeName: string; optionTypes: string[] };
export type InterfaceOptions = { interface?: string; options?: DhcpOption[] };
/** `setDHCPOptions` is the catalogue of the options that the router knows by name. */
export type DhcpOptionsRecord = { dhcpOptions: InterfaceOptions[]; setDHCPOptions?: DhcpOptionMeta[] };

export type RouterSide = "wan" | "lan";
type OfSide = OfRouter & { side: RouterSide };

const LATE = { seconds: ROUTER_REPORT_SECONDS, itemKey: ["interface", "code"] };

/**
 * "wan" gives `v1/router/wandhcpoptions`.
 */
const pathOf = (side: RouterSide) => `v1/router/${side}dhcpoptions`;

const dhcpOptionsApi = api.injectEndpoints({
  endpoints: (build) => ({
    getRouterDhcpoptionsV1: build.query<DhcpOptionsRecord, OfSide>({
      // `side` only picks the path, so it is taken out before the rest is passed on; the write
      // does the same with its body.
      query: ({ side, ...router }) => getListUnder("dhcpOptions")(pathOf(side))(router),
    }),
    putRouterDhcpoptionsV1: build.mutation<ServiceAnswer, OfSide & { dhcpOptions: [InterfaceOptions] }>({
      query: ({ side, ...body }) => put(pathOf(side))(body),
      // The tuple type holds a write to exactly one interface, which is why the first entry is all
      // there is to patch.
      onQueryStarted({ deviceId, side, dhcpOptions: [written] }, mutation): void {
        // Turns "66" back into 66, so the cached codes are numbers whichever side was written.
        const options = written.options?.map((option) => ({ ...option, code: Number(option.code) }));
        const patch = patchOne(dhcpOptionsApi.endpoints.getRouterDhcpoptionsV1, { deviceId, side }, ({ dhcpOptions }) => {
          const entry = dhcpOptions.find((one) => one.interface === written.interface);
          // The whole list is replaced and not merged, so options deleted in the form vanish from
          // the cache too. An interface without an entry gets a new one, and the other interfaces
          // are left alone.
          if (entry) entry.options = options;
          else dhcpOptions.push({ ...written, options });
        });
        patchOnSuccess(mutation, reportedLate(patch, LATE));
      },
    }),
  }),
});

export const { usePutRouterDhcpoptionsV1Mutation } = dhcpOptionsApi;

/**
 * The arguments must match those used for the patch above, since device and side together select
 * the cached record.
 */
export const storedDhcpOptions = (deviceId: string, side: RouterSide) =>
  storedRecord(dhcpOptionsApi.endpoints.getRouterDhcpoptionsV1, { deviceId, side });
