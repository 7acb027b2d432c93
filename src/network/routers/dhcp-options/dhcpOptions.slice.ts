import { api } from "~/services/api";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { getWhole, type OfRouter } from "../routerRequests";

export type DhcpOption = { code: number | string; name: string; optionType: string; optionValue: string };
export type DhcpOptionMeta = { code: number; codeName: string; optionTypes: string[] };
export type InterfaceOptions = { interface?: string; options?: DhcpOption[] };
/** `setDHCPOptions` is the catalogue of the options that the router knows by name. */
export type DhcpOptionsRecord = { dhcpOptions: InterfaceOptions[]; setDHCPOptions?: DhcpOptionMeta[] };

export type RouterSide = "wan" | "lan";
type OfSide = OfRouter & { side: RouterSide };

const pathOf = (side: RouterSide) => `v1/router/${side}dhcpoptions`;

const dhcpOptionsApi = api.injectEndpoints({
  endpoints: (build) => ({
    getRouterDhcpoptionsV1: build.query<DhcpOptionsRecord, OfSide>({
      query: ({ side, ...router }) => getWhole(pathOf(side), "dhcpOptions")(router),
    }),
    putRouterDhcpoptionsV1: build.mutation<ServiceAnswer, OfSide & { dhcpOptions: [InterfaceOptions] }>({
      query: ({ side, ...body }) => put(pathOf(side))(body),
    }),
  }),
});

export const { usePutRouterDhcpoptionsV1Mutation } = dhcpOptionsApi;

export const storedDhcpOptions = (deviceId: string, side: RouterSide) =>
  storedRecord(dhcpOptionsApi.endpoints.getRouterDhcpoptionsV1, { deviceId, side });
