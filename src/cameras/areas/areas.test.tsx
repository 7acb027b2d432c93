/*
 * Runs the areas pages against a simulated service and checks both what is sent and what ends up
 * stored. The tests cover drawing and saving an area, cancelling, resetting, the older page's
 * whole-list write, and cameras whose snapshots must not be requested. Stored regions are set
 * before a page opens, or changed while it is open to imitate another user's edit.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { regionsOf } from "~service/cameras/regions.routes";
import { expectBodies, HANDED_OFF_DEVICES, openCamera, PRIVATE_CAMERA, setField } from "~test/cameras";
import { clickAt, findDrawingCanvas } from "~test/drawing";
import { service } from "~test/service";

const deviceId = "recorder-1";
/**
 * Camera 2 in the address is stream index 1, the index that `stream` and the expected bodies use.
 */
const PAGE = `${deviceId}/camera-2/areas-of-interest`;
/**
 * Id 2 is the third area: its form is at "/3" and its edit button is at position 2.
 */
const PORCH = {
  id: 2,
  name: "Porch",
  points: [
    { x: 0.1, y: 0.1 },
    { x: 0.5, y: 0.1 },
    { x: 0.5, y: 0.5 },
  ],
};

/**
 * A function, so that each call looks the stream up afresh in the service's current state.
 */
const stream = () => regionsOf(service.world, deviceId, 1);

it("draws, names and saves an area, and comes back to the list", async () => {
  service.answer("GET /v1/oculin/regionofinterest", { animalDetection: true, animalDetectionEnabled: false });
  const { user } = openCamera(PAGE);
  await user.click((await screen.findAllByLabelText("Edit Area"))[1]);
  await user.click(await screen.findByLabelText("Identify when a package is removed"));
  await user.click(screen.getByText("Draw Boundary"));
  // With drawing on and no point yet, both buttons are disabled, so the focus belongs on their
  // group.
  expect(screen.getByRole("group", { name: "Boundary" })).toHaveFocus();
  const canvas = await findDrawingCanvas();
  clickAt(canvas, [0, 0], [0.5, 0.2]);
  // Two points do not make an area that can be saved; the third one below moves the form on to
  // asking for a name.
  expect(screen.getByText("Save Area")).toBeDisabled();
  clickAt(canvas, [0.333333, 0.8]);
  await screen.findByText("Name of Area is required");
  // The camera does not offer animal detection, so no switch is shown, yet the stored true still
  // has to go back in the body below.
  expect(screen.queryByText("Animal detection")).toBeNull();
  await user.type(screen.getByLabelText(/Name of Area/), "Steps");
  await user.click(screen.getByText("Save Area"));

  await screen.findByRole("gridcell", { name: "Steps" });
  // The points show the rounding: 0 is raised to the minimum of 0.001, and 0.333333 is cut to four
  // decimals as 0.3333. `packageDetection` goes along because one of the two package options is
  // on.
  expect(service.bodies("PUT /v1/oculin/regionofinterest")).toEqual([
    {
      deviceId,
      streamIndex: 1,
      regionId: 1,
      regionName: "Steps",
      points: [
        { x: 0.001, y: 0.001 },
        { x: 0.5, y: 0.2 },
        { x: 0.3333, y: 0.8 },
      ],
      identifyPackageDetected: false,
      identifyPackageRemoved: true,
      packageDetection: true,
      personDetection: false,
      vehicleDetection: false,
      animalDetection: true,
    },
  ]);
});

it("forgets a cleared boundary on Cancel, and saves no area that detects nothing", async () => {
  stream().regions = [PORCH];
  const { user } = openCamera(`${PAGE}/3`);
  await screen.findByDisplayValue("Porch");
  await user.click(screen.getByText("Clear Boundary"));
  expect(screen.getByText("Draw Boundary")).toHaveFocus();
  await user.click(screen.getByText("Cancel"));
  await user.click((await screen.findAllByLabelText("Edit Area"))[2]);
  await screen.findByDisplayValue("Porch");
  // The stored three points are back after the cancelled clear, and with points present there is
  // nothing to draw.
  expect(screen.getByText("Draw Boundary")).toBeDisabled();
  expect(screen.getByText("Save Area")).toBeDisabled();

  await user.click(screen.getByLabelText("Human detection"));
  await user.click(screen.getByText("Save Area"));
  await screen.findByText("Data updated");
  expect(service.bodies("PUT /v1/oculin/regionofinterest")[0]).not.toHaveProperty("packageDetection");
  // Saving only a detection must leave the area's name and points as they were.
  expect(stream().regions).toEqual([PORCH]);
});

it("resets one stored area, or all", async () => {
  stream().regions = [{ ...PORCH, id: 0, name: "Gate" }, PORCH];
  const { user } = openCamera(PAGE);
  await user.click(await screen.findByText("Porch"));
  expect(screen.getByRole("row", { selected: true })).toHaveTextContent("Porch");
  const resets = screen.getAllByLabelText<HTMLButtonElement>("Reset Area");
  // Four rows are listed though two areas are stored. Ids 0 and 2 have points and can be reset; 1
  // and 3 have none.
  expect(resets.map(({ disabled }) => disabled)).toEqual([false, true, false, true]);

  await user.click(resets[2]);
  await screen.findByText("Area of Interest updated");
  // A reset empties the points but keeps the area in the list.
  expect(stream().regions.map(({ points }) => points.length)).toEqual([3, 0]);
  await user.dblClick(screen.getByText("Reset all Areas"));
  await screen.findByText("Data updated");
  // The second click of the double click must not send another write.
  expect(service.requests("PUT /v1/oculin/regionsofinterest")).toHaveLength(1);
  expect(stream().regions.map(({ points }) => points.length)).toEqual([0, 0]);
});

it("sends the older page's edits within the list as it is by then", async () => {
  stream().regions = [PORCH];
  const { user } = openCamera(`${deviceId}/areas-of-interest/2`);
  const canvas = await findDrawingCanvas();
  setField(screen.getByLabelText("Select Area"), 2);
  clickAt(canvas, [0.1, 0.5]);
  const colleagues = { ...PORCH, id: 0, name: "Gate" };
  // The other area is stored after the page has read its list. The save must carry it along,
  // because this write replaces the whole list and would otherwise delete it.
  stream().regions = [colleagues, PORCH];
  await user.click(screen.getByText("save"));
  const regionsOfInterest = [colleagues, { ...PORCH, points: [...PORCH.points, { x: 0.1, y: 0.5 }] }];
  await expectBodies("PUT /v1/oculin/regionsofinterest", { deviceId, streamIndex: 1, regionsOfInterest });

  await user.click(screen.getByText("clear"));
  await user.click(screen.getByText("save"));
  await waitFor(() => expect(stream().regions).toEqual([colleagues, { ...PORCH, points: [] }]));
});

it.each([
  [`${HANDED_OFF_DEVICES}/handed-off-recorder/camera-1/areas-of-interest`, /following customer handoff/],
  [`${PRIVATE_CAMERA}/areas-of-interest/1`, /You do not have permission to view snapshots/],
])("asks for no picture at %s", async (path, notice) => {
  openCamera(path);
  await waitFor(() => expect(screen.getByText(notice)).toBeVisible());
  expect(service.requests("GET /v1/oculin/snapshot")).toEqual([]);
});
