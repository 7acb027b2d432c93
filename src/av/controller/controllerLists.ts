import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { CastlineReceiver, CastlineTransmitter, CastlineTxChoice, CastlineVideoWall } from "./castlineRecords";

// Every `deviceId` here is the controller's.

export const SYSTEM_KEY = "castlineSystemManagement";
/** The same lists as the controller's info widget keeps them, by the paths that its node names. */
export const CONTROLLER_SOURCE_KEY = "controllerSource";

/** The groups are absent where the service could not get them from the controller. */
export type ControllerLists = { receivers?: CastlineReceiver[]; transmitters?: CastlineTransmitter[]; vidWalls?: CastlineVideoWall[] };

const LISTS = {
  receivers: { path: "/v1/castline/receivers", subject: "receivers" },
  transmitters: { path: "/v1/castline/transmitters", subject: "transmitters" },
  vidWalls: { path: "/v1/castline/vidwalldetails", subject: "vidwalls" },
} as const;

type ListName = keyof typeof LISTS;
type Item<Name extends ListName> = NonNullable<ControllerLists[Name]>[number];

export const systemKey = (subject: string, deviceId: string) => [SYSTEM_KEY, subject, deviceId];
export const controllerSourceKey = (path: string, deviceId: string) => [CONTROLLER_SOURCE_KEY, path, deviceId];

/** For a wall as it was read: the service leaves out what is empty. */
export const wholeWall = (wall: Partial<CastlineVideoWall>): CastlineVideoWall => ({ settings: {}, associations: {}, ...wall });

export const listedWall = (wall: CastlineVideoWall) => ({ ...wall, name: wall.settings.name });

/** Without walls the service leaves out their list; null says that it could not get it. */
const WALL_RULES = { list: "vidWalls", isUsable: (body: unknown) => (body as { vidWalls?: unknown } | null)?.vidWalls !== null };

async function readLists(path: string, deviceId: string): Promise<ControllerLists> {
  const rules = path === LISTS.vidWalls.path ? WALL_RULES : {};
  const { data } = await apiClient.get<ControllerLists>(path, { params: { deviceId }, ...rules });
  if (data.receivers) return { ...data, receivers: data.receivers.map((receiver) => withLists(receiver, "supportedTx")) };
  return data.vidWalls ? { ...data, vidWalls: data.vidWalls.map((wall) => listedWall(withLists(wholeWall(wall), "supportedTx"))) } : data;
}

/** What the controller answers under one of the paths that list its groups or walls. */
export const storedLists = (path: string, deviceId: string) =>
  uncachedRecord(readKey(path, { deviceId }), () => readLists(path, deviceId), {
    ...(path === LISTS.vidWalls.path && { itemKey: ["id", "name"] }),
    show(answer) {
      queryClient.setQueriesData({ queryKey: controllerSourceKey(path, deviceId) }, answer);
      for (const name of Object.keys(LISTS) as ListName[]) {
        if (LISTS[name].path === path) queryClient.setQueriesData({ queryKey: systemKey(LISTS[name].subject, deviceId) }, answer[name]);
      }
    },
  });

async function readList<Name extends ListName>(name: Name, deviceId: string): Promise<Item<Name>[] | null> {
  const list = (await storedLists(LISTS[name].path, deviceId).readNow())[name];
  return Array.isArray(list) ? (list as Item<Name>[]) : null;
}

export const getReceivers = (deviceId: string) => readList("receivers", deviceId);
export const getTransmitters = (deviceId: string) => readList("transmitters", deviceId);
export const getVideoWallDetails = (deviceId: string) => readList("vidWalls", deviceId);

/** The walls as they were last read, with what has been written since. */
export const knownWalls = (deviceId: string) => storedLists(LISTS.vidWalls.path, deviceId).latest()?.vidWalls ?? [];

function patchWhole<Name extends ListName>(name: Name, deviceId: string, change: (list: Item<Name>[]) => Item<Name>[]) {
  storedLists(LISTS[name].path, deviceId).patch((answer) => {
    const list = answer[name] as Item<Name>[] | undefined;
    return list ? { ...answer, [name]: change(list) } : answer;
  });
}

/** For what an accepted write has changed in a list. An item for which `change` answers nothing has gone. */
export const patchList = <Name extends ListName>(name: Name, deviceId: string, change: (item: Item<Name>) => Item<Name> | undefined) =>
  patchWhole(name, deviceId, (list) => list.flatMap((item) => change(item) ?? []));

/** A namesake of a listed wall has no place in the list until the controller reports it. */
export const listNewWall = (deviceId: string, created: CastlineVideoWall) =>
  patchWhole("vidWalls", deviceId, (walls) =>
    walls.some(({ name }) => name === created.settings.name) ? walls : [...walls, listedWall(created)],
  );

export type GroupWrite = {
  deviceId: string;
  endpointId: number;
  settings?: { name?: string; index?: number };
  associations?: { paired_tx?: number | null };
};

/** A group's name and number stand in the controller's lists too, and an input's name among the sources of each output and wall. */
export function showGroupInLists(kind: "group_rx" | "group_tx", { deviceId, endpointId, settings, associations }: GroupWrite) {
  if (kind === "group_rx") {
    patchList("receivers", deviceId, (receiver) =>
      receiver.endpointId === endpointId ? { ...receiver, ...settings, pairedTx: associations?.paired_tx ?? receiver.pairedTx } : receiver,
    );
    return;
  }
  const name = settings?.name;
  patchList("transmitters", deviceId, (transmitter) =>
    transmitter.groupId === endpointId ? { ...transmitter, ...settings } : transmitter,
  );
  if (name === undefined) return;
  const renamed = <Shown extends { supportedTx?: CastlineTxChoice[] }>(item: Shown) => ({
    ...item,
    supportedTx: item.supportedTx?.map((choice) => (choice.id === endpointId ? { ...choice, name } : choice)),
  });
  patchList("receivers", deviceId, renamed);
  patchList("vidWalls", deviceId, renamed);
}
