/*
 * Gathers what the amplifier holds about one zone and provides the writes to it, in two layers.
 * The writes from useZoneWrites reject on failure and stay silent, so that a caller can chain
 * several and report once; useZoneRecords wraps the same writes in a command that shows a message
 * for each call. A zone has two addresses: its name belongs to groupRxId, and everything else to
 * audioRxId.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { patchList } from "~/av/controller/controllerLists";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { ampEndpointsApi } from "../ampEndpoints.slice";
import {
  type AmpBand,
  type AmpZone,
  type BandValues,
  type ChannelSettings,
  DEFAULT_ERROR,
  DEFAULT_SUCCESS,
  type ZoneSettings,
} from "../ampRecords";
import { configurationOf } from "../channels/zoneConfigurations";

/** Rejects only when all have ended. */
export async function allOrFailure(writes: Promise<unknown>[]) {
  // Promise.all alone would reject at the first failure while other writes were still under way.
  // By the second line all have settled, and it only passes a failure on.
  await Promise.allSettled(writes);
  await Promise.all(writes);
}

/** The writes to a zone of the controller `deviceId`. Each rejects when it fails, and says nothing. */
export function useZoneWrites(deviceId: string) {
  const [updateAudioRx] = ampEndpointsApi.useUpdateAmpAudioRxMutation();
  const [updateGroupRx] = ampEndpointsApi.useUpdateAmpGroupRxMutation();
  const [updateChannel] = ampEndpointsApi.useUpdateAmpChannelMutation();
  const [updateBiquad] = ampEndpointsApi.useUpdateAmpBiquadMutation();

  // The zone is given per call and not to the hook, because a zone just created is known only
  // after the hook has run.
  return ({ audioRxId: endpointId, groupRxId }: AmpZone) => {
    // Only the given values are sent: { gain: -3 } leaves freq and q out. Without unwrap, a failed
    // mutation would resolve with an error object, and callers would take it for a success.
    const band = (changes: Partial<BandValues>, biquadId: number) => updateBiquad({ deviceId, endpointId, biquadId, ...changes }).unwrap();
    return {
      async settings(settings: ZoneSettings) {
        await updateAudioRx({ deviceId, endpointId, settings }).unwrap();
        // The controller lists the volume with the zone's output.
        const { volume } = settings;
        // Reached only after the write succeeded, so the list never takes on a refused volume. The
        // comparison is with undefined because 0 is a volume too.
        if (volume !== undefined) patchList("receivers", deviceId, (one) => (one.endpointId === groupRxId ? { ...one, volume } : one));
      },
      name: (name: string) => updateGroupRx({ deviceId, endpointId: groupRxId, settings: { name } }).unwrap(),
      channel: (changes: ChannelSettings, channelId: number) => updateChannel({ deviceId, endpointId, channelId, ...changes }).unwrap(),
      band,
      // The bands go out side by side, one request each, so a preset of six makes six writes. Some
      // may have been stored even when the whole rejects.
      bands: (bands: AmpBand[]) => allOrFailure(bands.map(({ biquadId, freq, q, gain }) => band({ freq, q, gain }, biquadId))),
    };
  };
}

export type ZoneRecords = ReturnType<typeof useZoneRecords>;

/** What the open zone holds, and the writes to it, which tell how they went. Without a zone nothing is read or sent. */
export function useZoneRecords(deviceId: string, zone?: AmpZone) {
  const address = zone && { deviceId, endpointId: zone.audioRxId };
  // A missing zone or an unknown type gives 0. The count is part of the channel query's argument,
  // so zones with different counts do not share a cached answer.
  const count = configurationOf(zone?.type)?.speakers.length ?? 0;
  // With skipToken the hook still runs, as React's rules demand, but no request is sent.
  const nameRead = ampEndpointsApi.useGetAmpGroupRxQuery(zone ? { deviceId, endpointId: zone.groupRxId } : skipToken);
  const settingsRead = ampEndpointsApi.useGetAmpAudioRxQuery(address ?? skipToken);
  const bandsRead = ampEndpointsApi.useGetAmpRoomBiquadsQuery(address ?? skipToken);
  const channelsRead = ampEndpointsApi.useGetAmpChannelsQuery(address ? { ...address, count } : skipToken);
  const toneRead = ampEndpointsApi.useGetAmpToneBiquadsQuery(address ?? skipToken);
  useReadFailureMessage(nameRead, DEFAULT_ERROR);
  useReadFailureMessage(bandsRead, "Unable to get settings");
  useReadFailureMessage(channelsRead, "Unable to get settings");

  const writesTo = useZoneWrites(deviceId);
  const { run } = useCommand();
  // Without a zone it resolves to false and shows no message; otherwise it resolves to what run
  // answers.
  const report = async (send: (writes: ReturnType<typeof writesTo>) => Promise<unknown>) =>
    zone !== undefined && run({ send: () => send(writesTo(zone)), success: DEFAULT_SUCCESS, failure: DEFAULT_ERROR });

  // currentData, unlike data, is empty while another zone's answer is awaited, so the previous
  // zone's values do not show under the new one. The stored name stays undefined until read and
  // becomes "" for a zone without one. The tone answer is taken by position: bass first, treble
  // second.
  return {
    reads: { nameRead, settingsRead, bandsRead, channelsRead, toneRead },
    storedName: nameRead.currentData && (nameRead.currentData.settings?.name ?? ""),
    audioRxSettingsData: settingsRead.currentData?.settings,
    allMainBiquadData: bandsRead.currentData ?? [],
    allChannelsData: channelsRead.currentData ?? [],
    bassConfiguration: toneRead.currentData?.[0],
    trebleConfiguration: toneRead.currentData?.[1],
    saveName: (name: string) => report((writes) => writes.name(name)),
    updateAudioRxSettings: (settings: ZoneSettings) => report((writes) => writes.settings(settings)),
    updateAudioRxChannels: (changes: ChannelSettings, channelId: number) => report((writes) => writes.channel(changes, channelId)),
    updateAudioRxBiquads: (changes: Partial<BandValues>, biquadId: number) => report((writes) => writes.band(changes, biquadId)),
    updateAllMainBiquadsData: (bands: AmpBand[]) => report((writes) => writes.bands(bands)),
  };
}
