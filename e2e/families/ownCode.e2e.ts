import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { MODULE_LIST } from "../../scripts/moduleList";
import { openSignedIn } from "../browser";
import { watchActivity } from "../sweep/settle";
import { PIER } from "./openScreen";

const modulesByScript: Record<string, string[]> = JSON.parse(readFileSync(`${process.env.BUILD_DIR ?? "dist-e2e"}/${MODULE_LIST}`, "utf8"));

const devices = [
  { family: "agent", kind: "hub" },
  { family: "audio", kind: "dsp-amplifier" },
  { family: "automation", kind: "controller" },
  { family: "av", kind: "display" },
  { family: "cameras", kind: "camera" },
  { family: "lighting", kind: "lighting-bridge" },
  { family: "network", kind: "switch" },
  { family: "power", kind: "pdu" },
  { family: "wifi", kind: "access-point" },
];
const families = [...devices.map(({ family }) => family), "client-services", "schema-ui"];

/** What the frame draws on every device's page. The rules and reads that it asks of the families are `.ts` files, which don't count. */
const OF_THE_FRAME = /(Pages|\/AutomationControllerBanner|\/ControllerUpdateAlert|\/ProjectAlert|\/LazyProjectFlow)\.tsx$/;

test.each(devices)("the page of a $kind loads no screen, widget or dialog of another family", async ({ family, kind }) => {
  const { page, world } = await openSignedIn();
  const settle = await watchActivity(page);
  const modules: string[] = [];
  page.on("request", (request) => modules.push(...(modulesByScript[new URL(request.url()).pathname] ?? [])));
  for (const tab of ["details", "configure"]) {
    await page.goto(`/#${PIER}/device/${kind}-1/${tab}`);
    await settle();
  }

  const drawn = modules.filter((module) => module.endsWith(".tsx") && !OF_THE_FRAME.test(module));
  const ofFamily = (name: string) => drawn.filter((module) => module.startsWith(`${name}/`));
  expect(ofFamily(family)).not.toEqual([]);
  // An access point's record names the network family's link to its ports, and a family's widgets come in one file.
  const record = JSON.stringify(world.devices.get(`${kind}-1`));
  const isNamed = (module: string) => record.includes(`"${module.match(/WIDGET_(\w+)/)?.[1]}"`);
  const foreign = families.filter((other) => other !== family && !ofFamily(other).some(isNamed));
  expect(foreign.flatMap(ofFamily)).toEqual([]);
});
