/*
 * Holds the writes that save a unit's name and its audio values. The save sends the audio
 * endpoint's settings first and the name second, and a failure of the first does not stop the
 * second.
 */
import { useCommand } from "~/ui/writes/useCommand";
import type { EndpointSettings } from "../endpoints/castlineEndpoint";
import { type GroupKind, renameEndpoint } from "../endpoints/group";
import { putAudioRx, putAudioTx } from "../endpoints/supported";
import type { NameValues } from "./UnitForm";
import type { UnitToConfigure } from "./useUnitToConfigure";

export async function renameIfChanged(unit: UnitToConfigure, type: GroupKind, entered: NameValues) {
  const group = unit[type];
  const name = entered[type]?.settings?.name;
  // A missing group, an empty name or an unchanged one ends without a request, and the caller sees
  // that as a success.
  if (!group || !name || name === group.settings.name) return;
  await renameEndpoint({ deviceId: unit.controllerDeviceId, endpointId: group.id, type, name });
}

type AudioValues = NameValues & Partial<Pick<EndpointSettings, "audio_rx" | "audio_tx">>;

/** The save of an audio receiver or transmitter: all its audio values, then its name. */
export function useAudioUnitSave(side: "rx" | "tx") {
  const { run } = useCommand();
  const failure = "Update failed";

  return async (entered: AudioValues, unit: UnitToConfigure) => {
    const endpoint = unit[`audio_${side}`];
    let isUpdated = false;
    if (endpoint) {
      const write = { deviceId: unit.controllerDeviceId, endpointId: endpoint.id, settings: entered[`audio_${side}`] };
      isUpdated = await run({ send: () => (side === "rx" ? putAudioRx(write) : putAudioTx(write)), failure });
    }
    // Said at the end: until then the form takes no input.
    const success = isUpdated ? "Settings updated" : undefined;
    // This runs even with nothing to rename, since it carries the success text. After a failed or
    // absent audio write, no success text is passed.
    return run({ send: () => renameIfChanged(unit, `group_${side}`, entered), success, failure });
  };
}
