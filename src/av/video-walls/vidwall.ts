/*
 * Reads and writes the video walls of a controller and carries each successful write into the
 * cached lists and records, so that they agree without a new read. The request comes first, and a
 * failed one leaves the lists and receivers unpatched. A receiver taken from another wall is
 * cleared there, and on an update or a deletion the receivers' own records get their new wall and
 * source.
 */
import { apiClient } from "~/services/apiClient";
import { failureStatus } from "~/services/failure";
import { readKey } from "~/services/lateReports";
import { uncachedRecord } from "~/services/storedRecord";
import type { CastlineVideoWall } from "../controller/castlineRecords";
import { knownWalls, listedWall, listNewWall, patchList, wholeWall } from "../controller/controllerLists";
import { type Moninfo, storedEndpoint } from "../endpoints/castlineEndpoint";
import { merged, putVideoRx } from "../endpoints/supported";
import { DEFAULT_SIDE } from "./wallCells";

// Every `deviceId` here is the controller's.

const PATH = "/v1/castline/vidwall";

type WallAddress = { deviceId: string; vidwallId: number };
type WallFields = { settings?: Partial<CastlineVideoWall["settings"]>; associations?: CastlineVideoWall["associations"] };

/** Its page and its writes. The receivers of one wall may come from another, so all walls of a controller share one order. */
export const storedWall = (deviceId: string, vidwallId: number | string) =>
  uncachedRecord(
    readKey(PATH, { deviceId, vidwallId: String(vidwallId) }),
    async () => wholeWall((await apiClient.get<CastlineVideoWall>(PATH, { params: { deviceId, vidwallId } })).data),
    { order: deviceId },
  );

export const getVideoWall = (deviceId: string, vidwallId: number | string) => storedWall(deviceId, vidwallId).readNow();

const withFields = (wall: CastlineVideoWall, { settings, associations }: WallFields): CastlineVideoWall => ({
  ...wall,
  settings: merged(wall.settings, settings),
  associations: merged(wall.associations, associations),
});

/**
 * Drops the positions that are off, 0 and null alike.
 */
const receiversOf = (wall?: CastlineVideoWall) => wall?.associations.group_rx?.filter(Boolean) ?? [];

/** A receiver that joins a wall takes its source, and all of them take a new one. */
function showReceivers(deviceId: string, id: number, before: CastlineVideoWall, after?: CastlineVideoWall) {
  const [earlier, present] = [receiversOf(before), receiversOf(after)];
  const source = after?.associations.paired_tx ?? 0;
  const isSourceNew = source !== (before.associations.paired_tx ?? 0);
  // If source 7 is unchanged and receiver 9 joins 5, only 9 takes 7. If the source changes, all
  // present receivers take it, even when it is now 0.
  const takesSource = (receiver: number) => present.includes(receiver) && (isSourceNew || (source !== 0 && !earlier.includes(receiver)));

  patchList("receivers", deviceId, (one) => (takesSource(one.endpointId) ? { ...one, pairedTx: source } : one));
  // The set patches a receiver once even if it was in the wall before and after.
  for (const endpoint of new Set([...earlier, ...present])) {
    if (!endpoint) continue;
    // A receiver that has left gets wall 0 but keeps its source, since paired_tx is then not among
    // the changes.
    const changes = { vidwall: present.includes(endpoint) ? id : 0, ...(takesSource(endpoint) && { paired_tx: source }) };
    const stored = storedEndpoint({ controllerDeviceId: deviceId, endpoint, type: "group_rx" });
    stored.patch((group) => ({ ...group, associations: { ...group.associations, ...changes } }));
  }
}

/** A receiver stands in one wall: joining another, it leaves the one that it came from. */
function freeReceivers(deviceId: string, { associations }: WallFields, joined?: number) {
  // The test for an empty cell comes first, as the saved cells may hold 0 or null too, and those
  // are no receivers.
  const isTaken = (cell: number | null) => Boolean(cell && associations?.group_rx?.includes(cell));
  const free = (wall: CastlineVideoWall) =>
    withFields(wall, { associations: { group_rx: wall.associations.group_rx?.map((cell) => (isTaken(cell) ? 0 : cell)) } });
  for (const { id, ...left } of knownWalls(deviceId)) {
    // Skips a wall that has no id yet, and the wall being saved, which would otherwise lose the
    // receivers it was just given.
    if (id === undefined || id === joined || !left.associations.group_rx?.some(isTaken)) continue;
    patchList("vidWalls", deviceId, (wall) => (wall.id === id ? free(wall) : wall));
    storedWall(deviceId, id).patch(free);
  }
}

/**
 * Fills in what a creation did not send, such as the size, for the entry in the list. It has no
 * id; that comes with the controller's report.
 */
const NEW_WALL: CastlineVideoWall = { settings: { name: "", index: -1, width: DEFAULT_SIDE, height: DEFAULT_SIDE }, associations: {} };

export async function createVideoWall({ deviceId, ...fields }: { deviceId: string } & WallFields) {
  await apiClient.post(PATH, { deviceId, ...fields });
  // No wall is named as joined, so every known wall with an id gives up the receivers that the new
  // one takes.
  freeReceivers(deviceId, fields);
  listNewWall(deviceId, withFields(NEW_WALL, fields));
}

export async function updateVideoWall({ deviceId, vidwallId, ...fields }: WallAddress & WallFields) {
  const stored = storedWall(deviceId, vidwallId);
  // Has to be taken before the write, which changes the stored record: showReceivers needs the old
  // receivers and source to compare with.
  const before = knownWalls(deviceId).find(({ id }) => id === vidwallId) ?? stored.latest();
  await stored.writeNow(
    () => apiClient.put(PATH, { deviceId, vidwallId, ...fields }),
    (wall) => withFields(wall, fields),
  );
  // Comes after the write, so a refused update takes no receiver from another wall.
  freeReceivers(deviceId, fields, vidwallId);
  patchList("vidWalls", deviceId, (wall) => (wall.id === vidwallId ? listedWall(withFields(wall, fields)) : wall));
  if (before) showReceivers(deviceId, vidwallId, before, withFields(before, fields));
}

export async function deleteVideoWall(address: WallAddress) {
  const { deviceId, vidwallId } = address;
  const before = knownWalls(deviceId).find(({ id }) => id === vidwallId) ?? storedWall(deviceId, vidwallId).latest();
  // The service wants the ids twice: in the query and in the body.
  await apiClient.delete(PATH, { params: address, data: address }).catch((failure) => {
    // A colleague has deleted it, or an earlier try whose answer was lost.
    if (failureStatus(failure) !== 404) throw failure;
  });
  patchList("vidWalls", deviceId, (wall) => (wall.id === vidwallId ? undefined : wall));
  // Without a wall afterwards no receiver counts as present, so each earlier one is set to wall 0.
  if (before) showReceivers(deviceId, vidwallId, before);
}

/** `endpointId` is a `video_rx`. */
export function setReceiverBezel(deviceId: string, endpointId: number, moninfo: Moninfo) {
  return putVideoRx({ deviceId, endpointId, settings: { vidwall: { moninfo } } });
}
