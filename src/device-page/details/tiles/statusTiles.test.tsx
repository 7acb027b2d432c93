/*
 * Checks the tile builders with a table of records, the dates with a fixed time zone, and the
 * rotating tile with a controlled clock. The table and the date test call `buildStatusTiles`
 * directly and need no rendering; the last test renders `RotatingStatusTile` inside the app's
 * surroundings and moves time on by hand.
 */
import { screen, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import type { DetailsRecord } from "../detailsRecord";
import { buildStatusTiles, type StatusTile } from "./buildStatusTiles";
import { RotatingStatusTile } from "./RotatingStatusTile";

/**
 * The load is part of the base because the load tile appears only when both load and charge are
 * set.
 */
const ups = { hasUps: true, batteryLoad: "20%" };
const poeSwitch = { type: "SWITCH", hasPoe: true };

// `toMatchObject` compares the arrays by length and order but each tile only by the fields named.
// A row can therefore list just what it is about, and yet a surplus, missing or misplaced tile
// fails it; an expected `[]` means that nothing at all may remain.
it.each<[DetailsRecord, StatusTile[]]>([
  [{}, []],
  [{ isFaceplate: true, attachedPdus: 0, uptime: 60 }, [{ title: "Attached PDUs", value: 0 }]],
  [{ voltageValue: 1204, voltageStatus: false }, [{ value: "120.4V", variant: "info", icon: "power-voltage-safe" }]],
  [{ voltageValue: 1204, voltageStatus: true }, [{ variant: "danger", icon: "power-voltage-unsafe" }]],
  [
    { currentValue: 15, powerConsumption: 12.345, powerValue: 0, voltageValue: 0 },
    [{ value: "0W" }, { value: "12.3W" }, { value: "1.5A" }],
  ],
  [{ type: "SWITCH", hasPoe: false, powerConsumption: 3, budgetUtilization: 5 }, []],
  [{ ...poeSwitch, poeBudget: { used: 31, total: 130 } }, [{ title: "Power Utilization", value: "24%" }]],
  [{ isContentFilteringEnabled: false, contentFilteringOption: "STRICT" }, [{ value: "Disabled" }, { value: "Strict" }]],
  [{ hasSaFaceplate: true, faceplatePort: 0 }, [{ value: "Port 1" }]],
  [{ hasSaFaceplate: true, data: { currentSource: "none selected" }, uptime: -1, lastAutoReboot: "0001-01-01T00:00:00Z" }, []],
  [{ ...ups, batteryCharge: "50%", batteryRunTime: 9 }, [{ title: "20% Load", value: "9 minutes", percent: "50%", variant: "info" }]],
  [{ ...ups, batteryCharge: 0 }, [{ value: "0 minutes", variant: "danger", icon: "power-battery-low" }]],
  [{ ...ups, hasUps: false, batteryCharge: 40, batteryHealth: "Good" }, []],
  [{ autoReboot: false }, [{ value: "Disabled", variant: "default" }]],
  [{ autoReboot: false, autoRebootSchedule: { enabled: true } }, [{ value: "Enabled", variant: "info" }]],
  [{ totalTime: 3599, eventTime: 3660, uptime: 90_000 }, [{ value: "59m" }, { value: "1h 1m" }, { value: "1d 1h" }]],
  [{ memoryUsed: 95, memoryFree: 5, system: Object.freeze({ cpuUsage: 0 }) }, [{ value: "0%" }, { value: "95%", color: "ink.error" }]],
  [{ services: [{ name: "VPN", status: "enabled" }] }, [{ title: "Active Services", data: [{ value: "VPN" }] }]],
  [{ services: [{ name: "VPN", status: "disabled" }] }, [{ title: "Active Services", value: "None", variant: "danger" }]],
  [
    { tempSensorData: { sensor1: 215, sensor2: -200, sensor1Connected: true, displayUnits: "c" } },
    [{ data: [{ title: "Sensor 1", value: "22°C" }] }],
  ],
  [{ tempSensorData: { sensor2: 0, nameSensor2: "Attic" } }, [{ data: [{ title: "Attic", value: "32°F" }] }]],
  [
    { drives: [{ hddNum: 1, status: "NORMAL" }, { status: "Normal" }, { hddNum: 2, status: "Full" }] },
    [{ variant: "info" }, { variant: "danger" }],
  ],
  [{ radios: [{ radioType2: "n", interface_name: "2.4" }, { interface: "5" }] }, [{ title: "Offline", value: "2.4", variant: "danger" }]],
  [{ linkedDspZoneName: "Bar", linkedDspDeviceId: "a/b", linkedDspZoneId: 0 }, [{ url: "../a%2Fb/create-zones/0/zone-settings" }]],
])("makes tiles of %j", (record, tiles) => expect(buildStatusTiles(record, { linksToZone: true })).toMatchObject(tiles));

// The two dates lie on either side of the clock change: Denver is 6 hours behind UTC in July and 7
// in January, so the same 02:30 becomes 8:30 PM and 7:30 PM of the day before.
it("tells times by the site's clock", () => {
  const record = { oldestFull: "2026-07-01T02:30:00Z", lastAutoReboot: "2026-01-01T02:30:00Z" };
  const values = buildStatusTiles(record, { siteZone: "America/Denver" }).map(({ value }) => value);
  expect(values).toEqual(["06/30/2026 8:30 PM", "12/31/2025 7:30 PM"]);
});

it("turns to the next entry every 5 s, and gives one that is chosen in the popup its full time", async () => {
  controlTime();
  const data = [{ value: "Modem" }, { value: "Router", hasError: true }];
  const { user } = renderInApp(<RotatingStatusTile data={data} popupTitle="Connections" />);
  // The same text can stand in the tile and in its popup, and entries that are out of turn remain
  // in the document. So this keeps only what is inside the popup's trigger and not under an
  // element with "hidden" in its inline style.
  const inView = () =>
    screen.getAllByText(/Modem|Router/).filter((entry) => entry.closest("[aria-haspopup]") && !entry.closest("[style*=hidden]"));
  const expectInView = (text: string) => expect(inView().map((entry) => entry.textContent)).toEqual([text]);

  await screen.findAllByText("Modem");
  expectInView("Modem");
  await passTime(5000);
  expectInView("Router");
  await passTime(5000);
  expectInView("Modem");

  // The choice falls 2 s into Modem's turn. Had the running interval gone on, it would have ended
  // 3 s later; Router still being in view after 4 s shows that the choice restarts the count, and
  // the fifth second ends it.
  await passTime(2000);
  await user.click(inView()[0]);
  await user.click(within(screen.getByRole("dialog", { name: "Connections" })).getByText("Router"));
  await passTime(4000);
  expectInView("Router");
  await passTime(1000);
  expectInView("Modem");
});
