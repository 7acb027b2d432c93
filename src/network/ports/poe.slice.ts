/*
 * Holds the writes that touch a switch's PoE: the whole settings list, on and off by port, and a
 * power cycle. Each one patches the cached settings of its device through `optimistically`, then
 * has `readPoweredPorts` plan later reads, because the switch's own figures follow the change with
 * a delay. The two writes of an allocation also pass their patch through `reportedLate`.
 */
import { optimistically, patchOne, refreshLater, reportedLate } from "~/services/cachePatches";
import { post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { type PoeSettings, poeSettingsApi } from "~/services/slices/poeSettings.slice";
import { storedRecord } from "~/services/storedRecord";
import { allocationAfter, type PoeChange } from "./poeChanges";
import type { PortNumber } from "./portRows";
import { readPortsLater } from "./ports.slice";

const settingsRead = poeSettingsApi.endpoints.getSwitchPoesettingsV1;

/**
 * In milliseconds, so the draw is read again ten seconds on.
 */
const DRAW_SETTLES_MS = 10_000;

/** What lives on a port goes down and comes up some time after its power, and so does what it draws. */
function readPoweredPorts(mutation: Parameters<typeof refreshLater>[0]) {
  // Two reads of the port configuration are planned here, after 10 s and 60 s, since the link
  // state changes along with the power.
  readPortsLater(mutation);
  refreshLater(mutation, ["switchPoesettingsV1"], DRAW_SETTLES_MS);
}

const poeApi = poeSettingsApi.enhanceEndpoints({ addTagTypes: ["switchPoeonoffV1", "networkingCycleportpowerV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Takes the whole list. Current-generation switches have `putSwitchPoeonoffV1` instead. */
    putSwitchPoesettingsV1: build.mutation<ServiceAnswer, PoeSettings & { deviceId: string }>({
      query: put("v1/switch/poesettings"),
      invalidatesTags: ["switchPoesettingsV1"],
      onQueryStarted({ deviceId, settings }, mutation) {
        const patch = patchOne(settingsRead, { deviceId }, (cached) => {
          for (const port of cached.settings) {
            // Ports are matched by number, not by place. A cached port that is missing from the
            // written list keeps its allocation, and the cached draw is left as it was last read.
            const written = settings.find(({ number }) => number === port.number);
            if (written) port.maxPowerAllocation = written.maxPowerAllocation;
          }
        });
        optimistically(mutation, reportedLate(patch));
        readPoweredPorts(mutation);
      },
    }),
    putSwitchPoeonoffV1: build.mutation<ServiceAnswer, { deviceId: string; ports: PoeChange[] }>({
      query: put("v1/switch/poeonoff"),
      invalidatesTags: ["switchPoeonoffV1", "switchPoesettingsV1"],
      onQueryStarted({ deviceId, ports }, mutation) {
        const patch = patchOne(settingsRead, { deviceId }, ({ settings }) => {
          // Runs over the whole list, which is harmless: `allocationAfter` hands back the present
          // value for a port without a change.
          for (const port of settings) port.maxPowerAllocation = allocationAfter(ports, port);
        });
        optimistically(mutation, reportedLate(patch));
        readPoweredPorts(mutation);
      },
    }),
    postNetworkingCycleportpowerV1: build.mutation<ServiceAnswer, { deviceId: string; ports: PortNumber[] }>({
      query: post("v1/networking/cycleportpower"),
      invalidatesTags: ["networkingCycleportpowerV1"],
      onQueryStarted({ deviceId, ports }, mutation) {
        const patch = patchOne(settingsRead, { deviceId }, ({ settings }) => {
          for (const port of settings) if (ports.includes(port.number)) port.powerConsumption = 0;
        });
        // Not wrapped in `reportedLate`, unlike the allocations above: a draw of 0 is only
        // passing, and the next reading may replace it.
        optimistically(mutation, patch);
        readPoweredPorts(mutation);
      },
    }),
  }),
});

export const { usePutSwitchPoesettingsV1Mutation, usePutSwitchPoeonoffV1Mutation, usePostNetworkingCycleportpowerV1Mutation } = poeApi;

export const storedPoeSettings = (deviceId: string) => storedRecord(settingsRead, { deviceId });
