import { useRef, useState } from "react";
import { storedRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";
import { ampEndpointsApi } from "../ampEndpoints.slice";
import { DEFAULT_ERROR, DEFAULT_SUCCESS } from "../ampRecords";
import { afterPick, type ChoiceKind, defaultChoice } from "../channels/channelAccounting";
import { configurationOf, isCenterless } from "../channels/zoneConfigurations";
import { refreshControllerLists, useAmpUnit } from "../useAmpUnit";
import { allOrFailure, useZoneRecords, useZoneWrites } from "./useZoneRecords";

/** Runs the steps one after another, also past one that fails, and then rejects if any did. */
async function oneByOne(steps: (() => Promise<unknown>)[]) {
  const ended: Promise<unknown>[] = [];
  for (const step of steps) {
    ended.push(step());
    await Promise.allSettled(ended);
  }
  await allOrFailure(ended);
}

export type AmpZoneState = ReturnType<typeof useAmpZoneState>;

/** The state of the zone editor, for the zone of that audio receiver; 0 creates one. */
export function useAmpZoneState(endpointId: number) {
  const unit = useAmpUnit();
  const [choice, setChoice] = useState(defaultChoice);
  const [created, setCreated] = useState<{ audioRxId?: number }>();
  const [typedName, setTypedName] = useState<string>();
  // The creation saves the name as it stands when the amplifier is back.
  const latestName = useRef("");

  const isEditMode = endpointId !== 0;
  const currentEndpointId = endpointId || created?.audioRxId || 0;
  const zone = unit.zones.find(({ audioRxId }) => audioRxId === currentEndpointId);
  const records = useZoneRecords(unit.controllerId, zone);
  const presetsRead = ampEndpointsApi.useGetGenreEqMetadataQuery();
  const writesTo = useZoneWrites(unit.controllerId);
  const saving = useCommand();
  const finishing = useCommand();
  const zoneName = typedName ?? records.storedName ?? "";

  async function finishZone(position: number) {
    const newZone = await unit.waitForZone(position);
    const writes = writesTo(newZone);

    async function startWithFirstPreset() {
      const [first] = presetsRead.currentData ?? (await storedRecord(ampEndpointsApi.endpoints.getGenreEqMetadata, undefined).read());
      if (first) await writes.bands(first.presets);
    }

    try {
      await oneByOne([
        async () => isCenterless(choice.type) && writes.settings({ center_present: false }),
        async () => latestName.current && writes.name(latestName.current),
        () => writes.settings({ bass_mgmt: true }),
        startWithFirstPreset,
      ]);
    } finally {
      // Opened only now, the zone is read as it has been set up, and no edit can be overwritten.
      setCreated({ audioRxId: newZone.audioRxId });
      refreshControllerLists();
    }
  }

  /** Answers whether the new zone list was accepted. The zone is then set up once, even if the page is left. */
  const updateZoneConfig = () =>
    saving.run({
      async send() {
        const position = await unit.addZone(choice);
        setCreated({});
        finishing.run({ send: () => finishZone(position), success: DEFAULT_SUCCESS, failure: DEFAULT_ERROR });
      },
      failure: DEFAULT_ERROR,
    });

  return {
    ...records,
    unit,
    zone,
    isEditMode,
    isZoneCreated: Boolean(created),
    isDisabledZoneConfig: isEditMode || Boolean(created),
    isSaving: saving.isBusy,
    isFinishing: finishing.isBusy,
    presetsRead,
    presetMetadata: presetsRead.currentData ?? [],

    currentZoneMetadata: (isEditMode && configurationOf(zone?.type)?.conf) || choice,
    determineZoneConfig: (kind: ChoiceKind, value: string) => setChoice(afterPick(choice, kind, value)),
    returnToDefault: () => setChoice(defaultChoice),
    updateZoneConfig,

    zoneName,
    setZoneName(name: string) {
      latestName.current = name;
      setTypedName(name);
    },
    updateZoneName: () => records.saveName(zoneName),
  };
}
