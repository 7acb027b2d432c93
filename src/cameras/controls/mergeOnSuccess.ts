import { patchOne, patchOnSuccess } from "~/services/cachePatches";

/** An `onQueryStarted` that puts the written fields into the device's cached record, where they outlast a failed read. */
export function mergeOnSuccess(read: Parameters<typeof patchOne>[0]) {
  return ({ deviceId, ...changes }: { deviceId: string }, mutation: Parameters<typeof patchOnSuccess>[0]) =>
    patchOnSuccess(
      mutation,
      patchOne(read, { deviceId }, (record) => Object.assign(record as object, changes)),
    );
}
