/*
 * Drives the video mask page through its buttons and canvas, and checks the bodies sent and the
 * masks that the test service then holds. Each test starts from two masks with an empty slot
 * between them.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, openCamera, storedCamera } from "~test/cameras";
import { dragOver, findDrawingCanvas } from "~test/drawing";
import { service } from "~test/service";
import { rectanglesOf, toVideoMasks } from "./videoMasks";

const deviceId = "deterrence-camera-1";
const WRITE = "PUT /v1/oculin/videomask";
const EMPTY = { X: 0, Y: 0, width: 0, height: 0 };
/**
 * Neither mask lies on multiples of ten, so snapping or scaling a stored mask on its way back
 * would change its numbers and fail the comparison.
 */
const DOOR = { X: 13, Y: 17, width: 101, height: 103 };
const WINDOW = { X: 301, Y: 7, width: 51, height: 53 };

async function openMasks() {
  storedCamera(deviceId).videoMask = toVideoMasks([DOOR, EMPTY, WINDOW], true);
  const { user } = openCamera(`${deviceId}/video-mask`);
  // The button wakes only when the record has been read, the masks are on and a slot is free.
  await waitFor(() => expect(screen.getByText("Draw Area")).toBeEnabled());
  return user;
}

it("fills the free slots with what is drawn, gives a mere click none, and moves no stored mask", async () => {
  const user = await openMasks();
  await user.click(screen.getByText("Draw Area"));
  expect(screen.getByText("Stop Draw")).toHaveFocus();
  const canvas = await findDrawingCanvas();
  // Four strokes: one without extent, one up and to the left, one past the lower right corner, and
  // one that finds no slot left.
  dragOver(canvas, [0.5, 0.5]);
  dragOver(canvas, [0.3, 0.4], [0, 0]);
  dragOver(canvas, [0.75, 0.8], [2, 2]);
  dragOver(canvas, [0.1, 0.1], [0.9, 0.9]);
  expect(screen.getByText("Stop Draw")).toBeDisabled();

  await user.click(screen.getByText("Save Mask"));
  // The second stroke runs backwards, so its end becomes the corner. The third stops at the
  // picture's edges: 640 - 480 = 160 wide and 480 - 384 = 96 high.
  const drawn = [
    { X: 0, Y: 0, width: 192, height: 192 },
    { X: 480, Y: 384, width: 160, height: 96 },
  ];
  await expectBodies(WRITE, { deviceId, ...toVideoMasks([DOOR, WINDOW, ...drawn], true) });
});

it("switches off the masks that the camera has by then", async () => {
  const user = await openMasks();
  // The camera changes behind the open page. As nothing was drawn, DOOR must not come back with
  // the switch.
  storedCamera(deviceId).videoMask = toVideoMasks([WINDOW], true);
  await user.click(screen.getByLabelText("enable-video-mask"));
  await expectBodies(WRITE, { deviceId, ...toVideoMasks([WINDOW], false) });
  expect(screen.getByText("Clear Area")).toBeDisabled();
});

it("has the masks again when clearing them fails, the one that is not saved yet too", async () => {
  const user = await openMasks();
  await user.click(screen.getByText("Draw Area"));
  dragOver(await findDrawingCanvas(), [0.3, 0.4], [0, 0]);
  const mend = service.refuse(WRITE);
  await user.click(screen.getByText("Clear Area"));
  await screen.findByText("There was an issue, please try again");
  mend();
  await user.click(screen.getByText("Save Mask"));
  // The two stored masks and the drawn one, which the refused clearing has left in the draft.
  await waitFor(() => expect(rectanglesOf(storedCamera(deviceId).videoMask)).toHaveLength(3));

  await user.click(screen.getByText("Clear Area"));
  await screen.findByText("Successfully updated");
  expect(rectanglesOf(storedCamera(deviceId).videoMask)).toEqual([]);
});
