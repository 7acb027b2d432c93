import { useState } from "react";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { type AmpBand, type BandValues, bandValues, ROOM_BAND_IDS } from "../ampRecords";
import type { AmpZoneState } from "../editor/useAmpZoneState";
import { matchingPreset } from "./roomEq";

const QUIET_MS = 400;

/** By band id. */
type Edits = Record<number, Partial<BandValues>>;

/** The bands as they are shown: the zone's own, with the edits that wait to be sent. */
export function useRoomEq({ zoneName, allMainBiquadData, presetMetadata, updateAudioRxBiquads, updateAllMainBiquadsData }: AmpZoneState) {
  const [shownIds, setShownIds] = useState(ROOM_BAND_IDS);
  const [edits, setEdits] = useState<Edits>({});
  const report = useWaitingReport(send, QUIET_MS);

  function send(due: Edits) {
    for (const [biquadId, changes] of Object.entries(due)) {
      if (Object.keys(changes).length > 0) updateAudioRxBiquads(changes, Number(biquadId));
    }
    setEdits({});
  }

  const modifiedBiquads = shownIds.flatMap((biquadId): AmpBand[] => {
    const stored = allMainBiquadData.find((band) => band.biquadId === biquadId);
    return stored ? [{ biquadId, ...bandValues(stored), ...edits[biquadId] }] : [];
  });

  return {
    modifiedBiquads,
    /** The one after the last preset stands for bands that match none. */
    defaultPresetIndex: modifiedBiquads.length > 0 ? matchingPreset(presetMetadata, modifiedBiquads) : 0,
    zoneNameForFile: `${zoneName.toUpperCase() || "ZONE"}-ROOM-EQ`,

    /** Without a value, withdraws the member's edit that is still waiting. */
    editBand(biquadId: number, member: keyof BandValues, value?: number) {
      const { [member]: _waiting, ...others } = edits[biquadId] ?? {};
      const next = { ...edits, [biquadId]: value === undefined ? others : { ...others, [member]: value } };
      setEdits(next);
      report.later(next);
    },

    async replaceBands(bands: AmpBand[]) {
      report.cancel();
      setEdits({});
      if (await updateAllMainBiquadsData(bands)) setShownIds(bands.map(({ biquadId }) => biquadId));
    },
  };
}
