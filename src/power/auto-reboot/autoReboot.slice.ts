/*
 * Defines the requests behind auto-reboot: reading and writing the watch list and the time-outs,
 * testing hosts, and switching the feature. Writes to the two settings records are merged into
 * their cached reads, and the switch is shown in the cached unit status. Invalidated tags then
 * mark the affected reads as stale. Forms go through the two stored records at the end, which
 * offer `read` for opening and `change` for saving on top of a fresh copy.
 */
import { api } from "~/services/api";
import { mergeSettings, optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { get, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { powerUnitStatusApi } from "~/services/slices/powerUnitStatus.slice";
import { storedRecord } from "~/services/storedRecord";
import type { AutoRebootHosts, HostSlot } from "./watchList";

export type AutoRebootTimeouts = {
  /** Seconds. */
  timeoutBeforeReset?: number;
  /**
   * How many time-outs in a row lead to a reboot.
   */
  continuousTimeouts?: number;
  /** Minutes. */
  pingDelay?: number;
  /** 0: without limit. */
  rebootAttempts?: number;
};

/** `responseTime` is a number of milliseconds, possibly as text, or "Timeout". */
export type HostTestAnswer = { responses?: { responseTime: number | string }[] };

type Unit = { deviceId: string };
type HostTest = Unit & { timeout: number; addresses: Pick<HostSlot, "host" | "protocol">[] };

const STATUS = "voltaroStatusV1";
const HOSTS = "voltaroWebsiteconfigV1";
const TIMEOUTS = "voltaroTimeoutconfigV1";
const ENABLE = "voltaroAutorebootEnableV1";
const DISABLE = "voltaroAutorebootDisableV1";

/**
 * Builds the change to the cached status that moves the switch before the unit has answered. If
 * the command fails, `optimistically` brings back the earlier state.
 */
const showSwitch = ({ deviceId }: Unit, autoReboot: boolean) =>
  reportedLate(
    patchOne(powerUnitStatusApi.endpoints.getVoltaroStatusV1, { deviceId }, (status) => {
      status.autoReboot = autoReboot;
    }),
  );

const autoRebootApi = api.enhanceEndpoints({ addTagTypes: [STATUS, HOSTS, TIMEOUTS, ENABLE, DISABLE] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroWebsiteconfigV1: build.query<AutoRebootHosts, Unit>({
      query: getListUnder("sites")("v1/voltaro/websiteconfig"),
      // Fills in what an empty slot leaves out, so that other code can use `name`, `host` and
      // `outlets` without checks. The slot is spread last and its own values win: `{ protocol:
      // "UDP" }` gains two empty texts and an empty list. `protocol` gets no default.
      transformResponse: ({ sites, ...answer }: AutoRebootHosts) => ({
        ...answer,
        sites: sites.map((slot: Partial<HostSlot>) => ({ name: "", host: "", outlets: [], ...slot }) as HostSlot),
      }),
      providesTags: [HOSTS],
    }),
    putVoltaroWebsiteconfigV1: build.mutation<ServiceAnswer, Unit & Pick<AutoRebootHosts, "sites" | "operators">>({
      query: put("v1/voltaro/websiteconfig"),
      // `autoRebootApi` is named inside its own initialiser, which works because the callback runs
      // later. The explicit `void` spares TypeScript from inferring the type of `autoRebootApi`
      // from itself.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, autoRebootApi.endpoints.getVoltaroWebsiteconfigV1, write),
      // The status names the watched hosts.
      invalidatesTags: [HOSTS, STATUS],
    }),
    postVoltaroPinghostsV1: build.mutation<HostTestAnswer, HostTest>({ query: post("v1/voltaro/pinghosts") }),
    getVoltaroTimeoutconfigV1: build.query<AutoRebootTimeouts, Unit>({ query: get("v1/voltaro/timeoutconfig"), providesTags: [TIMEOUTS] }),
    putVoltaroTimeoutconfigV1: build.mutation<ServiceAnswer, Unit & AutoRebootTimeouts>({
      query: put("v1/voltaro/timeoutconfig"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, autoRebootApi.endpoints.getVoltaroTimeoutconfigV1, write),
      invalidatesTags: [TIMEOUTS],
    }),
    postVoltaroAutorebootEnableV1: build.mutation<ServiceAnswer, Unit>({
      query: post("v1/voltaro/autoreboot/enable"),
      invalidatesTags: [ENABLE, STATUS],
      onQueryStarted: (unit, mutation) => optimistically(mutation, showSwitch(unit, true)),
    }),
    postVoltaroAutorebootDisableV1: build.mutation<ServiceAnswer, Unit>({
      query: post("v1/voltaro/autoreboot/disable"),
      invalidatesTags: [DISABLE, STATUS],
      onQueryStarted: (unit, mutation) => optimistically(mutation, showSwitch(unit, false)),
    }),
  }),
});

export const {
  usePutVoltaroWebsiteconfigV1Mutation,
  usePostVoltaroPinghostsV1Mutation,
  usePutVoltaroTimeoutconfigV1Mutation,
  usePostVoltaroAutorebootEnableV1Mutation,
  usePostVoltaroAutorebootDisableV1Mutation,
} = autoRebootApi;

/**
 * `change` passes the fresh list to its callback, which builds the write from it; both the host
 * form and the outlet form save this way.
 */
export const storedWatchList = (deviceId: string) => storedRecord(autoRebootApi.endpoints.getVoltaroWebsiteconfigV1, { deviceId });

export const storedTimeouts = (deviceId: string) => storedRecord(autoRebootApi.endpoints.getVoltaroTimeoutconfigV1, { deviceId });
