/*
 * Draws camera areas and a schedule with real mouse and touch input, then looks at both ends: the
 * pixels of the canvas and the camera state inside the local service. Places are given as shares
 * of an element, so the same numbers hold at any screen size. Resizing, turning and reloading in
 * between show whether a drawing keeps its relative place.
 */
import type { Locator, Page } from "playwright-core";
import { expect, test } from "vitest";
import { cameraOf } from "~service/cameras/cameraState";
import { openSignedIn, screens } from "./browser";

const DEVICE_ID = "deterrence-camera-1";

/** Shares of the element's width and height. */
type Place = [x: number, y: number];

/**
 * The camera is the service's own state, so a test can see what a save has stored without asking
 * the page.
 */
async function openCameraPage(path: string, screen: keyof typeof screens) {
  const { page, world } = await openSignedIn(screens[screen]);
  await page.goto(`/#/customers/harbour/pier-7/device/${DEVICE_ID}/${path}`);
  return { page, camera: cameraOf(world, DEVICE_ID), canvas: page.locator("#snapshot-canvas") };
}

/**
 * A place of [0.75, 0.5] in a box at 100, 50 that measures 400 by 300 becomes the point 400, 200.
 * Scrolling comes first because the box is measured from the viewport.
 */
async function onScreen(element: Locator, [x, y]: Place) {
  await element.scrollIntoViewIfNeeded();
  const box = await element.boundingBox();
  if (!box) throw new Error("The element is not shown");
  return { x: box.x + x * box.width, y: box.y + y * box.height };
}

async function swipe(page: Page, element: Locator, from: Place, to: Place) {
  const [start, end] = [await onScreen(element, from), await onScreen(element, to)];
  const finger = await page.context().newCDPSession(page);
  await finger.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [start] });
  // A swipe from 0.75 to 0.25 passes 0.6 and 0.45 on its way, so the page sees a movement and not
  // one jump.
  for (const share of [0.3, 0.6, 1]) {
    const point = { x: start.x + (end.x - start.x) * share, y: start.y + (end.y - start.y) * share };
    await finger.send("Input.dispatchTouchEvent", { type: "touchMove", touchPoints: [point] });
  }
  await finger.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
}

/** Whether anything is drawn at each of the places. */
function drawnAt(canvas: Locator, places: Place[]) {
  return canvas.evaluate((element: HTMLCanvasElement, asked) => {
    // The drawing is copied to a canvas of its own, which leaves the page's canvas and its context
    // untouched by the reading.
    const context = new OffscreenCanvas(element.width, element.height).getContext("2d", { willReadFrequently: true });
    context?.drawImage(element, 0, 0);
    // The fourth byte of a pixel is its opacity, which is 0 where nothing was drawn.
    return asked.map(([x, y]) => Boolean(context?.getImageData(x * element.width, y * element.height, 1, 1).data[3]));
  }, places);
}

test("an area drawn by mouse stays in place through a resize, a save and a reload", async () => {
  const { page, camera, canvas } = await openCameraPage("intrusion-zones/intrusionArea2", "desktop");
  const corners: Place[] = [
    [0.2, 0.2],
    [0.8, 0.3],
    [0.7, 0.8],
    [0.3, 0.7],
  ];
  // The four corners must be painted and the middle must stay clear.
  const expectArea = () => expect.poll(() => drawnAt(canvas, [...corners, [0.5, 0.5]])).toEqual([true, true, true, true, false]);

  const save = page.getByRole("button", { name: "Save Zone Controls" });
  // A trial click presses nothing but waits until the button could be pressed, so drawing starts
  // on a screen that is ready.
  await save.click({ trial: true });
  for (const corner of corners) {
    const { x, y } = await onScreen(canvas, corner);
    await page.mouse.click(x, y);
  }
  await page.setViewportSize({ width: 500, height: 850 });
  // The bitmap must have its new size before pixels are read, or the old drawing would be judged.
  await expect.poll(async () => Number(await canvas.getAttribute("width"))).toBeLessThan(500);
  await expectArea();

  await save.click();
  await page.getByText("Intrusion zones successfully updated.").waitFor();
  // The service counts in ten-thousandths: a stored 2013 becomes 20.13, then 20, then 0.2.
  // Rounding to whole percents forgives the pixel a click may be off.
  expect(camera.intrusionZone.intrusionArea2?.map(({ x, y }) => [Math.round(x / 100) / 100, Math.round(y / 100) / 100])).toEqual(corners);
  await page.setViewportSize({ width: 1700, height: 900 });
  await page.reload();
  await expectArea();
});

test("a finger draws a mask and paints a schedule, and the mask outlasts turning the phone", async () => {
  const { page, camera, canvas } = await openCameraPage("video-mask", "phone");
  await page.getByLabel("enable-video-mask").tap();
  await page.getByText("Draw Area").tap();
  await swipe(page, canvas, [0.75, 0.75], [0.25, 0.25]);
  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(async () => Number(await canvas.getAttribute("width"))).toBeGreaterThan(400);
  // The mask spans 0.25 to 0.75 both ways, so 0.2 and 0.8 lie just outside it and 0.3 and 0.7 just
  // inside.
  expect(
    await drawnAt(canvas, [
      [0.2, 0.2],
      [0.3, 0.3],
      [0.7, 0.7],
      [0.8, 0.8],
    ]),
  ).toEqual([false, true, true, false]);
  await page.getByText("Save Mask").dispatchEvent("click");
  await expect.poll(() => camera.videoMask.videoMask1?.rectangle.width).toBeGreaterThan(300);

  await page.setViewportSize(screens.phone.viewport);
  await page.goto(page.url().replace("video-mask", "light-alarm"));
  // The mask's message would lie in the finger's way.
  await page.reload();
  await page.getByLabel("Schedule", { exact: true }).selectOption("custom");
  await page.getByText("clear all").tap();
  const afternoon = page.getByRole("group", { name: "Monday" }).locator("div:has(> [data-index='48'])");
  // This half of the day starts at cell 48, which is 12:00, and each of its 48 cells is a quarter
  // of an hour. The swipe goes from the middle of cell 52, 13:00, to the middle of cell 67, which
  // ends at 17:00.
  await swipe(page, afternoon, [4.5 / 48, 0.8], [19.5 / 48, 0.8]);
  await page.getByText("submit").click();
  await expect.poll(() => camera.schedules.light).toEqual([{ day: "monday", start: "13:00", end: "17:00" }]);
});
