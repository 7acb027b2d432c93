/*
 * Checks that the stored lists of bulbs and groups show a change as the controller will report it,
 * even when two changes follow each other. Writes go out by endpoint name through `send`, and
 * importing lighting.slice is what registers those mutations. Answers are reduced to comparable
 * fields before the shown and the held state are compared.
 */
import { expect, it } from "vitest";
import { storedRooms } from "~/services/slices/rooms.slice";
import { storedRecord } from "~/services/storedRecord";
import { send } from "~test/endpoints";
import { changeTwice } from "~test/lateReports";
import { service } from "~test/service";
import type { Bulb, BulbGroup } from "./bulb";
import { bulbReadsApi } from "./bulbReads.slice";
import "./lighting.slice";

const { getBulbGroups, getBulbGroupDetails, getMeshBulbs } = bulbReadsApi.endpoints;
const locationId = "orangery";

/**
 * Ids arrive as numbers or as strings such as "104". Without `Number`, the same bulb could count
 * as two different ones in a comparison.
 */
const bulbOf = ({ id, name, group }: Bulb) => ({ id: Number(id), name, groupId: group?.id });

/** Without what only the controller can say, such as its number for a room and its messages. */
const groupOf = ({ id, name, type, room, bulbs = [], online_devices, total_devices }: BulbGroup) => ({
  id,
  name,
  type,
  room: { velmoraRoomId: room?.velmoraRoomId, name: room?.name },
  counts: [online_devices, total_devices],
  bulbs: bulbs.map(bulbOf).sort((a, b) => a.id - b.id),
});

/**
 * Bulbs are sorted by id, so their order doesn't matter to a comparison, but groups keep the order
 * they were read in, so theirs does. Missing groups become an empty list, while missing devices
 * leave `ungrouped` undefined.
 */
async function readAll() {
  const groups = (await storedRecord(getBulbGroups, { locationId }).read()).response?.groups?.map(groupOf) ?? [];
  const { get_devices } = await storedRecord(getMeshBulbs, { locationId, provisionalOnly: true }).read();
  return { groups, ungrouped: get_devices?.devices?.map(bulbOf).sort((a, b) => a.id - b.id) };
}

/**
 * The body leaves out `locationId`, which is added when the write is sent.
 */
type Write = [name: string, body: object];

it.each<{ change: string; writes: [Write, Write] }>([
  {
    change: "bulbs added, and another taken out",
    writes: [
      ["addBulbsToGroup", { group_id: 401, bulb_device_ids: ["104"] }],
      ["ungroupBulbs", { group_id: 401, bulb_device_ids: [102] }],
    ],
  },
  {
    change: "a group moved to another room and renamed",
    writes: [
      ["updateBulbGroup", { id: 401, room: "gallery" }],
      ["updateBulbGroup", { id: 401, name: "Crown" }],
    ],
  },
  {
    change: "a group deleted and another created",
    writes: [
      ["deleteBulbGroups", { ids: [401] }],
      ["createBulbGroup", { name: "Crown", room: "gallery", type: "CCT" }],
    ],
  },
  {
    change: "a bulb renamed and another removed",
    writes: [
      ["renameBulb", { id: 101, name: "North" }],
      ["removeBulbsFromMesh", { bulb_device_ids: [105] }],
    ],
  },
])("$change: shown as the controller will report it", async ({ writes }) => {
  const lists = {
    read: readAll,
    change: async <Result>(write: (fresh: Awaited<ReturnType<typeof readAll>>) => Promise<Result>) => write(await readAll()),
  };
  const { shown, held } = await changeTwice(lists, async (_fresh, time) => {
    // The writes name a room only by its id, such as "gallery", while the comparison includes the
    // room's name, so the rooms are read before each write.
    await storedRooms(locationId).read();
    // `time` counts from 1, so the first change takes `writes[0]`.
    const [name, body] = writes[time - 1];
    return send(name, { locationId, ...body });
  });
  expect(shown).toEqual(held);
});

it("a group that was created before the list was first read stands there once", async () => {
  service.signIn();
  await send("createBulbGroup", { locationId, name: "Crown", room: "gallery", type: "CCT" });
  const { groups } = await readAll();
  expect(groups.filter(({ name }) => name === "Crown")).toHaveLength(1);
});

it("a group's page that is opened after a change shows it", async () => {
  const group = storedRecord(getBulbGroupDetails, { locationId, groupId: 401 });
  // The lists are read before each write, but the group's details are not. The write ignores its
  // argument, hence the cast to `never`.
  const lists = { read: group.read, change: async <Result>(write: (fresh: never) => Promise<Result>) => write((await readAll()) as never) };
  const { shown, held } = await changeTwice(lists, (_fresh, time) =>
    send(time === 1 ? "renameBulb" : "updateBulbGroup", { locationId, name: `Name ${time}`, id: time === 1 ? 101 : 401 }),
  );
  expect(groupOf(shown)).toEqual(groupOf(held));
  // Equality alone would also hold if both sides had missed the second change, so its name is
  // checked as well.
  expect(held).toMatchObject({ name: "Name 2" });
});
