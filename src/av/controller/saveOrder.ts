import { afterTurns, takeTurn } from "~/services/requestOrder";

// A save outlasts its page. Opened again meanwhile, the form would start from the old values and send them back with its next save.

const turnsOf = (deviceId: string) => `castline ${deviceId}`;

/** Runs after the earlier saves for this unit or controller. Inside it, waiting for `afterSaves` of the same device would never end. */
export const saveInTurn = <Result>(deviceId: string, save: () => Promise<Result>) => takeTurn(turnsOf(deviceId), save);

export const afterSaves = <Answer>(deviceId: string, read: () => Promise<Answer>) => afterTurns(turnsOf(deviceId), read);
