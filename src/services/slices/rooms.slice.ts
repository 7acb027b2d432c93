/*
 * Reads and changes the rooms of a location and puts devices into them. Each mutation names the
 * cached reads it makes stale, and the two tag lists keep that choice in one place: one for
 * changes to the rooms themselves, one for changes to where devices are. Only the assignment of
 * devices also patches a cached list, so that the new room shows before the refetch has come back.
 */
import { api } from "../api";
import { patchOne, patchOnSuccess } from "../cachePatches";
import { locationDevicesQuery } from "../devices/useLocationDevices";
import { del, getList, post, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { storedRecord } from "../storedRecord";
import { getDevicesV1 } from "./devices.slice";
import { withNames } from "./withNames";

/** For `name` and `nameInProject`. */
export const ROOM_NAME_MAX = 31;

export type Room = {
  id: string;
  name: string;
  nameInProject: string;
  /** From 1. */
  order: number;
  hideFromNavigator: boolean;
  /** The room called "Unassigned", which holds the devices that have no other. */
  isDefault: boolean;
  /** The automation project adopts the room. Once on, it stays on. */
  syncToProject: boolean;
};

/**
 * `name` and `order` must be given, the rest may be left out. The `id` is no part of it; it comes
 * with the `Room` in the answer.
 */
export type NewRoom = Pick<Room, "name" | "order"> & Partial<Omit<Room, "id">>;

export type RoomAssignment = { locationId: string; ids: string[]; roomId: string };

// A controller's record counts the changes to its project's rooms.
const changedWithRoom = ["locationsRoomsV1", "devicesDetailsV1"] as const;
/**
 * For a change of the room a device is in. Deleting a room needs these tags as well as those
 * above, because its devices move.
 */
const changedWithPlace = ["devicesV1", "devicesDetailsV1", "automationControllersV1"] as const;

export const roomsApi = api.enhanceEndpoints({ addTagTypes: [...changedWithRoom, ...changedWithPlace] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsRoomsV1: build.query<{ items: Room[] }, { locationId: string }>({
      query: getList("v1/locations/rooms"),
      transformResponse: withNames<{ items: Room[] }>,
      providesTags: ["locationsRoomsV1"],
    }),
    postLocationsRoomsV1: build.mutation<Room, { locationId: string; room: NewRoom }>({
      query: post("v1/locations/rooms"),
      invalidatesTags: changedWithRoom,
    }),
    /** A new `order` moves the room and shifts the others. */
    putLocationsRoomsV1: build.mutation<ServiceAnswer, { locationId: string; room: Room }>({
      query: put("v1/locations/rooms"),
      invalidatesTags: changedWithRoom,
    }),
    /** Its devices go to the default room. */
    deleteLocationsRoomsV1: build.mutation<ServiceAnswer, { locationId: string; roomId: string }>({
      query: del("v1/locations/rooms"),
      invalidatesTags: [...changedWithRoom, ...changedWithPlace],
    }),
    postLocationsRoomsDevicesV1: build.mutation<ServiceAnswer, RoomAssignment>({
      query: post("v1/locations/rooms/devices"),
      // The patch finds its cache entry by argument, so the query must be built by
      // `locationDevicesQuery`, just as the readers of that list build it.
      onQueryStarted: ({ locationId, ids, roomId }, mutation) =>
        patchOnSuccess(
          mutation,
          patchOne(getDevicesV1, locationDevicesQuery(locationId), ({ items }) => {
            // Ids that aren't in the cached list are passed over: with devices a and b cached and
            // ids a and c, only a gets the new `roomId`.
            for (const device of items.filter(({ deviceId }) => ids.includes(deviceId))) device.roomId = roomId;
          }),
        ),
      invalidatesTags: changedWithPlace,
    }),
  }),
});

export const {
  useGetLocationsRoomsV1Query,
  usePostLocationsRoomsV1Mutation,
  usePutLocationsRoomsV1Mutation,
  useDeleteLocationsRoomsV1Mutation,
  usePostLocationsRoomsDevicesV1Mutation,
} = roomsApi;

export const storedRooms = (locationId: string) => storedRecord(roomsApi.endpoints.getLocationsRoomsV1, { locationId });
