/*
 * Checks on a controlled clock that both sample reboots stay pending at half their delay and
 * settle at the full one, the first by success and the second by failure.
 */
import { expect, it, vi } from "vitest";
import { controlTime, passTime } from "~test/render";
import { mockBulbReboot, mockQuickBulbReboot } from "./mockBulbs";

it.each([
  { reboot: mockBulbReboot, ms: 5000 },
  { reboot: mockQuickBulbReboot, ms: 500 },
])("a sample bulb's reboot answers or fails after $ms ms", async ({ reboot, ms }) => {
  controlTime();
  const ended = vi.fn();
  reboot({}).then(ended);
  reboot({}, false).catch(ended);
  await passTime(ms / 2);
  expect(ended).not.toHaveBeenCalled();
  await passTime(ms / 2);
  expect(ended.mock.calls).toEqual([[true], [new Error("Unable to reboot bulb")]]);
});
