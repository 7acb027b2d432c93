/*
 * Follows one room change through the cache: the patch shows before the service has answered, the
 * request goes out with the right body, and the refusal restores the old room.
 */
import { act, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { useGetOrrinDeviceIdSettingsOutputsV2V1Query, usePutOrrinDeviceIdSettingsOutputsRoomV1Mutation } from "./outputs.slice";

const ROOM_WRITE = "PUT /v1/orrin/amp/settings/outputs/room";

it("shows a zone in its new room at once, and takes that back when it is refused", async () => {
  // Both outputs start in the same room, so a patch that hits the wrong one, or both, would show.
  const outputs = [4000, 4001].map((currentBindingId) => ({ currentBindingId, roomId: 1 }));
  service.answer("GET /v1/orrin/amp/settings/outputsV2", { setting: { value: { outputs } } });
  let refuse = () => {};
  // The answer is held back until `refuse` is called, which leaves time to see the patched rooms.
  const refusal = new Promise<Response>((resolve) => {
    refuse = () => resolve(Response.json({}, { status: 500 }));
  });
  service.intercept(ROOM_WRITE, () => refusal);
  const { result, until } = watchHook("/customers/harbour/pier-7", () => ({
    rooms: useGetOrrinDeviceIdSettingsOutputsV2V1Query({ deviceId: "amp" }).data?.setting.value.outputs.map(({ roomId }) => roomId),
    bind: usePutOrrinDeviceIdSettingsOutputsRoomV1Mutation()[0],
  }));
  await until({ rooms: [1, 1] });

  const setting = { value: { bindingId: 4001, roomId: 7 } };
  act(() => void result.current.bind({ deviceId: "amp", setting }));
  await until({ rooms: [1, 7] });
  // `deviceId` goes into the path, so the body holds the setting alone.
  await waitFor(() => expect(service.bodies(ROOM_WRITE)).toEqual([{ setting }]));
  refuse();
  await until({ rooms: [1, 1] });
});
