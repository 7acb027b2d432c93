import { expect, test } from "vitest";
import { openSignedIn } from "./browser";

const PIER = "/customers/harbour/pier-7";

const ONE_OF_EACH_FAMILY = [
  "hub-1",
  "amplifier-1",
  "controller-1",
  "video-receiver-1",
  "camera-1",
  "lighting-bridge-1",
  "switch-1",
  "pdu-1",
  "access-point-1",
  "discovered-1",
];

/** What the frame around a location's pages reads of the place in the address, side by side with the device's record. */
const FRAME_READ = /^GET (v3\/locations|v1\/locations\/header|v1\/automation\/controllers|v2\/accounts\/automation)\?/;

test("a device that is opened elsewhere is shown at its own place, and nothing is sent for the other", async () => {
  const { page, world } = await openSignedIn();
  const sent: string[] = [];
  page.on("request", (request) => {
    const [, path] = request.url().split("/api/");
    const line = `${request.method()} ${path} ${request.postData()}`;
    const isForOther = request.method() === "GET" ? line.includes("boathouse") && !FRAME_READ.test(line) : !line.includes("pier-7");
    if (path && isForOther) sent.push(line);
  });

  await page.goto(`/#${PIER}`);
  for (const deviceId of ONE_OF_EACH_FAMILY) {
    // A neighbouring location's, and the one from before the device was handed out.
    for (const place of ["/customers/harbour/boathouse", "/inventory"]) {
      await page.evaluate((address) => location.assign(address), `#${place}/device/${deviceId}/activities`);
      await page.waitForURL(`**/#${PIER}/device/${deviceId}/activities`);
      await page.getByRole("heading", { name: world.devices.get(deviceId)?.name, exact: true }).waitFor();
    }
  }
  expect(sent).toEqual([]);
});
